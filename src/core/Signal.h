#pragma once

#include "core/Game.h"

namespace game {

// Base of the typed events that are sent without data: their record only names them.
struct Signal {};

}  // namespace game
