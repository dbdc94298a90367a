// Big Slingshot: it takes the thieves who come by into its sling, hurls them back to where they came from,
// and is used up.
#pragma once

#include "traps/TrapBase.h"

namespace game {

// Where each one lands he hurts by Damage, and by DamageRate of his own health.
struct TrapInfo_Slingshot : TrapinfoConfigBase {
  float ShootVelocity = 10;
  int MaxEnemyCount = 5;          // -1: any number
  float MaxEnemyBodySize = 0.5f;  // the radius that they have in the sling
  float ShootAngle = 60;
  float DamageRange = 1;
  FIELDS_EXTENDING(TrapInfo_Slingshot, TrapinfoConfigBase, ShootVelocity, MaxEnemyCount, MaxEnemyBodySize,
                   ShootAngle, DamageRange)
};

class Slingshot : public TrapBase {
 public:
  float HangDuration = 0.3f;  // until they have reached the sling
  float RotateSpeed = 360;
  Ref<Transform> shootRoot;  // the sling
  FIELDS_EXTENDING(Slingshot, TrapBase, HangDuration, RotateSpeed, shootRoot)

  // It turns by itself.
  Slingshot() { OperationMask = TrapOperation::MoveRotate; }

  bool CheckMove() override { return TrapBase::CheckMove() && !m_isAttack && m_shootList.empty(); }
  void ShowAttackArea(bool enable) override;
  void DestroyTrap(bool isSold) override;
  void PreForwardStateEnter() override;
  void PreForwardStateUpdate() override;
  void BackStateEnter() override;
  void BackStateExit() override;
  void DestroyStateExit() override { DestroyTrap(false); }

 private:
  void Place_() override;
  void OnUpdate() override;

  void Hang(EnemyController& enemy, float share);
  void UpdateDirection();
  // Gives those who are still there.
  std::vector<EnemyController*> LetGo();

  std::vector<Ref<EnemyController>> m_shootList;
  float m_timer = 0;  // since the last one could be taken
  Vec3 m_target;
};

}  // namespace game
