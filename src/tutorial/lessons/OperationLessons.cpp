/*
 * Teaches how to set, move and upgrade traps in a running level. A lesson shows a card that
 * explains the operation; for setting and moving, a guided part follows if its record is new and
 * the level has the trap and a cell for it. That part holds the level still, starts side chains
 * that react to what the player does, and lets the level go once the trap is set. The cell and the
 * fan are shared parameters, which the chains read when they run.
 */
#include "core/events/ui/GamingPanel.h"
#include "traps/pushing/Fan.h"
#include "tutorial/lessons/Phrases.h"
#include "tutorial/views/OperationTipView.h"

namespace game::TarnwickTutorial {

namespace {

using Taught = OperationTipType;

// It stays on the player's list until it has been tried.
Steps ExplainOperation(Taught operation) {
  return {UntilHandIsFree(), OpenUI(UIViewName::OperationTipView, OperationTipView::Params{operation}, true),
          AddToDoOperation(operation)};
}

// Until the player has set that trap on the cell. then: what follows.
Steps ForceCreateFirstTrap(NodeParamter<Int2> cell, int trapID, Point profilerStep,
                           std::string confirmDialogKey, const Steps& then = {}) {
  // AwaitTrap plays these whenever the trap is dropped where it fits, so a player who picks it up
  // again is asked to confirm again.
  const Steps confirm = {EndPointing(), AskForButton("Button-Confirm", std::move(confirmDialogKey)),
                         SendTutorialStep(profilerStep), WaitFrame(2)};
  return AwaitTrap(trapID, cell, {SendEvent<UIEvent::HideRightBar>(), SendEvent<UIEvent::HideTopBar>()},
                   confirm, {SendEvent<UIEvent::ShowRightBar>(), SendEvent<UIEvent::ShowTopBar>(), then});
}

// Once the fan's menu is open: its button, then the way to the cell.
ChainRef PointAtMoveButton(NodeParamter<Int2> cell) {
  // Empty until GetDropPlace fills it, so that step has to come before the arrow and the finger.
  const NodeParamter<Vec3> place;
  // The second tip lacks isTutorialNodeWaitDialogCheck, so the chain doesn't wait there but goes
  // straight to Again, ready for the next time the menu opens.
  return Script({
      OnOperatePlacedTrap(),
      BlockedWait(0.8f),
      ShowDialogTip("Tutorial_Tip_MoveTrap_3", kClear,
                    {Part(UIViewName::TrapOperationView, "Button-Move").Forced()}),
      Blocked(WaitFrame(5)),
      ShowSingleTerrainTipDyn(cell, false),
      GetDropPlace(cell, place),
      ShowPlaceArrow(place),
      ShowDialogTip("Tutorial_Tip_MoveTrap_3", {.isDarkTransparent = true},
                    {Part(UIViewName::TrapControl).Forced().WithHand()}, FingerTo(place)),
      Again(),
  });
}

// Once the fan is over its cell: turn it until it faces up the map, and confirm.
ChainRef TurnMovedFan(NodeParamterRef<TrapBase> fan) {
  const Node fits = Empty(), look = Empty(), confirm = Empty();
  // Until the fan fits, Again sends the chain back to OnMoveTrap. After that a loop runs from look
  // to Goto(look): if one left turn is needed, the first look fails, the tip waits for the tap,
  // and the second look jumps to confirm.
  return Script({
      OnMoveTrap(),
      When(CheckCreatingTrapValid(), fits),
      Again(),
      fits,
      SetCameraOccupied(false),
      CloseDialogTip(),
      CloseUI(UIViewName::PlaceArrow),
      StopTrapDrag(),
      AdjustCamera(),
      BlockedWait(1),
      look,
      When(CheckTrapDirection(fan, {0, 0, 1}), confirm),
      BlockedWait(0.2f),
      // To the left it is a single turn. Whoever likes to turn it the other way may.
      ShowDialogTip("Tutorial_Tip_MoveTrap_Rot", kClear,
                    {Part(UIViewName::TrapControl, "Button-RotateLeft").Forced(),
                     Part(UIViewName::TrapControl, "Button-RotateRight").Forced().WithoutHand()}),
      SendTutorialStep(Point::Op_Fan_Rotate),
      Goto(look),
      confirm,
      EndPointing(),
      AskForButton("Button-Confirm", ""),
      SendTutorialStep(Point::Op_Fan_MoveSuccess),
      WaitFrame(2),
  });
}

}  // namespace

void Tutorial_Operation::CreateBuildWallTrap(Int2 place) {
  const NodeParamter<Int2> cell(place);
  // The conditions must stay before HoldLevelStill: one that failed after it would end the chain
  // with the level still paused.
  Arm({
      OnFinishSelectTrap(),
      SendTutorialStep(Point::Show_Op_Tip_BuildWallTrap),
      ExplainOperation(Taught::BuildWallTrap),
      FirstTime(Record::OP_CreateWallTrap),
      CheckHoldTrap(kBoltDoor),
      IsPlaceFor(kBoltDoor, cell),
      HoldLevelStill(),
      AskForTrap(kBoltDoor, cell, "Tutorial_Tip_WallTrap_1"),
      SendTutorialStep(Point::Op_BuildWall_ToPlace),
      ForceCreateFirstTrap(cell, kBoltDoor, Point::Op_BuildWall_PlaceSuccess, "Tutorial_Tip_WallTrap_2"),
  });
  // Covers a level that ends before the record is set: the operation goes on the player's list
  // then, too.
  Arm({OnGameOver(GameOverState::Both), Reverse(IsViewedTutorial(Record::OP_CreateWallTrap, true)),
       AddToDoOperation(Taught::BuildWallTrap)});
}

void Tutorial_Operation::CreateBuildReplaceTrap(Int2 place) {
  const NodeParamter<Int2> cell(place);
  // Turns the tower each time it is taken in hand. It is deactivated once the tower stands, or it
  // would turn later ones as well.
  const ChainRef turn = Script({OnCreateTrap(kBlockTower), RotateCreatingTrap({-1, 0, 0}), Again()});
  const ChainRef adjustView = Script({
      JustPass(),
      FirstTime(Record::OP_AdjustView),
      Blocked(WaitFrame(5)),
      SendTutorialStep(Point::Show_Op_Tip_AdjustView),
      ExplainOperation(Taught::AdjustView),
  });
  Arm({
      OnFinishSelectTrap(),
      BlockedWait(0.5f),
      FirstTime(Record::OP_CreateReplaceTrap),
      CheckHoldTrap(kBlockTower),
      IsPlaceFor(kBlockTower, cell),
      HoldLevelStill(),
      AskForTrap(kBlockTower, cell, "Tutorial_Tip_ReplaceTrap_1"),
      SendTutorialStep(Point::Op_Replace_ToPlace),
      ActiveChain(turn),
      ForceCreateFirstTrap(cell, kBlockTower, Point::Op_Replace_PlaceSuccess, "Tutorial_Tip_ReplaceTrap_2",
                           {DeactivateChain(turn), ActiveChain(adjustView)}),
  });
}

void Tutorial_Operation::CreateMoveTrap(Int2 place) {
  const NodeParamter<Int2> cell(place);
  // Filled by CheckPlacedMapTrap in the main chain. The side chains hold the same parameter, so
  // none of them may start before that step.
  const NodeParamterRef<TrapBase> fan;
  const auto showFan = [] { return ShowDialogTip("Tutorial_Tip_MoveTrap_3", kDark, {Thing<Fan>()}); };

  // A cancelled move opens the fan's menu again, which sets off operate once more and brings the
  // player back to the move button.
  const ChainRef cancel =
      Script({OnCancelMoveTrap(kDeskFan), Blocked(WaitFrame(2)), SendEvent<UIEvent::HideGamePanel>(),
              showFan(), OpenTrapOperationView(fan), Again()});
  const ChainRef operate = PointAtMoveButton(cell);
  const ChainRef moveStart = Script({OnMoveTrapStart(fan), SetTilePlaceStateDyn(cell, true, true),
                                     ShowSingleTerrainTipDyn(cell, false), Again()});
  const ChainRef drag = TurnMovedFan(fan);
  // The other side chains have done their work here. Left active, those that end in Again would
  // meddle with the player's later moves.
  const ChainRef success = Script({
      OnMoveTrapSuccess(fan),
      LetLevelGo(cell),
      SendEvent<UIEvent::ShowGamePanel>(),
      DeactivateChain(moveStart),
      DeactivateChain(operate),
      DeactivateChain(cancel),
      DeactivateChain(drag),
  });
  // The side chains are started before OpenTrapOperationView, since operate has to be listening
  // when the menu opens.
  Arm({
      OnFinishSelectTrap(),
      BanExtraCard(true),
      Blocked(WaitFrame(5)),
      SendTutorialStep(Point::Show_Op_Tip_MoveTrap),
      ExplainOperation(Taught::MoveTrap),
      BanExtraCard(false),
      FirstTime(Record::OP_MoveTrap),
      CheckPlacedMapTrap(kDeskFan, fan),
      IsPlaceFor(kDeskFan, cell),
      HoldLevelStill(),
      ShowDialogTip("Tutorial_Tip_MoveTrap_1", kSay, {Thing<Fan>()}),
      SendTutorialStep(Point::Op_Fan_Introduce),
      showFan(),
      SendTutorialStep(Point::Op_Fan_Select),
      ActiveChain(operate),
      ActiveChain(cancel),
      ActiveChain(moveStart),
      ActiveChain(success),
      ActiveChain(drag),
      OpenTrapOperationView(fan),
      SendEvent<UIEvent::HideGamePanel>(),
  });
}

void Tutorial_Operation::CreateUpgradeTrap() {
  const Node isKnown = Empty();
  // The ways with and without the card meet again at isKnown, so the level is resumed on both.
  Arm({
      OnGenerateFirstBuffEnemy(),
      WaitForTime(0.5f, Clock::Scaled),
      UntilHandIsFree(),
      UntilAlone(),
      PauseGame(),
      ShowDialogTip("Tutorial_Tip_L1_1", kDark, {Part(UIViewName::BuffInfosBar).Lifted()}),
      SendTutorialStep(Point::Show_Op_Tip_UpgradeTrap),
      When(IsUsedUpgrade(), isKnown),
      ExplainOperation(Taught::UpgradeTrap),
      isKnown,
      ResumeGame(),
      IsViewedTutorial(Record::OP_UpgradeTrap),
  });
}

void Tutorial_Operation::CreateAutoAttack() {
  // The record is set last and not tested first, so the caller decides whether the card is due.
  Arm({OnFinishSelectTrap(), Blocked(WaitFrame(5)), ExplainOperation(Taught::EnableAutoAttack),
       IsViewedTutorial(Record::OP_AutoAttack)});
}

}  // namespace game::TarnwickTutorial
