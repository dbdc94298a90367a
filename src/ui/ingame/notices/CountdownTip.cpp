/*
 * Tints a mask from StartColor towards EndColor as the countdown timer advances, starting a new
 * tween only when a step is reached.
 */
#include "ui/ingame/notices/CountdownTip.h"

#include "core/GlobalInfos.h"
#include "fx/tweens/UITweenExtension.h"

namespace game {

REGISTER_CLASS(CountdownTip)

void CountdownTip::Init() {
  // Real steps begin at 1, so 0 makes the first Refresh start a tint.
  m_step = 0;
  m_mask->SetColor(StartColor);
}

// In ten steps, like a heartbeat.
void CountdownTip::Refresh() {
  const auto total = static_cast<float>(GlobalInfos::Get(LevelLogicAttribute::EnemyCountLimitCountdown));
  const float share = InverseLerp(0, total, GlobalInfos::Get(LevelLogicAttribute::EnemyCountLimitTimer));
  // A share of 0.25 gives step 3; the full share gives 11.
  const int step = static_cast<int>(10 * share) + 1;
  if (step == std::exchange(m_step, step)) return;
  DoColor(m_mask, Lerp(StartColor, EndColor, share), 0.3f).SetCustomCurve("Countdown");
}

}  // namespace game
