// Wall Cog: a Cog Grinder on a wall. Its sparks turn red in a wind.
#pragma once

#include "engine/picture/ParticleSystem.h"
#include "traps/grinding/Gear.h"

namespace game {

struct TrapInfo_WallGear : TrapInfo_Gear {};

class WallGear : public Gear {
 public:
  Ref<ParticleSystem> sparks;
  FIELDS_EXTENDING(WallGear, TrapBase, sparks)

  WallGear() : Gear(AudioType::trap_hit_metal_saw, TrapOperation::None) {}

  void OnStart() override;

 private:
  void OnWind(TriggerState triggerState, Wind& wind) override;
  void EffectColorChange(bool isInWind);
};

}  // namespace game
