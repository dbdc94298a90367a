// Cherry Bomb: it tosses all around it onto itself, explodes, and is used up.
#pragma once

#include "traps/TrapBase.h"

namespace game {

// It hurts by Damage and by DamageRate of each one's health; bosses have values of their own.
struct TrapInfo_Bomb : TrapinfoConfigBase {
  float BossDamage = 3000;
  float BossDamageRate = 0.2f;
  FIELDS_EXTENDING(TrapInfo_Bomb, TrapinfoConfigBase, BossDamage, BossDamageRate)
};

class Bomb : public TrapBase {
 public:
  float CameraShakeDuration = 0, CameraShakeInterval = 0, CameraShakeIntensity = 0;
  FIELDS_EXTENDING(Bomb, TrapBase, CameraShakeDuration, CameraShakeInterval, CameraShakeIntensity)

  Bomb() {
    m_autoAttack = true;
    OperationMask = TrapOperation::MoveRotate;  // it is the same from all sides
  }

  void ShowAttackArea(bool enable) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;

 private:
  void Place_() override;
  void Blast(SceneObject& target);
};

}  // namespace game
