#pragma once

#include "core/Game.h"

namespace game {

// What lessons let the player do with traps that stand, as flags of LevelManager::TrapOperatorMask.
enum class OperatorMaskEnum { all = -1, none = 0, move = 1, sell = 2, upgrade = 16, autoAttack = 32 };

}  // namespace game
