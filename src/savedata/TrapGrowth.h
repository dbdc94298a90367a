// Whether a trap can grow in the lab, and what that takes. Traps are named by the id of their first level,
// whose growth counts from 0.
#pragma once

#include <string>

namespace game::TrapGrowth {

// What the player reads, in the lab and elsewhere: from 1 on, or "MAX".
std::string LevelText(int level, const std::string& prefix = "Lv.");

// The material for the step to that level; more than anybody has for one that the table lacks.
int CostOfLevel(int level);
int HeldMaterial();
// Whether a break-up is due at that level.
bool IsAtStageLimit(int trapID, int level);
bool CanLevelUp(int trapID);
// By a level, or by a break-up.
bool CanGrow(int trapID);

// A property that has grown beyond this is taken for broken, and the next start resets its trap.
constexpr int kHighestPropertyLevel = 16;
// The enhance points that can still be placed. A reset leaves more of them, but a trap's properties never
// grow further than the trap itself.
int PointsToPlace(int trapID);

}  // namespace game::TrapGrowth
