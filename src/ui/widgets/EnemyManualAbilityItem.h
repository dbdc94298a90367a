#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

// A row of marks, its children, for how tough or fast an enemy is. The first one is always there.
class EnemyManualAbilityItem : public Component {
 public:
  // How many more are shown.
  void SetEnemyBaseAbility(int value);
  // One for each threshold that the value exceeds.
  void Rate(const std::vector<float>& thresholds, float value);
};

}  // namespace game
