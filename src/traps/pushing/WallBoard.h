// Pop-up Wall: it flips up and bars the way for a while. Thieves between it and another wall are squashed, a
// heavy one holds it down. While it is up it can be broken.
#pragma once

#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_WallBoard : TrapinfoConfigBase {
  float LimitMass = 0.2f;    // who is this hard to move, or harder, holds it down
  float DeformDuration = 3;  // seconds that they stay flat
  FIELDS_EXTENDING(TrapInfo_WallBoard, TrapinfoConfigBase, LimitMass, DeformDuration)
};

class WallBoard : public TrapBase {
 public:
  float ATTACK_BACK_THRESHOLD = 0.3f;  // how far it may cut into another wall
  Ref<Collider> wall;
  // From each of them it feels ahead for a wall, as far as the last one is from the point on the board.
  std::vector<Ref<Transform>> raycastPoints;
  Ref<Transform> raycastStartPoint;
  Ref<Transform> dustEffectRoot;
  FIELDS_EXTENDING(WallBoard, TrapBase, ATTACK_BACK_THRESHOLD, wall, raycastPoints, raycastStartPoint,
                   dustEffectRoot)

  bool CheckMove() override { return TrapBase::CheckMove() && !m_isAttack; }
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnCreate() override;
  void OnDestroy() override;

 private:
  bool AttackDelay() override;
  void ExecuteObjectsInDamage() override;
  void OnContinuousAttackEnd() override;
  void onGetDamage(float damage) override;

  bool CheckExtruding() const;
  void Crush();
  void Keep();
  bool HoldsItDown(const SceneObject& target) const;
  bool CutsInto(const SceneObject& target) const;

  EffectHandle m_dustEffect;
  float m_lastAnimProgress = 0;
  bool m_isKeep = false;  // it stays where it has got to
  bool m_damageFlag = false;
};

}  // namespace game
