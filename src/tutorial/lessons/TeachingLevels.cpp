/*
 * Builds the scripts of two tutorial levels out of nodes that run in order. Each Create method
 * fills a Telling with the report points and camera figures in which its level differs, and hands
 * it to shared builders for the introduction, the first kill, the second round and the end. What
 * Arm is given is part of the level from the start, while a chain made by Script waits until an
 * ActiveChain step of another chain adds it. Jumps inside a chain go to Empty nodes that stand in
 * its list as labels.
 */
#include <ranges>

#include "config/CfgManager.h"
#include "config/TutorialTables.h"
#include "core/events/ui/GamingPanel.h"
#include "level/LevelManager.h"
#include "level/scenery/AnimationTerminal.h"
#include "levelmap/signs/BornPointController.h"
#include "traps/TrapBase.h"
#include "tutorial/lessons/Phrases.h"
#include "ui/ingame/GamingPanel.h"
#include "ui/ingame/results/GamingNewTrapPanel.h"

namespace game::TarnwickTutorial {

namespace {

// A beaten thief leaves a cloud, which would hide the trap that has beaten him.
constexpr float kSmokeTime = 0.9f;

// What the two levels do alike, but report and see differently.
struct Telling {
  // Both levels fill this struct by position, so a field that is added or moved here has to change
  // place in both lists too.
  Point landing, toFight, spawn, terminal, coin, kill, nextWave, secondWave, finish;
  // Offsets are added to the target's position along the world's axes, whichever way the target
  // faces. With {0, 10, -5} a target at {3, 0, 8} gives the camera {3, 10, 3}.
  Vec3 cameraEuler, bornOffset, terminalOffset, trapOffset;
};

// A replay begins at the cards.
Steps Introduction(const Telling& telling, int trapID) {
  // Only describes what to look for: FocusOn searches when its step begins, so the active point is
  // the one of that moment.
  const Hollow born = Thing<BornPointController>(
      "BornPoint", [](Component& point) { return point.As<BornPointController>()->GetActive(); });
  // The jump and the list must hold this same node. A second Empty() would be another node, and
  // the jump would have no place to land.
  const Node cards = Empty();
  // A replay passes over the shake, the first four tips and the points from landing to terminal,
  // but still reports coin.
  return {
      When(IsReplayed(), cards),
      Blocked({WaitForTime(2, Clock::Unscaled), ShakeCamera(1, 0.4f, 0.05f)}),
      ShowDialogTip("Tutorial_Tip_L0_0", kSay),
      SendTutorialStep(telling.landing),
      ShowDialogTip("Tutorial_Tip_L0_1", kSay),
      SendTutorialStep(telling.toFight),
      FocusOn(born, telling.bornOffset, telling.cameraEuler, 1),
      ShowDialogTip("Tutorial_Tip_L0_2", kDark, {born}),
      SendTutorialStep(telling.spawn),
      FocusOn(Thing<AnimationTerminal>(), telling.terminalOffset, telling.cameraEuler, 1),
      ShowDialogTip("Tutorial_Tip_L0_3", kDark, {Thing<AnimationTerminal>()}),
      SendTutorialStep(telling.terminal),
      RecoverCamera(),
      cards,
      OpenUI(UIViewName::GamingPanel, GamingPanel::Params{}, false),
      WaitFrame(1),
      SendEvent<UIEvent::HideTopBar>(),
      AddHoldTrap(trapID, true),
      BlockedWait(0.5f),
      ShowDialogTip("Tutorial_Tip_L0_4", kDark,
                    {Part(UIViewName::GamingPanel, "LeftBar/Coins"),
                     Part(UIViewName::TrapCard, "Background", CardOf(trapID))}),
      SendTutorialStep(telling.coin),
  };
}

// The spring board, once the first trap stands.
Steps GuideToLaterTrap(NodeParamter<Int2> cell, std::string tipKey, Point asked) {
  // The cell is checked before the level is held, so that nothing stands still for a trap that
  // can't go there. The asked point is sent before the wait for the trap, and so tells that the
  // player was asked, not that the trap was placed.
  return {
      IsPlaceFor(kSpringBoard, cell),
      HoldLevelStill(),
      AskForTrap(kSpringBoard, cell, std::move(tipKey)),
      SendTutorialStep(asked),
      AwaitTrap(kSpringBoard, cell, {}, {EndPointing(0.2f), AskForButton("Button-Confirm", ""), WaitFrame(2)},
                {}),
  };
}

// The talk about the kill runs while the game is paused. FocusOn counts unscaled time, so the
// camera step still ends; the wait for the smoke counts scaled time and therefore has to come
// before the pause.
void ArmSpeechAndKill(const Telling& telling, int kills) {
  Arm({ShowEnemyMessageBox(1, {1, 2}, Tutorial_ForLevel::round1Msg, 3), Empty()});
  Arm({
      OnKillEnemy(kills),
      WaitForTime(kSmokeTime, Clock::Scaled),
      UntilAlone(),
      CloseUI(UIViewName::TrapControl),
      PauseGame(),
      SendEvent<UIEvent::ShowTopBar>(),
      Blocked(FocusOn(Thing<TrapBase>(), telling.trapOffset, telling.cameraEuler, 1)),
      ShowDialogTip("Tutorial_Tip_L0_6", kDark,
                    {Thing<TrapBase>(), Part(UIViewName::GamingPanel, "LeftBar/Coins").Lifted()}),
      RecoverCamera(),
      SendTutorialStep(telling.kill),
      ResumeGame(),
  });
}

// The steps in wait come before the tip about calling the next wave, those in then after it. The
// latter run whether or not the tip was shown.
void ArmSecondRound(const Telling& telling, const Steps& wait, const Steps& then) {
  // Where the jump lands if the next wave is no longer awaited. Pause and resume both lie in the
  // stretch that is skipped, so they stay paired.
  const Node isCalled = Empty();
  // The wait is 1.0 s against 0.9 s in the kill chain. If a kill and the round's start fall
  // together, the kill chain has its turn to pause first, and UntilResumed then finds that pause.
  Arm({
      OnRoundStart(2),
      WaitForTime(kSmokeTime + 0.1f, Clock::Scaled),
      UntilResumed(),  // the wave's last thief may be the kill that is being talked about
      CloseUI(UIViewName::TrapControl),
      SendTutorialStep(telling.nextWave),
      wait,
      UntilAlone(),
      SendEvent<UIEvent::ShowTopBar>(),  // a thief who has got past the first trap leaves it hidden
      Unless(IsNextWaveAwaited(), isCalled),
      PauseGame(),
      ShowDialogTip("Tutorial_Tip_L0_10", kDark, {Part(UIViewName::NextWave, "Root/NextWaveBtn").Forced()}),
      SendTutorialStep(telling.secondWave),
      ResumeGame(),
      isCalled,
      then,
  });
}

// The level index for the pass panel is read while the chain is built, so this has to be called
// when the level to be taught is already the current one. Entering the next scene comes last,
// after the report and the new trap's panel.
void ArmEnd(const Telling& telling) {
  Arm({OnGameOver(GameOverState::Fail), ReplayGame()});
  Arm({
      OnGameOver(GameOverState::Win),
      OpenLevelPassPanel(LevelManager::Instance().CurrentLevelIndex()),
      SendTutorialStep(telling.finish),
      OpenUI(UIViewName::GamingNewTrapPanel, GamingNewTrapPanel::Param{.ID = kBoltDoor}, true),
      EnterScene(Tutorial_ForLevel::AfterTutorialEnterScene),
  });
}

// Hands it out, and leads to the first of the cells that is free.
ChainRef GuideToSpringBoard(std::vector<Int2> cells) {
  // Starts without a value. Copies of a NodeParamter share what is set, so the steps below see the
  // cell that SelectNodeParam picks.
  const NodeParamter<Int2> cell;
  // The trap and the 80 coins are given before a cell is sought, so the player keeps them even if
  // no cell is free. The Test then stops the guidance, which reads the cell without asking whether
  // there is one.
  return Script({
      JustPass(),
      UntilResumed(),
      Blocked({CloseUI(UIViewName::TrapControl), AddHoldTrap(kSpringBoard, true), AddGameCoin(80),
               WaitForTime(0.5f, Clock::Unscaled)}),
      SelectNodeParam(cell, std::move(cells)),
      Test([cell] { return cell.HasValue(); }),
      GuideToLaterTrap(cell, "Tutorial_Tip_NewTech_3", Point::Tech_PlaceSpringBoard),
  });
}

// When the spring board stands, and faces the water.
ChainRef RemarkOnFacing() {
  // The game resumes before the two seconds are counted, so the tip stays up over the running
  // level and then closes by itself.
  return Script({
      CheckTrapPlaceForward(kSpringBoard, TileType::Water, false),
      WaitFrame(4),
      ShowDialogTip("Tutorial_Tip_L0_102", {}, {Thing<TrapBase>()}),
      WaitFrame(2),
      ResumeGame(),
      WaitForTime(2, Clock::Unscaled),
      CloseDialogTip(),
  });
}

// Once the player can pay for it, and hasn't set one already.
ChainRef GuideToSecondTrap(Int2 place) {
  // Has its value from the start, so this chain needs neither a selection nor a test for one.
  const NodeParamter<Int2> cell(place);
  // Traps are counted after the three seconds, so one that is placed meanwhile counts too. With
  // one trap standing the guidance goes on; with two it is dropped.
  return Script({
      OnCoin(false, 150),
      WaitForTime(3, Clock::Scaled),
      Reverse(CheckCreatedTrapCount(2, kAnyTrap, true)),
      Blocked({CloseUI(UIViewName::TrapControl), WaitForTime(0.5f, Clock::Unscaled)}),
      GuideToLaterTrap(cell, "Tutorial_Tip_L0_201", Point::OldTech_PlaceSecondTrap),
  });
}

// Of the first level: its first cell, three to choose the next one from, seconds into the third wave, and
// kills.
std::vector<std::vector<int>> LevelParams() {
  // Entries 0 to 3 are cells, 4 the seconds, 5 the kills. The sizes also serve as the pattern that
  // the table's row is held against.
  const std::vector<std::vector<int>> usual = {{2, 1}, {4, 5}, {4, 4}, {4, 6}, {2}, {3}};
  const TutorialsLevelMap* row = CfgManager::GetTable<TutorialsLevelMapTable>().GetRecord(20002);
  // A missing row quietly gives the defaults; a malformed one gives them too, but is logged.
  if (!row) return usual;
  // A row with fewer than six entries fails, since the ranges then differ in length. Longer
  // entries and further ones pass: {4, 5, 9} will do for a cell, {4} won't.
  if (std::ranges::equal(row->Params | std::views::take(usual.size()), usual,
                         [](const auto& given, const auto& needed) { return given.size() >= needed.size(); }))
    return row->Params;
  Log::Error("The Params of row 20002 of TutorialsLevelMap need four cells and two numbers.");
  return usual;
}

// Needs two numbers at least, which LevelParams ensures for its first four entries.
Int2 CellOf(const std::vector<int>& param) { return {param[0], param[1]}; }

// Where a map has another use for the first trap's cell, the player begins without guidance.
Steps WhereItFits(int trapID, NodeParamter<Int2> cell, const Steps& guidance) {
  // If the cell can't take the trap, control jumps to taken and starts the game there. Otherwise
  // Goto(end) skips that start, so the guidance must start the game itself.
  const Node taken = Empty(), end = Empty();
  return {Unless(IsPlaceFor(trapID, cell), taken), guidance, Goto(end), taken, StartGame(), end};
}

}  // namespace

void Tutorial_ForLevel::Create_TeachLevel2() {
  using enum TutorialProfilerPoint;
  const Telling telling{Tech_Landing, Tech_ToFight,  Tech_Spawn,      Tech_Terminal,     Tech_Coin,
                        Tech_Kill,    Tech_NextWave, Tech_SecondWave, Finish_0_1_Result, {60, 0, 0},
                        {0, 10, -5},  {0, 10, -7},   {0, 7, -4}};
  // Read once, while the chains are built; a later change of the table doesn't reach them.
  const auto params = LevelParams();
  const NodeParamter<Int2> first(CellOf(params[0]));
  const Steps confirm = {
      EndPointing(), AskForButton("Button-Confirm", ""), WaitFrame(4),
      ShowDialogTip("Tutorial_Tip_L0_102", {}, {Thing<TrapBase>()}),  // only if the trap doesn't stand by now
  };

  // The operations are hidden before the introduction hands out the first trap.
  Arm({
      OnEnterScene(),
      HideTrapOperation(OperatorMaskEnum::upgrade),
      HideTrapOperation(OperatorMaskEnum::sell),
      HideTrapOperation(OperatorMaskEnum::move),
      HideTrapOperation(OperatorMaskEnum::autoAttack),
      Introduction(telling, kPins),
      WhereItFits(
          kPins, first,
          {HoldLevelStill(), AskForTrap(kPins, first, "Tutorial_Tip_NewTech_1"), SendTutorialStep(Tech_Place),
           AwaitTrap(kPins, first, {}, confirm, {SendEvent<UIEvent::HideTopBar>(), StartGame()})}),
  });
  // With the default params this is the third kill.
  ArmSpeechAndKill(telling, params[5][0]);

  // Tried in this order: if {4, 5} is taken and {4, 4} is free, the guidance leads to {4, 4}.
  const ChainRef thirdTrap = GuideToSpringBoard({CellOf(params[1]), CellOf(params[2]), CellOf(params[3])});
  // Whichever comes first brings the spring board.
  const ChainRef thirdWave = TutorialNodeCreator::AddEvent(OnNextWaveStart(3));
  // Each of the two chains removes the other, so each needs a reference to the other. That is why
  // thirdWave is first made with its event alone and gets its steps afterwards.
  const ChainRef checkZone =
      Script({OnEnemyEnterCheckZone(), DeactivateChain(thirdWave), ActiveChain(thirdTrap)});
  // The rival goes before the delay, not after it. An enemy that enters the zone during those
  // seconds would otherwise hand out the spring board a second time.
  TutorialNodeCreator::AddNode(
      thirdWave,
      {DeactivateChain(checkZone), BlockedPlay(static_cast<float>(params[4][0])), ActiveChain(thirdTrap)});
  // Neither chain is added before the second round's talk is over.
  ArmSecondRound(telling, BlockedWait(1.5f), {ActiveChain(checkZone), ActiveChain(thirdWave)});
  Arm({OnNextWaveStart(3), SendTutorialStep(Tech_ThirdWave)});
  Arm({OnNextWaveStart(4), SendTutorialStep(Tech_FourthWave)});
  ArmEnd(telling);
}

void Tutorial_ForLevel::Create_TeachLevel() {
  using enum TutorialProfilerPoint;
  const Telling telling{
      OldTech_Landing, OldTech_ToFight,  OldTech_Spawn,      OldTech_Terminal,     OldTech_Coin,
      OldTech_Kill,    OldTech_NextWave, OldTech_SecondWave, OldFinish_0_1_Result, {60, 90, 0},
      {-5, 10, 0},     {-5, 10, 2},      {-4, 7, 0}};
  // Fixed here, whereas the other level takes its first cell from the table.
  const NodeParamter<Int2> first(Int2{4, 2});

  // While no trap stands, each spring board taken in hand is turned to {0, 0, -1}, which leaves
  // the player a turn to make. Again() sets the chain up for the next one.
  const ChainRef turnBack =
      Script({OnCreateTrap(kSpringBoard), Reverse(CheckCreatedTrapCount(1, kAnyTrap, true)),
              RotateCreatingTrap({0, 0, -1}), Again()});
  // The turn is asked for before the confirmation, as turnBack has set the board facing another
  // way.
  const Steps turnAndConfirm = {
      EndPointing(),
      AskForButton("Button-RotateRight", "Tutorial_Tip_L0_-102"),
      AskForButton("Button-Confirm", ""),
      WaitFrame(2),
  };
  // turnBack is added just before the wait for the trap and removed before the game starts, when
  // another chain begins to set the direction of new boards.
  Arm({
      OnEnterScene(),
      HideTrapOperation(OperatorMaskEnum::upgrade),
      HideTrapOperation(OperatorMaskEnum::sell),
      HideTrapOperation(OperatorMaskEnum::move),
      Introduction(telling, kSpringBoard),
      WhereItFits(kSpringBoard, first,
                  {HoldLevelStill(), AskForTrap(kSpringBoard, first, "Tutorial_Tip_L0_101"),
                   SendTutorialStep(OldTech_Place), ActiveChain(turnBack),
                   AwaitTrap(kSpringBoard, first, {}, turnAndConfirm,
                             {SendEvent<UIEvent::HideTopBar>(), DeactivateChain(turnBack), StartGame()})}),
      ActiveChain(RemarkOnFacing()),
  });
  // From the start of the game on, new spring boards come to hand facing {-1, 0, 0}.
  Arm({OnStartGame(),
       ActiveChain(Script({OnCreateTrap(kSpringBoard), RotateCreatingTrap({-1, 0, 0}), Again()}))});
  ArmSpeechAndKill(telling, 2);

  // The coins are watched for only once the second round's talk is over.
  ArmSecondRound(telling, BlockedPlay(1.5f), ActiveChain(GuideToSecondTrap({6, 2})));
  Arm({OnNextWaveStart(3), SendTutorialStep(OldTech_ThirdWave)});
  ArmEnd(telling);
}

}  // namespace game::TarnwickTutorial
