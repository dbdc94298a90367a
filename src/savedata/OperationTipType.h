#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// The trap operations that the tutorials teach; saves keep the numbers.
enum class OperationTipType { BuildWallTrap, UpgradeTrap, AdjustView, MoveTrap, EnableAutoAttack };
ENUM_NAMES(OperationTipType, BuildWallTrap, UpgradeTrap, AdjustView, MoveTrap, EnableAutoAttack)

}  // namespace game
