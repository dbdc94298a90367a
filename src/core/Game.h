// The game's own namespace, which sees the engine's names. Every header of the game includes it.
#pragma once

namespace engine {}

namespace game {
using namespace engine;
}
