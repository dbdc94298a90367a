// How a trap grows, in the new lab and in the old one. Traps are named by the id of their first level.
#pragma once

#include <string>
#include <vector>

#include "core/Game.h"

namespace game::GrowthRules {

constexpr int MAX_LEVEL = 16;  // of the new lab
constexpr int SKILL_SLOT_NUM = 3;

// --- Levels. They count from 0. See also savedata/TrapGrowth.h ---

// What stands in the way of one more step, after steps that haven't been paid yet.
enum class LevelUpState { NoEnhanceMat, NeedBreakUp, CanLevelUp, MaxLevel };
LevelUpState StateAfter(int trapID, int pendingLevel, int pendingCost);

// Tells of it, pays and stores it, in this order. Each level brings an enhance point.
void LevelUp(int trapID, int newLevel, int matID, int cost);

// --- Points. False when there is none to move. ---

// An enhance point raises a property; below 0 that frees an extract point.
bool Enhance(int trapID, const std::string& property);
// Takes an enhance point out again; below 0 that takes an extract point.
bool Extract(int trapID, const std::string& property);

// --- Skills ---

// The screwdrivers for the break-up that fills the slot.
int ToolsForSlot(int slot);
// The same for the trap's next one, or for its last when all slots are filled.
int ToolsForNextSkill(int trapID);
// How far that many of them reach, up to 1.
float ShareOfTools(int trapID, int tools);
// "3/10"
std::string TextOfTools(int trapID, int tools);
// Draws three skills to choose from, and pays for that. Nothing is paid, and the offer is empty, when the
// trap can't break up or there aren't three to offer.
std::vector<int> BreakUp(int trapID);
// Until a skill is chosen, the offer outlives the game. Both save.
void RecordOffer(int trapID, const std::vector<int>& offer);
void ChooseSkill(int trapID, const std::vector<int>& offer, int skillID);

enum class ResetState { None, LowReset, HighReset };  // the stone; None pays with the low one
struct Stones {
  int itemID = 0, required = 0, held = 0;
  bool AreEnough() const { return held >= required; }
};
Stones StonesFor(ResetState stone);
// The coins that keep these skills through a recast.
int LockPrice(const std::vector<int>& kept);
// Pays, draws new skills in place of some, and saves. The caller has seen that the player can pay.
void Recast(int trapID, ResetState stone, const std::vector<int>& replaced,
            const std::vector<int>& kept = {});

}  // namespace game::GrowthRules
