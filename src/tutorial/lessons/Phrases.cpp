/*
 * Puts nodes together into the runs that lessons share: waits, holding and freeing the level, and
 * pointing at a card, a cell or a button. HoldLevelStill and LetLevelGo are a pair; AwaitTrap
 * brings in the second by itself, so a lesson that uses it only has to hold the level first. Await
 * is given a function that makes the test, so a wait with a countdown gets its state when it
 * starts.
 */
#include "tutorial/lessons/Phrases.h"

#include "core/events/TutorialEvent.h"
#include "engine/input/Input.h"
#include "level/LevelManager.h"
#include "level/TrapActions.h"
#include "tutorial/TutorialManager.h"
#include "ui/UIManager.h"

namespace game::TarnwickTutorial {

Node UntilResumed() {
  return Await([] { return [] { return !LevelManager::Instance().IsPause; }; });
}

Node UntilAlone() {
  return Await([] {
    return [] { return !LevelManager::Instance().IsWorkingPauseFlag(TutorialManager::kPauseFlag); };
  });
}

Node UntilHandIsFree() {
  return Await(
      [] { return [] { return !Input::IsHeld(0) && !UIManager::FindOpen(UIViewName::TrapControl); }; });
}

Steps BlockedPlay(float seconds) {
  // With seconds = 1 and frames of 0.25, the fourth test brings left to 0 and ends the block.
  const Node wait = Await([seconds] {
    return [left = seconds]() mutable {
      return (left -= Time::Delta()) <= 0 || LevelManager::Instance().IsPause;
    };
  });
  return {Blocked(wait), UntilResumed()};
}

Steps HoldLevelStill() {
  // UntilAlone must come before PauseGame, or it would wait for this lesson's own pause to end.
  return {UntilHandIsFree(),
          UntilAlone(),
          PauseGame(),
          Blocked({ResetLevelCamera(false), WaitFrame(2)}),
          SetCameraOccupied(true),
          SetTerrainSignInvalid(true)};
}

Steps LetLevelGo(NodeParamter<Int2> cell) {
  return {SetTilePlaceStateDyn(cell, false, true),
          ShowSingleTerrainTipDyn(cell, true),
          SetCameraOccupied(false),
          SetTerrainSignInvalid(false),
          CloseDialogTip(),
          CloseUI(UIViewName::PlaceArrow),
          BanClickWithMask(true),
          ResumeGame()};
}

Node AskForButton(const char* button, std::string tipKey) {
  return ShowDialogTip(std::move(tipKey), kClear, {Part(UIViewName::TrapControl, button).Forced()});
}

Steps AskForTrap(int trapID, NodeParamter<Int2> cell, std::string tipKey) {
  const NodeParamter<Vec3> place;
  return {
      ShowSingleTerrainTipDyn(cell, false), GetDropPlace(cell, place), ShowPlaceArrow(place),
      ShowDialogTip(std::move(tipKey), {.isUseMask = true, .isUseClickMask = true, .isDarkTransparent = true},
                    {Part(UIViewName::TrapCard, "", CardOf(trapID)).Forced().WithHand()}, FingerTo(place))};
}

Steps AwaitTrap(int trapID, NodeParamter<Int2> cell, const Steps& inHand, const Steps& afterDrop,
                const Steps& then) {
  const ChainRef take =
      Script({OnCreateTrap(trapID), MoveCreatingTrapDyn(cell), inHand, SetTilePlaceStateDyn(cell, true, true),
              ShowSingleTerrainTipDyn(cell, false), Again()});
  const Node fits = Empty();
  const ChainRef drop =
      Script({OnReleaseTrapDrag(), When(CheckCreatingTrapValid(), fits), CloseUI(UIViewName::TrapControl),
              ShowSingleTerrainTipDyn(cell, false), Again(), fits, afterDrop, Again()});
  // This fits is a condition of its own, not the jump target above. The wait watches that the cell
  // still suits the trap and that the trap can still be taken.
  const Node untilInVain = Await([trapID, fits = IsPlaceFor(trapID, cell)] {
    return [=, patience = Patience()]() mutable {
      return patience.HasEnded(fits->Condition() && TrapActions::CheckTake(trapID) == TrapRefusal::None);
    };
  });
  const ChainRef watch = Script({JustPass(), untilInVain, SendEvent<TutorialEvent::LetGo>()});
  // take and drop restart through Again; if they stayed active, they would draw later traps of
  // this kind to the cell.
  const ChainRef end = Script({OnCreatTrapSuccess(trapID), LetLevelGo(cell), DeactivateChain(take),
                               DeactivateChain(drop), DeactivateChain(watch), then});
  // Only starts the chains and doesn't wait for them, so whatever has to follow the placing
  // belongs in the parameter then.
  return {ActiveChain(take), ActiveChain(end), ActiveChain(drop), ActiveChain(watch)};
}

Steps EndPointing(float seconds) {
  return Blocked({CloseDialogTip(), CloseUI(UIViewName::PlaceArrow), WaitForTime(seconds, Clock::Unscaled)});
}

}  // namespace game::TarnwickTutorial
