#pragma once

#include <vector>

#include "ui/IUIView.h"

namespace game {

struct TrapInfo;
struct TrapLabSellPackConfig;

// How traps come to the player from the shop.
namespace TrapPacks {

// The player has it or is about to be shown it, wherever it came from.
bool IsGranted(int trapID);
// When all its traps are granted. None isn't bought.
bool IsBought(const TrapLabSellPackConfig* pack);
// They wait on the list of new traps until they have been presented, here or on the globe.
void AddNewTraps(const std::vector<int>& traps);
// Unlocks and presents those that the player lacks, one after another.
void UnLockTraps(std::vector<int> traps, Action onGetAllTrap = nullptr);
// The offer to try a pack has done its job when the player has seen the last of its traps.
void CloseTryUse();
void Present(int trapID, Action onCompleted = nullptr);
// Unlocks and presents one that has been paid with that many coins.
void GrantSingleTrap(int trapID, int price);
// Tells the game of it, and saves.
void FinishPurchase(const TrapLabSellPackConfig& pack);
// Where the trap stands, as a sign and a word.
void ShowType(const TrapInfo& trap, Image& sign, Text& word);

}  // namespace TrapPacks

}  // namespace game
