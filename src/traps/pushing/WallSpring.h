// Wall Spring: it bumps passing thieves aside.
#pragma once

#include "traps/pushing/SpringTrap.h"

namespace game {

struct TrapInfo_WallSpring : TrapinfoConfigBase {
  float MaxWorkTimes = 2;  // for each thief
  FIELDS_EXTENDING(TrapInfo_WallSpring, TrapinfoConfigBase, MaxWorkTimes)
};

class WallSpring : public SpringTrap {
 public:
  Ref<Transform> direction;  // it pushes along this one's forward
  FIELDS_EXTENDING(WallSpring, TrapBase, direction)

  void ForwardStateEnter() override;

 private:
  float MostTimes() const override { return Config<TrapInfo_WallSpring>().MaxWorkTimes; }
  bool CanSpring(const SceneObject& target) const override;
  void Spring(SceneObject& target) override;
};

}  // namespace game
