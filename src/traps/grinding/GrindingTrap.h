// A trap whose blades never rest. Its Damage is for each second in them, and winds make it grind harder.
#pragma once

#include "core/ChemistryTypes.h"
#include "traps/TrapBase.h"
#include "traps/TrapContinuousSFX.h"

namespace game {

class Wind;

class GrindingTrap : public TrapBase {
 public:
  void DestroyTrap(bool isSold) override;
  void OnStart() override;
  void OnFixedStep() override;
  void OnDestroy() override;

 protected:
  explicit GrindingTrap(AudioType sound) : m_sound(sound) {}

  void Active(bool isPlace) override;
  // What it does in each step to one who has survived and can be moved. jolt is up to its ShakeRange long.
  virtual void Jolt(SceneObject& target, Vec3 jolt) = 0;
  virtual void OnWind(TriggerState triggerState, Wind& wind) = 0;

 private:
  void OnInitMaterialContainer() override;
  void ExecuteObjectsInDamage() override;

  AudioType m_sound;
  TrapContinuousSFX m_sfx{0, 0};
};

}  // namespace game
