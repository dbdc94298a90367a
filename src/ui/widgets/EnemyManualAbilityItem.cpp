/*
 * Turns a value into a row of lit marks by counting the thresholds it exceeds.
 */
#include "ui/widgets/EnemyManualAbilityItem.h"

#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(EnemyManualAbilityItem)

void EnemyManualAbilityItem::SetEnemyBaseAbility(int value) {
  // Starts at 1 to leave the first child alone. With five children and a value of 2, children 1
  // and 2 are shown, 3 and 4 hidden.
  const auto& marks = GetTransform().Children();
  for (size_t i = 1; i < marks.size(); ++i) marks[i]->Owner().SetActive(static_cast<int>(i) <= value);
}

void EnemyManualAbilityItem::Rate(const std::vector<float>& thresholds, float value) {
  const auto isExceeded = [value](float threshold) { return threshold < value; };
  SetEnemyBaseAbility(static_cast<int>(std::ranges::count_if(thresholds, isExceeded)));
}

}  // namespace game
