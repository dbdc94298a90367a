// Changes of the grid on which enemies find their way.
#pragma once

#include "core/Signal.h"

namespace game {

namespace PathfindingEvent {

struct NodeCostChanged : Signal {};

}  // namespace PathfindingEvent

}  // namespace game
