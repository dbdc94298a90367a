// One who fights for the player. What holds, slows, scares or poisons a thief passes him by.
#pragma once

#include "enemies/EnemyController.h"

namespace game {

// Turns the effects that take control of a unit, or wear it down over time, into calls that do
// nothing, so code that deals them out needn't ask whose side a unit is on. Those with a result
// answer false, as if the effect had not taken hold. GetDamage and Shifted are left alone, so an
// ally can be hurt and moved unless a subclass refuses.
class AllyController : public EnemyController {
 public:
  void Decelerate(float, float, std::string_view) override {}
  void Frozen(float, bool) override {}
  void UnFrozen() override {}
  void Stun(float) override {}
  void UnStun() override {}
  void Swallow() override {}
  bool SwallowState() override { return false; }
  // The delegate is dropped without being called, so a caller must not wait for it.
  bool Locked(float, Delegate<void()>) override { return false; }
  void Unlocked() override {}
  bool Grabbed(Transform*, IAttacker*) override { return false; }
  void Released() override {}
  void Burn(float, float, TrapBase*) override {}
  bool IfBeInBurning() override { return false; }
  void ChangeBurnTime(float, float) override {}
  void StopBurn() override {}
  void Addled() override {}
  void Fear(int, float, float, Int2) override {}
  void Poison(float, float, float, IAttacker*) override {}
  void StopPoison() override {}
  void BackPoint(Int2, float) override {}
  bool CheckShootValidity() override { return false; }
  void Deform(Vec3, float) override {}
  void Electric(float, float, float) override {}
  void StopElectric() override {}
  void ApplyGravity(float) override {}
  bool IsTarget(int, bool) override { return false; }
  bool Inhale() override { return false; }
};

}  // namespace game
