// What the player does with traps in a level. Cards, keys, the trap's menu, scripts and the sandbox all come
// here: a Check gives the reason why not, and what it is named after acts, or does nothing as long as there
// is a reason.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

class TrapBase;

enum class TrapRefusal {
  None,
  Forbidden,     // by the level, a lesson or the trap itself, for good
  HighestLevel,  // it has no upgrade left
  NotNow,        // the level is over, or between two stages of it
  NoneLeft,      // as many stand as may
  CoolingDown,
  Frozen,
  DoesNotFit,  // TrapBase::CheckValid tells why
  TooFewCoins
};
ENUM_NAMES(TrapRefusal, None, Forbidden, HighestLevel, NotNow, NoneLeft, CoolingDown, Frozen, DoesNotFit,
           TooFewCoins)

namespace TrapActions {

// Taking a new one of that id in hand.
TrapRefusal CheckTake(int trapID);

// --- The trap in hand ---

// Where it is now. One that was lifted has been paid for.
TrapRefusal CheckPlace(TrapBase& trap);
bool Place(TrapBase& trap);
// By quarter turns, on to the next way in which it fits.
void Turn(TrapBase& trap, float degrees);
// Only as far as it has to.
void TurnUntilItFits(TrapBase& trap);
// One that pushes thieves, until it pushes them into the depth, or else as far back as it can; others on a
// wall, until they face a road; a straw, until it joins another. False, and it faces as before, for the rest
// and where it fits nowhere.
bool TurnToUse(TrapBase& trap);
// As the player has turned the last one of its kind.
void TurnAsBefore(TrapBase& trap);

// --- A trap that stands ---

TrapRefusal CheckUpgrade(const TrapBase& trap, bool isFree = false);
// Gives the trap that takes its place.
TrapBase* Upgrade(TrapBase& trap, bool isFree = false);
TrapRefusal CheckSell(const TrapBase& trap);
bool Sell(TrapBase& trap);
TrapRefusal CheckMove(TrapBase& trap);
// Into the player's hand.
bool Move(TrapBase& trap);
TrapRefusal CheckAutoAttack(const TrapBase& trap);
bool ToggleAutoAttack(TrapBase& trap);

}  // namespace TrapActions

}  // namespace game
