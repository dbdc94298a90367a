// Bolt Door: it shoots a bolt down the lane, and loads the next one.
#pragma once

#include "traps/shooting/ShootingDoor.h"

namespace game {

struct TrapInfo_Crossbow : TrapinfoConfigBase {
  float LifeTime = 20;  // of a bolt
  // The door doesn't mind these.
  float IntervalTime = 0.5f;
  float BulletIimit = 10;
  FIELDS_EXTENDING(TrapInfo_Crossbow, TrapinfoConfigBase, IntervalTime, LifeTime, BulletIimit)
};

class CrossBowDoor : public ShootingDoor {
 public:
  Ref<SceneObject> dartModel;  // the bolt that is seen lying ready
  FIELDS_EXTENDING(CrossBowDoor, ShootingDoor, dartModel)

  void ForwardStateEnter() override;
  void BackStateExit() override;
  void WaitStateEnter() override;

 private:
  void Reload();
};

}  // namespace game
