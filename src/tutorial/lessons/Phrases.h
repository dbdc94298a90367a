// What lessons are written with: all nodes, and the runs of them that come again and again.
#pragma once

#include "core/UIViewName.h"
#include "tutorial/lessons/Lessons.h"
#include "tutorial/nodes/FlowActions.h"
#include "tutorial/nodes/MapActions.h"
#include "tutorial/nodes/NodeKinds.h"
#include "tutorial/nodes/Receivers.h"
#include "tutorial/nodes/ViewActions.h"

namespace game::TarnwickTutorial {

using Point = TutorialProfilerPoint;
using Record = TutorialRecord;

constexpr int kPins = 1, kSpringBoard = 3, kBoltDoor = 9, kBlockTower = 20, kDeskFan = 22;

// Tips that wait for the player: words alone, a dark screen, and one that stays clear.
constexpr TipStyle kSay{.isTutorialNodeWaitDialogCheck = true, .isUseClickMask = true};
constexpr TipStyle kDark{.isUseMask = true, .isTutorialNodeWaitDialogCheck = true, .isUseClickMask = true};
constexpr TipStyle kClear{.isUseMask = true,
                          .isTutorialNodeWaitDialogCheck = true,
                          .isUseClickMask = true,
                          .isDarkTransparent = true};

inline FingerSettingParams FingerTo(NodeParamter<Vec3> target) {
  return {.moveType = FingerSettingParams::MoveType::Target, .moveTarget = target};
}

// The chain goes on only the first time.
inline ConditionNode FirstTime(Record record) { return Reverse(IsViewedTutorial(record)); }

// Until nothing holds the level: another lesson, a card, the menu or the player.
Node UntilResumed();
// Until no other lesson holds it.
Node UntilAlone();
// Until the player has let go of the pointer and of the trap in hand: a lesson would take that away.
Node UntilHandIsFree();
// A blocked wait in the level's time. A pause ends the block, since only the player may be able to end that.
Steps BlockedPlay(float seconds);

// The level waits, seen as it was at its beginning, and only the lesson can change it.
Steps HoldLevelStill();
// Ends that, and all that the lesson shows.
Steps LetLevelGo(NodeParamter<Int2> cell);

// Has the player press that button of the trap in hand.
Node AskForButton(const char* button, std::string tipKey);
// A mark on the cell, an arrow over it, and a finger that goes there from the trap's card.
Steps AskForTrap(int trapID, NodeParamter<Int2> cell, std::string tipKey);
// In a level that is held still: only the cell takes that trap, until the player has set it there or can't
// any more. Then the level goes on. inHand: whenever the trap is taken in hand; afterDrop: whenever it is let
// go where it fits.
Steps AwaitTrap(int trapID, NodeParamter<Int2> cell, const Steps& inHand, const Steps& afterDrop,
                const Steps& then);
// Takes finger and arrow away, and lets the trap's buttons settle.
Steps EndPointing(float seconds = 0.5f);

}  // namespace game::TarnwickTutorial
