// A run's score reaches stages, and the best stage of the day is a chest that opens on the next one.
#pragma once

#include <optional>
#include "savedata/ChestType.h"

namespace game {

namespace DareRewards {

// The scores of the stages; one for each kind of chest at the most.
std::vector<int> StagePoints();
// How many of them the score has reached.
int StageOf(int score);
// Unless one as good waits already.
void Store(ChestType chest);
// The chest that waits, if it is from an earlier day. It waits no more then.
std::optional<ChestType> TakeIfDue();

}  // namespace DareRewards

}  // namespace game
