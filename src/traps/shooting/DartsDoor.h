// Dart Door: it shoots darts that fly through a whole row, and keeps only so many in the air.
#pragma once

#include "traps/Attenuation.h"
#include "traps/shooting/ShootingDoor.h"

namespace game {

struct TrapInfo_DartsDoor : TrapinfoConfigBase, IDamageAttenuation {
  int LifeTime = 20;  // of a dart
  Attenuation AttenuationRate;
  float BulletIimit = 5;
  FIELDS_EXTENDING(TrapInfo_DartsDoor, TrapinfoConfigBase, LifeTime, AttenuationRate, BulletIimit)

  Attenuation GetAttenuation() const override { return AttenuationRate; }
};

class DartsDoor : public ShootingDoor {
 public:
  void ForwardStateEnter() override;
};

}  // namespace game
