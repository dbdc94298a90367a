/*
 * Plays the animation of a single prop and lets it take effect at the fitting moment. Play starts
 * PlayAndClose, which waits for the kind's own Work, closes the view and then reports through the
 * callback. Each Work calls Use on the processor itself, so Set must have supplied one before
 * Play.
 */
#include "ui/ingame/props/ApplyPropItem.h"

#include "core/GameFunction.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/UIManager.h"
#include "ui/ingame/coins/CoinFlight.h"

namespace game {

REGISTER_CLASS(ApplyPropItem_CoinIncreaseBuff)
REGISTER_CLASS(ApplyPropItem_CreateTrapBuff)
REGISTER_CLASS(ApplyPropItem_ExtraCardBox)
REGISTER_CLASS(ApplyPropItem_ReduceCDBuff)
REGISTER_CLASS(ReduceCDEffectView)

void ApplyPropItem::Set(std::shared_ptr<APropBase> processor, Delegate<void()> callback) {
  m_processor = std::move(processor);
  m_callback = std::move(callback);
}

void ApplyPropItem::Init() {
  // Work may have left the item transparent or scaled to nothing, so both are set anew.
  m_cg->SetAlpha(1);
  GetTransform().SetLocalScale(Vec3());
  DoScale(GetTransform(), Vec3::One() * 1.5f, 0.3f, TweenMode::Resilience);
}

void ApplyPropItem::Clear() { Set(nullptr, nullptr); }

Routine ApplyPropItem::PlayAndClose() {
  co_await Work();
  // Copied before closing, because Clear empties m_callback.
  const Delegate<void()> done = m_callback;
  CloseSelf();
  if (done) done();
}

Routine ApplyPropItem_CoinIncreaseBuff::Work() {
  constexpr float kDuration = 0.3f;
  Transform& purse = GetTransform();
  const Vec3 start = purse.Position();
  const Vec3 end{UIParameters().Target.x, UIParameters().Target.y, start.z};
  const Vec3 way = (end - start).Normalized();
  // Not awaited: the purse shrinks while it flies.
  DoScale(purse, Vec3(), kDuration, TweenMode::Smooth);
  AudioManager::Instance().PlayAudio(AudioType::tool_coin_reward);
  // The last step may overshoot. With frames of 0.25 seconds the second brings the timer to 0.5,
  // which Clamp01 turns into 1, so the flight still ends at the target.
  for (float timer = 0; timer <= kDuration;) {
    co_await NextFrame();
    timer += Time::Delta();
    purse.SetPosition(GameFunction::BezierLine(start, end, start + Cross(-Vec3::Forward(), way) * 600,
                                               end - way * 300, Clamp01(timer / kDuration)));
  }
  m_processor->Use();
  EffectManager::Instance().Play(CoinFlight::kGlitter, {.pos = end});
  co_await Seconds(1);
}

Routine ApplyPropItem_CreateTrapBuff::Work() {
  DoAlpha(*m_cg, 0, 0.2f, TweenMode::Accelerated);
  co_await DoScale(GetTransform(), Vec3::One() * 1.6f, 0.2f, TweenMode::Accelerated);
  co_await Seconds(0.2);
  for (int i = 0; i < UIParameters().PlaceCount; ++i) {
    PlaceTrap(i);
    co_await Seconds(0.5);
  }
  // Comes after the last landing: with three places that is about 1.9 seconds after the start.
  m_processor->Use();
}

void ApplyPropItem_CreateTrapBuff::PlaceTrap(int index) const {
  constexpr int kCrateLands = 1109;
  const std::optional<Vec3> place = UIParameters().PlaceAction(index);
  // Without a place nothing is shown, but Work still waits its half second before the next.
  if (!place) return;
  EffectManager::Instance().Play(kCrateLands, {.pos = *place});
  AudioManager::Instance().PlayAudio(AudioType::tool_trap_show);
}

Routine ApplyPropItem_ReduceCDBuff::Work() {
  Transform& clock = GetTransform();
  AudioManager::Instance().PlayAudio(AudioType::tool_cd_effective);
  // To the middle of its parent, then squashed flat, stretched tall and dropped; only then does
  // the prop take effect.
  co_await DoLocalTranslate(clock, Vec3(), 0.15f, TweenMode::Smooth);
  co_await DoScale(clock, {1.27f, 0.37f, 1}, 0.15f, TweenMode::Parabola);
  co_await DoScale(clock, {0.5f, 1.43f, 1}, 0.15f, TweenMode::Smooth);
  co_await DoLocalTranslateY(clock, -800, 0.2f, TweenMode::Accelerated);
  m_processor->Use();
  UIManager::OpenView(UIViewName::ReduceCDEffectView);
  co_await Seconds(1);
}

}  // namespace game
