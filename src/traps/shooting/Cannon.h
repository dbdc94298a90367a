// Party Cannon: it draws in the first thief who comes by, and fires him at the others.
#pragma once

#include "traps/Attenuation.h"
#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_Cannon : TrapinfoConfigBase, IDamageAttenuation {
  float Velocity = 2.5f;  // of the thief; he flies as far as Displacement
  Attenuation AttenuationRate;
  std::vector<int> ShieldedEnemyIDs;  // who doesn't fit in
  FIELDS_EXTENDING(TrapInfo_Cannon, TrapinfoConfigBase, Velocity, AttenuationRate, ShieldedEnemyIDs)

  Attenuation GetAttenuation() const override { return AttenuationRate; }
};

class Cannon : public TrapBase {
 public:
  Ref<Transform> effectRoot;  // its muzzle
  FIELDS_EXTENDING(Cannon, TrapBase, effectRoot)

  void ShowAttackArea(bool enable) override;
  bool IsBlocked() const override;
  void DestroyTrap(bool isSold) override;
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  bool OnTrapTriggerExit(SceneObject* other, SceneObject& triggerObject) override;
  void BackStateEnter() override;
  void OnStart() override;

 private:
  bool AttackDelay() override;
  void OnCDFinish() override { m_isReady = true; }

  bool Fits(EnemyController& enemy) const;
  Routine DrawIn();
  void ObjectExit();

  Ref<EnemyController> m_loaded;
  RoutineHandle m_drawingIn;
  bool m_isReady = true;
};

}  // namespace game
