// Boxing Glove: it punches out of the wall, faster and faster, and pushes thieves away. A wall stops it.
#pragma once

#include "traps/striking/StrikingTrap.h"

namespace game {

struct TrapInfo_Fist : TrapinfoConfigBase {};

class Fist : public StrikingTrap {
 public:
  float StopTime = 0.2f;      // seconds that it stays out
  Ref<Transform> effectRoot;  // its knuckles
  FIELDS_EXTENDING(Fist, TrapBase, StopTime, effectRoot)

  bool OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnFixedStep() override;

 private:
  void BeforeHit() override;
  bool AfterHit(SceneObject& target) override;
  Routine StayOut();

  bool m_isPunching = false;
};

}  // namespace game
