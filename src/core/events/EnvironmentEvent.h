// Changes of the level's surroundings.
#pragma once

#include "core/Signal.h"

namespace game {

namespace EnvironmentEvent {

struct WaterFreeze : Signal {};
struct WaterMelt : Signal {};

}  // namespace EnvironmentEvent

}  // namespace game
