// Sticky Net: it pulls down whatever is above it, and slows all but the heaviest thieves.
#pragma once

#include "engine/picture/ParticleSystem.h"
#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_GravityNet : TrapinfoConfigBase {
  float Gravity = 4;
  float DecelerateRate = 1;  // the share of his speed that a thief keeps
  float DecelerateTime = 0.1f;
  float LimitMass = 0.3f;  // who is harder to move isn't slowed
  FIELDS_EXTENDING(TrapInfo_GravityNet, TrapinfoConfigBase, Gravity, DecelerateRate, DecelerateTime,
                   LimitMass)
};

class GravityNet : public TrapBase {
 public:
  Ref<ParticleSystem> Particle;
  FIELDS_EXTENDING(GravityNet, TrapBase, Particle)

  // It is the same from all sides.
  GravityNet() { OperationMask = TrapOperation::MoveRotate; }

 private:
  void Place_() override;
  void ExecuteObjectsInDamage() override;
};

}  // namespace game
