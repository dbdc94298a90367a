/*
 * Plays the gift of a trap's tools: the card pops in, a few pieces scatter and fly to the progress
 * bar, and the bar and its number climb from the old count to the new. Init works out both counts
 * and draws the old state, and ShowAnimation leads into the sequence that moves to the new one.
 * The gift must already be in the save data by then, since the old count is found by subtracting
 * it. The sequence outlives ShowAnimation, so Clear has to stop it.
 */
#include "ui/screens/rewards/GetBreakToolEffectView.h"

#include "config/CfgManager.h"
#include "config/TrapTables.h"
#include "engine/base/Random.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "traplab/GrowthRules.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(GetBreakToolEffectView)

void GetBreakToolEffectView::Init() {
  const Params& gift = UIParameters();
  m_effect->SetActive(false);
  if (!UIUtilities::CheckIsBreakUpTool(gift.itemID)) return;
  const int trapID = ShopHelper::TrapOfTool(gift.itemID);
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  m_tool->SetSprite(UISpriteResources::TrapIcon(trapID));
  SetUsingFont(m_name).SetText(
      I18NVM::TextOf("BreakTools_DescV2", I18NVM::TextOf(trap ? trap->Name : "None")));
  m_count->SetText(ToText(gift.itemCount));
  nowCount = GameDataTool::GetTrapBreakUpToolCount(trapID);
  // With 12 tools saved and a gift of 3, the bar starts at 9.
  oldCount = nowCount - gift.itemCount;
  m_progress->SetText(ToText(oldCount));
  m_needed->SetText(Format("/{0}", GrowthRules::ToolsForNextSkill(trapID)));
  m_bar->SetFillAmount(GrowthRules::ShareOfTools(trapID, oldCount));
}

Routine GetBreakToolEffectView::ShowAnimation() {
  // A tween left from an earlier showing would fight with the scale set here.
  StopAllTweenImmediately(m_toolBg);
  m_toolBg->SetLocalScale({});
  if (UIParameters().animationDelay != 0) co_await RealSeconds(UIParameters().animationDelay);
  co_await UIAnimation::PopIn(m_toolBg, 0.25f, TweenMode::Resilience);
  co_await RealSeconds(0.1);
  // Only starts the sequence; this routine ends without waiting for it.
  SetBreakToolAnimation();
}

// Adds copies of the first piece until there are enough, so the root must hold at least one.
// Pieces are kept for later gifts, and those beyond the count are switched off.
std::vector<Transform*> GetBreakToolEffectView::InitBreakTool(int count, Vec3 from) {
  while (static_cast<int>(m_pieces->ChildCount()) < count) Copy(m_pieces->Child(0)->Owner(), m_pieces);
  std::vector<Transform*> flying;
  for (Transform* piece : m_pieces->Children()) {
    const bool flies = std::ssize(flying) < count;
    piece->Owner().SetActive(flies);
    piece->SetPosition(from);
    // Pieces start at no size and grow while they scatter.
    piece->SetLocalScale({});
    if (flies) flying.push_back(piece);
  }
  return flying;
}

void GetBreakToolEffectView::SetBreakToolAnimation() {
  const Vec3 FromPos = m_tool->GetTransform().Position(), TargetPos = m_target->Position();
  // Flight time follows from distance, so speed stays the same on all layouts: 750 units at 1500 a
  // second take 0.5 seconds.
  const float start = m_delayDuration + m_waitDuration, flight = Distance(FromPos, TargetPos) / FlySpeed;
  m_effect->SetActive(true);
  m_sequence = EasyTween::Sequence(this).Wait(start);
  // A gift of 12 still sends only five pieces with the default limit, while the number rolls
  // through all 12.
  for (Transform* piece : InitBreakTool(std::min(maxCount, UIParameters().itemCount), FromPos)) {
    const float spread = Random::Range(m_BreakToolSpreadDurationRange.x, m_BreakToolSpreadDurationRange.y);
    const Vec3 place = FromPos + Vec3(Random::InsideUnitCircle() * m_BreakToolSpreadRange);
    // Insert places a tween at a time counted from the start of the sequence. By default pieces
    // scatter from 0.2 seconds, are done by 0.55 at the latest, and leave for the bar together at
    // 0.7.
    m_sequence.Insert(m_delayDuration, DoTranslate(*piece, place, spread, TweenMode::Parabola));
    m_sequence.Insert(m_delayDuration, DoScale(*piece, Vec3::One(), spread, TweenMode::Parabola));
    m_sequence.Insert(start, DoTranslate(*piece, TargetPos, flight, TweenMode::Accelerated));
  }
  // Three tools take 0.45 seconds by default, so a large gift fills the bar for longer.
  const float filling = ProgressDurationSpeed * static_cast<float>(nowCount - oldCount);
  const auto share = [trap = ShopHelper::TrapOfTool(UIParameters().itemID)](int count) {
    return GrowthRules::ShareOfTools(trap, count);
  };
  // The bar and the number share start and duration, which keeps them in step.
  m_sequence.Insert(start, DoFillAmount(m_bar, share(oldCount), share(nowCount), filling));
  m_sequence.Insert(start, DoNumberRoll(m_progress, oldCount, nowCount, filling));
  m_sequence.SetIsUnscaleMode(true).OnCompleted({this, &GetBreakToolEffectView::OnPlayFinish}).Play();
}

void GetBreakToolEffectView::OnPlayFinish() {
  AudioManager::Instance().PlayAudio(AudioType::getbreaktool);
  m_effect->SetActive(false);
  if (GameDataTool::GetTrapBreakUpToolRoom(UIParameters().itemID) == 0)
    m_burst->GetInChildren<ParticleSystem>()->Play();
}

}  // namespace game
