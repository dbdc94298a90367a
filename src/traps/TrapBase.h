// A trap that stands in a level.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class TrapBase : public Component {};

}  // namespace game
