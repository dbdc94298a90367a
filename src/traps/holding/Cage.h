#pragma once

#include "traps/TrapBase.h"

namespace game {

// The birdcage. So far only a kind that others can ask for.
class Cage : public TrapBase {};

}  // namespace game
