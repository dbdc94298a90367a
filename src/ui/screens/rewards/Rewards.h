// Gives the player things, saves, and only then shows them:
//
//   UIUtilities::GetItemAndShow({{kCoin, 50}, {5101, 1}}, PropComeFromType::Shop);
#pragma once

#include <vector>

#include "config/ConstantContainer.h"
#include "engine/base/Math.h"
#include "ui/IUIView.h"

namespace game {

enum class PropComeFromType;

namespace UIUtilities {

struct RewardOptions {
  float itemScale = 1;               // of the pictures
  bool isOwnedTrapToolFirst = true;  // random screwdrivers are for traps that the player has
  bool areToolsApart = false;        // screwdrivers are shown after the other items
  Action cb;                         // when the player has seen everything
};

// Ids with counts. Random things are drawn, chests opened, and traps (ids below 1000) given once. The game
// may end right after this: whatever marks the reward as taken comes before it. What it returns shows the
// items, then the coins, the chests and the traps.
Action GiveItems(const std::vector<Int2>& rewards, PropComeFromType fromType, RewardOptions options = {});
// Gives them and shows them at once. Without any, nothing happens at all.
void GetItemAndShow(const std::vector<Int2>& rewards, PropComeFromType fromType, RewardOptions options = {});

// What the player gets for an entry of a reward: random items have been drawn, and screwdrivers beyond the
// limit have become coins. isTranslated: none of the screwdrivers is left.
std::vector<Int2> GetTrueItem(int id, int count, bool& isTranslated, bool isOwnedTrapToolFirst);

// The coins for an offer that doesn't exist any more.
void GetRemoveAdShow(PropComeFromType fromType);

// Whether it is the screwdriver of a trap.
constexpr bool CheckIsBreakUpTool(int id) {
  return id > ConstantContainer::BREAK_TOOL_BASE_INDEX_OFFSET &&
         id < ConstantContainer::BREAK_TOOL_BASE_INDEX_UPLIMIT;
}

}  // namespace UIUtilities

}  // namespace game
