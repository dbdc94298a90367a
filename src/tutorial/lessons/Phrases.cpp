#include "tutorial/lessons/Phrases.h"

#include "level/LevelManager.h"

namespace game::TarnwickTutorial {

Node UntilResumed() {
  return Await([] { return [] { return !LevelManager::Instance().IsPause; }; });
}

Steps BlockedPlay(float seconds) {
  const Node wait = Await([seconds] {
    return [left = seconds]() mutable {
      return (left -= Time::Delta()) <= 0 || LevelManager::Instance().IsPause;
    };
  });
  return {Blocked(wait), UntilResumed()};
}

Node AskForButton(const char* button, std::string tipKey, Vec2 offset) {
  return ShowDialogTip(std::move(tipKey), offset, kClear, {Part(UIViewName::TrapControl, button).Forced()});
}

Steps AskForTrap(int trapID, NodeParamter<Int2> cell, Vec2 arrowOffset, std::string tipKey, Vec2 tipOffset) {
  const NodeParamter<Vec2> place;
  return {
      GetTileScreenPosDyn(cell, place), ShowPlaceArrow(place, arrowOffset),
      ShowDialogTip(std::move(tipKey), tipOffset,
                    {.isUseMask = true, .isUseClickMask = true, .isDarkTransparent = true},
                    {Part(UIViewName::TrapCard, "", CardOf(trapID)).Forced().WithHand()}, FingerTo(place))};
}

ChainRef KeepToCell(int trapID, NodeParamter<Int2> cell, const Steps& also) {
  return Script({OnCreateTrap(trapID), MoveCreatingTrapDyn(cell), also,
                 SetTilePlaceStateDyn(cell, true, true), ShowSingleTerrainTipDyn(cell, false), Again()});
}

Steps FreeCells(NodeParamter<Int2> cell) {
  return {SetTilePlaceStateDyn(cell, false, true), ShowSingleTerrainTipDyn(cell, true)};
}

ChainRef AfterDrop(const Steps& steps) {
  const Node fits = Empty();
  return Script({OnReleaseTrapDrag(), When(CheckCreatingTrapValid(), fits), CloseUI(UIViewName::TrapControl),
                 Again(), fits, steps, Again()});
}

Steps EndPointing(float seconds) {
  return Blocked({CloseDialogTip(), CloseUI(UIViewName::PlaceArrow), WaitForTime(seconds, Clock::Unscaled)});
}

}  // namespace game::TarnwickTutorial
