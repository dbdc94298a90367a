// Grumpy Cloud: it circles above its cell. To attack it stops, grows a bolt in its hand, and hurls that at
// any thief below or beside it.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class Thunder;

struct TrapInfo_ThunderstormClouds : TrapinfoConfigBase {
  float ThunderVelocity = 2;
  float ThunderExplodeRange = 2;  // how wide the blast is
  FIELDS_EXTENDING(TrapInfo_ThunderstormClouds, TrapinfoConfigBase, ThunderVelocity, ThunderExplodeRange)
};

class ThunderstormClouds : public TrapBase {
 public:
  Ref<Transform> m_model;  // that circles
  Ref<Transform> m_handRoot;
  float m_moveDuration = 1.6f;  // along one side
  FIELDS_EXTENDING(ThunderstormClouds, TrapBase, m_model, m_handRoot, m_moveDuration)

  ThunderstormClouds() { OperationMask = TrapOperation::MoveRotate; }
  void ShowOverviewAttack() override;
  void PreForwardStateEnter() override;
  void ForwardStateEnter() override;
  void BackStateExit() override;
  void OnFixedStep() override;

 private:
  void Place_() override;
  bool AttackDelay() override;

  void updateTranslate();
  void updateFloat();
  static Vec3 rotateDirLerp(float t, float radius, Vec3 startPos);

  Ref<Thunder> m_thunder;
  Vec3 m_attackTarget;
  size_t m_targetIndex = 1;  // the corner ahead
  float m_timer = 0;         // along this side
  float m_floatTimer = 0;
  float m_originYPos = 0;
  bool m_isMove = false;
};

}  // namespace game
