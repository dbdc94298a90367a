// Whether a trap can grow in the lab, and what that takes. Traps are named by the id of their first level,
// whose growth counts from 0.
#pragma once

namespace game::TrapGrowth {

// The material for the step to that level; more than anybody has for one that the table lacks.
int CostOfLevel(int level);
int HeldMaterial();
// Whether a break-up is due at that level.
bool IsAtStageLimit(int trapID, int level);
bool CanLevelUp(int trapID);
// By a level, or by a break-up.
bool CanGrow(int trapID);

}  // namespace game::TrapGrowth
