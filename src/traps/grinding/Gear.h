// Cog Grinder: cogs in the floor that grind, jolt and slow whoever crosses them.
#pragma once

#include "traps/grinding/GrindingTrap.h"

namespace game {

struct TrapInfo_Gear : TrapinfoConfigBase {
  float DecelerateRate = 0.2f;  // the share of his speed that a thief loses
  FIELDS_EXTENDING(TrapInfo_Gear, TrapinfoConfigBase, DecelerateRate)
};

class Gear : public GrindingTrap {
 public:
  // On the floor it is the same from all sides.
  explicit Gear(AudioType sound = AudioType::trap_hit_metal_gear,
                TrapOperation forbidden = TrapOperation::MoveRotate)
      : GrindingTrap(sound) {
    OperationMask = forbidden;
  }

 protected:
  void OnWind(TriggerState triggerState, Wind& wind) override;

 private:
  void Jolt(SceneObject& target, Vec3 jolt) override;
};

}  // namespace game
