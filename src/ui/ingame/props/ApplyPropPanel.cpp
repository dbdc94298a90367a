/*
 * Plays the level's chosen props one after another and shows the coins they bring. ShowEffect
 * collects the playable effects in m_effects, and PlayNext starts the one at m_curIndex; each
 * prop's completion calls PlayNext again. After the last one the opener's callback runs and the
 * panel closes. Meanwhile a change of the bound coin value either sets the number at once or plays
 * the gain.
 */
#include "ui/ingame/props/ApplyPropPanel.h"

#include "core/GlobalInfos.h"
#include "core/Operation.h"
#include "engine/interface/Layout.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "level/props/PropProcessorFactory.h"

namespace game {

REGISTER_CLASS(ApplyPropVM)
REGISTER_CLASS(ApplyPropPanel)

void ApplyPropVM::UpdateProperties() { Coin = GlobalInfos::Get(LevelLogicAttribute::Coins); }

void ApplyPropPanel::InitOnce() {
  m_vm->Coin.OnValueChanged(this, &ApplyPropPanel::OnCoinChanged);
  m_deltaCoinOriginPos = m_deltaCoin->GetTransform().LocalPosition();
}

void ApplyPropPanel::Init() {
  constexpr int kPropAppears = 1110;
  m_subscriptions.AddUnique<UIEvent::GetCoinViewPos>({this, &ApplyPropPanel::GetCoinPos});
  m_vm->Coin = 0;  // what the last level had is no gain
  m_vm->UpdateProperties();
  // Set directly as well, since going from 0 to 0 need not report a change.
  m_curCoin->SetText(ToText(m_vm->Coin.Value()));
  m_deltaCoin->Owner().SetActive(false);
  ShowEffect();
  for (const Transform* item : m_root->Children())
    EffectManager::Instance().Play(kPropAppears, {.pos = item->Position()});
  AudioManager::Instance().PlayAudio(AudioType::tool_common_show);
  // The last step uses this panel, so the chain is bound to the view being open.
  Operation::StartChain(RepeatType::Fixed)
      .BindTo([view = OpenedView(this)] { return view.IsOpen(); })
      .Wait(0.8f)
      .Append([this] { PlayNext(); });
}

void ApplyPropPanel::Clear() {
  // The list is emptied before the first Stop, so nothing that follows from it can meet the old
  // effects.
  for (const Ref<IPropEffect>& effect : std::exchange(m_effects, {}))
    if (effect) effect->Stop();
}

UIEvent::GetCoinViewPos::Result ApplyPropPanel::GetCoinPos(const UIEvent::GetCoinViewPos&) {
  return {m_coinTrans->Position()};
}

void ApplyPropPanel::ShowEffect() {
  auto& row = *m_root->GetComponent<HorizontalLayout>();
  row.SetEnabled(true);
  m_curIndex = 0;
  // Props that can't be played or have no effect are left out. If none remains, PlayNext goes
  // straight to the end.
  for (const int id : UIParameters().PropIDs) {
    const auto prop = std::dynamic_pointer_cast<IPropPlayable>(PropProcessorFactory::Get(id));
    if (!prop) continue;
    prop->Root = m_root.Get();
    prop->OnCompleted({this, &ApplyPropPanel::PlayNext});
    if (IPropEffect* effect = prop->GetEffect()) m_effects.emplace_back(effect);
  }
  // From now on they move by themselves.
  m_root->RebuildLayout();
  row.SetEnabled(false);
}

void ApplyPropPanel::PlayNext() {
  // The index moves on before Play runs, so even an effect that completes at once leads to the
  // next.
  if (m_curIndex < m_effects.size()) return m_effects[m_curIndex++]->Play();
  if (const Action onCompleted = UIParameters().OnCompleted) onCompleted();
  CloseSelf();
}

void ApplyPropPanel::OnCoinChanged(int oldVal, int newVal) {
  // From 0 to 150 just sets the number, as on opening; 150 to 200 plays a gain of +50; 200 to 120
  // is set at once.
  if (oldVal == 0 || newVal < oldVal)
    m_curCoin->SetText(ToText(newVal));
  else
    StartRoutine(ShowGain(oldVal, newVal));
}

Routine ApplyPropPanel::ShowGain(int oldVal, int newVal) {
  m_deltaCoin->SetText(Format("+{0}", newVal - oldVal));
  m_deltaCoin->Owner().SetActive(true);
  // An earlier gain has left it at height 0.
  m_deltaCoin->GetTransform().SetLocalPosition(m_deltaCoinOriginPos);
  co_await Seconds(0.4);
  co_await DoLocalTranslateY(m_deltaCoin->GetTransform(), 0, 0.1f, TweenMode::Accelerated);
  m_deltaCoin->Owner().SetActive(false);
  // The total starts rolling only when the gain has dropped onto its line and vanished.
  DoNumberRoll(*m_curCoin, oldVal, newVal, 0.3f);
}

}  // namespace game
