/*
 * Adds spark colours to Gear's behaviour: blue from OnStart on, red from a wind's entry until its
 * exit.
 */
#include "traps/grinding/WallGear.h"

namespace game {

REGISTER_CLASS(WallGear)
REGISTER_ASSET(TrapInfo_WallGear)

void WallGear::OnStart() {
  Gear::OnStart();
  EffectColorChange(false);
}

void WallGear::OnWind(TriggerState triggerState, Wind& wind) {
  Gear::OnWind(triggerState, wind);
  EffectColorChange(triggerState != TriggerState::Exit);
}

void WallGear::EffectColorChange(bool isInWind) {
  sparks->startColor = (isInWind ? Color{255, 60, 37, 128} : Color{71, 139, 255, 128}) * (1 / 255.0f);
  // Same colour with no alpha, so sparks fade out without changing hue.
  sparks->endColor = sparks->startColor.WithAlpha(0);
}

}  // namespace game
