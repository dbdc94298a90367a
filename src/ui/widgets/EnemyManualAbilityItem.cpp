#include "ui/widgets/EnemyManualAbilityItem.h"

#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(EnemyManualAbilityItem)

void EnemyManualAbilityItem::SetEnemyBaseAbility(int value) {
  const auto& marks = GetTransform().Children();
  for (size_t i = 1; i < marks.size(); ++i) marks[i]->Owner().SetActive(static_cast<int>(i) <= value);
}

}  // namespace game
