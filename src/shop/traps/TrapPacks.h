#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "ui/IUIView.h"

namespace game {

struct TrapInfo;
struct TrapLabSellPackConfig;

// How traps come to the player from the shop.
namespace TrapPacks {

// When the player has all its traps. None isn't bought.
bool IsBought(const TrapLabSellPackConfig* pack);
// Gives a pack that has been paid for, with these screwdrivers.
void GivePack(const TrapLabSellPackConfig& pack, std::vector<Int2> tools = {});
// Sells a single trap for coins, and marks it as the caller likes. False when the player can't buy it.
bool BuyTrap(int trapID, int price, Action mark = nullptr);
// Tells the game that a trap was had for that many coins.
void TellOfTrap(int trapID, int price);

// Unlocks and presents those that the player hasn't been shown yet, one after another.
void UnLockTraps(std::vector<int> traps, Action onGetAllTrap = nullptr);
// The offer to try a pack has done its job when the player has seen the last of its traps.
void CloseTryUse();
// Where the trap stands, as a sign and a word.
void ShowType(const TrapInfo& trap, Image& sign, Text& word);

}  // namespace TrapPacks

}  // namespace game
