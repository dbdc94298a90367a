// What the player does at the borders of a level.
#pragma once

#include "core/Signal.h"

namespace game {

namespace OperationEvent {

struct LoadLevel : Signal {};
struct StartGame : Signal {};
struct NextRound : Signal {};

}  // namespace OperationEvent

}  // namespace game
