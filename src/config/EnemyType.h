// The values of the column Type of EnemyInfo.
#pragma once

#include "core/Game.h"

namespace game::EnemyType {

constexpr int Normal = 1, Elite = 2, Boss = 3, Max = 4;

}  // namespace game::EnemyType
