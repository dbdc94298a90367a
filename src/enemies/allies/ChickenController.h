// The helper chick, which hatches for a player who keeps losing. It dashes at the nearest unit and pecks off
// a share of its health. Nothing can hurt it.
#pragma once

#include "enemies/allies/FighterController.h"

namespace game {

class ChickenController : public FighterController {
 public:
  bool GetDamage(float, IAttacker*) override { return false; }
  AttackObjectType attackObject() const override { return AttackObjectType::Chicken; }
  void Shifted(Vec3 direction, float offset, bool isIgnoreMass, IAttacker* attacker) override;
  void Shifted(Vec3) override {}
  void Pushed(Vec3, float, IAttacker*) override {}
  using EnemyController::Shoot;
  void Shoot(IAttacker*, Vec3, float, float, float, float) override {}
  void Move(TriggerState, Wind&) override {}
  void Throw(Vec3, float, float, float, float, IAttacker*) override {}

  float SearchRange = 2;
  float AttackDisplacement = 1;  // how far a peck shifts
  float DashRange = 1;           // it sets off this near to its target
  float FollowTargetVelocityIncreaseRate = 3;
  float AttackCD = 1;
  float InertiaIntensity = 1;  // and overshoots by this
  float InertiaVelocity = 1;
  float DamageRate = 0.1f;  // the share of the victim's full health, on top of its own damage
  float BossDamageRate = 0.05f;
  FIELDS_EXTENDING(ChickenController, FighterController, SearchRange, AttackDisplacement, DashRange,
                   FollowTargetVelocityIncreaseRate, AttackCD, InertiaIntensity, InertiaVelocity, DamageRate,
                   BossDamageRate)

 private:
  void OnInit() override;
  void OnInitBlackboard() override;
  BT::NodePtr CreateBehaviorTree() override;
  BT::NodePtr CreateAttackTree() override;
};

}  // namespace game
