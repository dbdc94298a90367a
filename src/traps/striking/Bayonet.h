// Toy Lance: it thrusts far out of the wall and shifts whom it hits. A wall stops it.
#pragma once

#include "traps/striking/StrikingTrap.h"

namespace game {

struct TrapInfo_Bayonet : TrapinfoConfigBase {};

class Bayonet : public StrikingTrap {
 public:
  bool OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnStart() override;

 private:
  bool AfterHit(SceneObject& target) override;

  bool m_isBack = true;  // or on its way there
};

}  // namespace game
