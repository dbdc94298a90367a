// What the Vengeful Scissors send out. It cuts through a row like a dart, and is the larger the harder it
// cuts.
#pragma once

#include "traps/projectiles/Dart.h"

namespace game {

class BladeShadow : public Dart {
 public:
  Vec2 ScaleRange{1, 1};     // of its model
  Vec2 DamageBoundForScale;  // at which it is smallest, and largest
  FIELDS_EXTENDING(BladeShadow, ProjectileBase, ScaleRange, DamageBoundForScale)

 private:
  void Init() override;
  void PlayHitSound() override;
};

}  // namespace game
