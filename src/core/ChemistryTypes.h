// What acts and what is acted on in the chemistry (traps/chemistry/).
#pragma once

#include "core/Game.h"
#include "core/roles/TriggerState.h"
#include "engine/base/Reflection.h"

namespace game {

enum class ElementType { Empty, Fire, Water, Ice, Wind, Poison, Electricity };
ENUM_NAMES(ElementType, Empty, Fire, Water, Ice, Wind, Poison, Electricity)

enum class MaterialType { Metal, Wood, Biological, IceBlock, Empty };
ENUM_NAMES(MaterialType, Metal, Wood, Biological, IceBlock, Empty)

}  // namespace game
