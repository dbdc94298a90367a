#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game::ManualReward {

// The coins for a first look at something in a manual. They fly from that place of the interface to the
// counter, and are the player's when they arrive.
void Pay(Vec3 from, int coins);

}  // namespace game::ManualReward
