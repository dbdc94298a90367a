#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game::ManualReward {

// The coins for a first look at something in a manual. They are seen flying from that place of the interface
// to the counter.
void Pay(Vec3 from, int coins);

}  // namespace game::ManualReward
