#include "tutorial/lessons/Phrases.h"

#include "engine/input/Input.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"

namespace game::TarnwickTutorial {

Node UntilResumed() {
  return Await([] { return [] { return !LevelManager::Instance().IsPause; }; });
}

Node UntilHandIsFree() {
  return Await(
      [] { return [] { return !Input::IsHeld(0) && !UIManager::FindOpen(UIViewName::TrapControl); }; });
}

Steps BlockedPlay(float seconds) {
  const Node wait = Await([seconds] {
    return [left = seconds]() mutable {
      return (left -= Time::Delta()) <= 0 || LevelManager::Instance().IsPause;
    };
  });
  return {Blocked(wait), UntilResumed()};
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

ChainRef KeepToCell(int trapID, NodeParamter<Int2> cell, const Steps& also) {
  return Script({OnCreateTrap(trapID), MoveCreatingTrapDyn(cell), also,
                 SetTilePlaceStateDyn(cell, true, true), ShowSingleTerrainTipDyn(cell, false), Again()});
}

Steps FreeCells(NodeParamter<Int2> cell) {
  return {SetTilePlaceStateDyn(cell, false, true), ShowSingleTerrainTipDyn(cell, true)};
}

ChainRef AfterDrop(NodeParamter<Int2> cell, const Steps& steps) {
  const Node fits = Empty();
  return Script({OnReleaseTrapDrag(), When(CheckCreatingTrapValid(), fits), CloseUI(UIViewName::TrapControl),
                 ShowSingleTerrainTipDyn(cell, false), Again(), fits, steps, Again()});
}

Steps EndPointing(float seconds) {
  return Blocked({CloseDialogTip(), CloseUI(UIViewName::PlaceArrow), WaitForTime(seconds, Clock::Unscaled)});
}

}  // namespace game::TarnwickTutorial
