// Which traps the labs list, in which order, and where the player gets them.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {
struct TrapInfo;
}

namespace game::LabCatalogue {

enum class Source { None, Coin, Pack, Level };  // in the order of the list
Source SourceOf(int trapID);
// Whether the row is the one by which lists show its trap: the first level of one that has been released.
bool IsListed(const TrapInfo& trap);
// The same, unless the player neither has it nor can get it.
bool IsWithinReach(const TrapInfo& trap);

// In coins, by the first row that sells it. One that no row sells is free.
int PriceOf(int trapID);
std::string PriceText(int trapID);
// The same in a list, where one that no row sells has "---".
std::string ListedPriceText(int trapID);
std::string PackName(int trapID);

// The player's own first, higher levels before lower ones. byPromise: before the level count whether it can
// break up, and its quality.
std::vector<int> List(bool byPromise);

enum class Group { Total, Ground, Wall, Replace };  // the tabs
bool IsIn(Group group, int trapID);

// The next place in the order, around its ends, whose trap passes. When none does, the first place for a
// step forward and the last one for a step back.
size_t Step(const std::vector<int>& order, size_t from, int direction,
            const std::function<bool(int trapID)>& passes);
// Where a grid is scrolled to show that card: 1 at its top.
float ScrollPosition(size_t index, size_t count, size_t columns);

// Names the trap and its price.
std::string BuyQuestion(int trapID);
// Asks first, unless the trap is free; then pays for it and presents it. The caller has seen that the player
// has the coins.
void Buy(int trapID, Delegate<void()> bought);

}  // namespace game::LabCatalogue
