// Spinning Top: it hits everyone around it in one spin, and shoves them the way it turns.
#pragma once

#include "traps/striking/StrikingTrap.h"

namespace game {

class CylinderTriggerCreator;

struct TrapInfo_RotateSpike : TrapinfoConfigBase {};

class RotateSpike : public StrikingTrap {
 public:
  bool IsClockwise = true;  // unless it is mirrored
  int AttackEffectID = 0;
  Ref<CylinderTriggerCreator> trigger;
  Ref<MaterialContainer> spikeMC;  // elements reach it only while it spins
  FIELDS_EXTENDING(RotateSpike, TrapBase, IsClockwise, AttackEffectID, trigger, spikeMC)

  // It is the same from all sides.
  RotateSpike() { OperationMask = TrapOperation::MoveRotate; }

  void ShowAttackArea(bool enable) override;
  void PreForwardStateEnter() override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;

 private:
  void Place_() override;
  bool AfterHit(SceneObject& target) override;
  bool MovesAnything() const override { return true; }
};

}  // namespace game
