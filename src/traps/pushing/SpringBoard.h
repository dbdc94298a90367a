// Spring Board: it throws who steps on it forward in an arc.
#pragma once

#include "traps/pushing/SpringTrap.h"

namespace game {

// It hurts nobody: its Damage is the angle of the throw, its Displacement the length in cells.
struct TrapInfo_SpringBoard : TrapinfoConfigBase {};

class SpringBoard : public SpringTrap {
 public:
  int UseTimePerEnemy = 2;
  FIELDS_EXTENDING(SpringBoard, TrapBase, UseTimePerEnemy)

  void ShowAttackArea(bool enable) override;
  bool IsBlocked() const override;
  void ForwardStateEnter() override;

 private:
  float MostTimes() const override { return static_cast<float>(UseTimePerEnemy); }
  bool CanSpring(const SceneObject& target) const override;
  void Spring(SceneObject& target) override;
  int KeyOf(const SceneObject& target) const override;
};

}  // namespace game
