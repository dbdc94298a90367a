// The rewards for the candy that the player has kept in all levels.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game::CandyMilestones {

// Marks the milestones up to the last one as claimed, and gives the (item, count) of those that weren't.
std::vector<Int2> TakeUpTo(int last);
// Grants and shows them.
void ClaimUpTo(int last);
// All that have been reached.
void ClaimAll();

}  // namespace game::CandyMilestones
