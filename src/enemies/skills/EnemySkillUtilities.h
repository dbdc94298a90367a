// A coat that a unit wears for a while over its own materials.
#pragma once

#include <memory>

#include "core/Game.h"

namespace game {

class EnemyController;

namespace EnemySkillUtilities {

// Gives the copy that the unit wears; none when either is none.
std::shared_ptr<Material> AddShareMaterial(const std::shared_ptr<Material>& material, EnemyController* enemy);
void RemoveShareMaterial(const std::shared_ptr<Material>& material, EnemyController* enemy);

}  // namespace EnemySkillUtilities

}  // namespace game
