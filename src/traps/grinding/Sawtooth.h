// Rolling Saw: it rolls to and fro on its track. A wind along the track hurries it on or holds it back.
#pragma once

#include "traps/grinding/GrindingTrap.h"

namespace game {

struct TrapInfo_Sawtooth : TrapinfoConfigBase {};

// Its animator's first layer rolls it along, the second one spins the blade.
class Sawtooth : public GrindingTrap {
 public:
  Ref<Transform> direction;  // this one's forward is the way it rolls
  FIELDS_EXTENDING(Sawtooth, TrapBase, direction)

  Sawtooth() : GrindingTrap(AudioType::trap_hit_metal_saw) {}

  void OnStart() override;

 private:
  void Active(bool isPlace) override;
  void Jolt(SceneObject& target, Vec3 jolt) override;
  void OnWind(TriggerState triggerState, Wind& wind) override;
};

}  // namespace game
