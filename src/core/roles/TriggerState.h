#pragma once

#include "core/Game.h"

namespace game {

// Which moment of a contact is handed on.
enum class TriggerState { Enter, Stay, Exit };

}  // namespace game
