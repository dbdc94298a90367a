// A trap that hits everybody in its damage area once in each strike.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class StrikingTrap : public TrapBase {
 protected:
  virtual float HitDamage() const { return Info->Damage; }
  virtual void BeforeHit() {}
  // What it does to one who has survived. False leaves him open to another hit in the same strike.
  virtual bool AfterHit(SceneObject& target) = 0;
  // AfterHit also gets what can't be hurt.
  virtual bool MovesAnything() const { return false; }

  void ExecuteObjectsInDamage() override;
};

}  // namespace game
