// What a play script does in levels. It may begin with these: they wait until the player is logged in.
//
//   seed 8                another run of the same script: every level begins with it, or else with 7
//   give item 1002 500    also: give trap 20; give card 3, in a level; give coins 100, of the level;
//                         give passed 107: the story up to there is won, with its traps and lessons
//   set coins 0           of the level
//   choose 1 3 20         before `level`: the traps to take. Props: bring 2002
//   level 104 Easy        enters it without lessons, and goes on when traps can be placed; 30001 is the
//                         challenge. Until it ends, whatever waits for the player is answered: the start
//                         button once the script stops building
//   answer off            leaves that to the script, until: answer on
//   place 1 4 5 [TURNS]   trap, row, column; without quarter turns it turns until it fits
//   upgrade 4 5           this one and `place` wait for their coins, for two minutes at the most
//   sell 4 5
//   wait-for round 3 120  also: wait-for coins 100 60, wait-for level 1302 300, wait-for won 600,
//                         wait-for lost 600. The last number is the longest wait. After a second chance,
//                         wait-for level 104 20 lets the level come back
//   report                logs "report: level 104 round 3 candy 6 coins 80 score 450 enemies 7 traps 5";
//                         the wait for a level's end does so too
//   expect traps 5        any of the report's numbers
//
// What the game refuses ends the script, with the reason.
#include "challenge/DareManager.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/TrapEvent.h"
#include "engine/script/PlayScript.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "level/TrapActions.h"
#include "level/cards/CardManager.h"
#include "levelmap/TerrainManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "startup/scripts/ScriptedPlayer.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/ingame/placing/TrapControlView.h"
#include "ui/ingame/placing/TrapOperationView.h"

namespace game {

namespace {

LevelLogic& RunningLevel() {
  if (!LevelManager::Instance().Logic) throw ScriptError("no level is running");
  return *LevelManager::Instance().Logic;
}

std::vector<std::pair<std::string, int>> LevelFigures() {
  const LevelLogic& level = RunningLevel();
  return {{"level", level.CurrentLevelID()},
          {"round", level.CurrentRound},
          {"candy", level.CurrentHealth},
          {"coins", level.Coins()},
          {"score", level.Score},
          {"enemies", level.EnemyTotalCount},
          {"traps", static_cast<int>(TrapManager::Instance().GetInGameTraps().size())}};
}

std::string LevelReport() {
  std::string text = "report:";
  for (const auto& [name, value] : LevelFigures()) text += Format(" {0} {1}", name, value);
  return text;
}

Task<> WaitUntil(std::function<bool()> condition, float longest, std::string what) {
  return PlayScript::WaitUntil(std::move(condition), longest, [what] {
    return Format("waited in vain for {0}. {1}", what, LevelManager::Instance().Logic ? LevelReport() : "");
  });
}

Task<> WaitForPlayer() {
  const auto isThere = [] {
    return GameDataTool::HasData() && !UIManager::FindSeen(UIViewName::Loading) &&
           !LevelManager::Instance().IsSceneChanging();
  };
  return WaitUntil(isThere, 60, "the login");
}

// Before a level

void SkipLessons() {
  constexpr Int2 kLessons[] = {{0, 2},     {10, 15},   {30, 32},   {50, 52},
                               {100, 108}, {151, 152}, {201, 201}, {251, 251}};
  for (const auto [first, last] : kLessons)
    for (int lesson = first; lesson <= last; ++lesson)
      GameDataTool::ViewTutorial(static_cast<TutorialRecord>(lesson));
  GameDataTool::SetFirstEnterGame();
}

void GiveTrap(int id) {
  if (GameDataTool::IsHoldTrap(id)) return;
  GameDataTool::AddNewTrap(id);
  GameDataTool::ViewNewTrapTips(id);
}

void PassStoryUpTo(int lastID) {
  const int count = LevelManager::LevelIDToMasterIndex(lastID);
  if (count < 1) throw ScriptError(Format("{0} is no level of the story", lastID));
  for (int index = 1; index <= count; ++index) {
    const int id = LevelManager::GetMainLevelTrueIdByIndex(index);
    const LevelInfo& level = *CfgManager::GetTable<LevelInfoTable>().GetRecord(id);
    GameDataTool::UnlockLevel(id);
    GameDataTool::SetLevelScore(id, LevelMode::Easy, level.C, LevelRules::kAllCandies, false);
    GameDataTool::ViewLevelEndTimeline(id);
    for (const int trap : LevelRules::OfMode(level.NewTraps, LevelMode::Easy)) GiveTrap(trap);
  }
  constexpr int kDeskFan = 22, kLevelsBeforeItIsBought = 2;  // in a lesson
  if (count > kLevelsBeforeItIsBought) GiveTrap(kDeskFan);
  SkipLessons();
}

Task<> SeedCommand(ScriptArguments arguments) {
  co_await WaitForPlayer();  // the login seeds from the clock
  ScriptedPlayer::Instance().Seed = arguments.WholeNumber(0);
  Random::Seed(static_cast<uint64_t>(arguments.WholeNumber(0)));
}

Task<> GiveCommand(ScriptArguments arguments) {
  co_await WaitForPlayer();
  const std::string what = arguments.Text(0);
  const int number = arguments.WholeNumber(1);
  if (what == "item")
    GameDataTool::ModifyROIItemCount(number, arguments.WholeNumber(2), PropComeFromType::Null,
                                     PropCostForType::Null);
  else if (what == "trap")
    GiveTrap(number);
  else if (what == "passed")
    PassStoryUpTo(number);
  else if (what == "coins")
    RunningLevel().IncreaseCoin(number);
  else if (what == "card" && LevelManager::Instance().IsInGame)
    CardManager::Instance().GetNewCard(number);
  else
    throw ScriptError("can't give '" + what + "' here");
}

Task<> SetCoinsCommand(ScriptArguments arguments) {
  RunningLevel().IncreaseCoin(arguments.WholeNumber(0) - RunningLevel().Coins());
  co_return;
}

Task<> ChooseCommand(ScriptArguments arguments) {
  co_await WaitForPlayer();
  std::vector<int> traps;
  for (size_t i = 0; i < arguments.Count(); ++i) {
    traps.push_back(arguments.WholeNumber(i));
    if (!GameDataTool::IsHoldTrap(traps.back()))
      throw ScriptError(Format("the player hasn't got trap {0}", traps.back()));
  }
  ScriptedPlayer::Instance().Traps = traps;
}

Task<> BringCommand(ScriptArguments arguments) {
  co_await WaitForPlayer();
  const int prop = arguments.WholeNumber(0);
  if (GameDataTool::GetROIItemCount(prop) < 1)
    throw ScriptError(Format("the player hasn't got prop {0}", prop));
  LevelManager::Instance().AddSelectedProp(prop);
}

Task<> AnswerCommand(ScriptArguments arguments) {
  if (arguments.Text(0) != "on" && arguments.Text(0) != "off") throw ScriptError("answer is 'on' or 'off'");
  ScriptedPlayer::Instance().IsAllowed = arguments.Text(0) == "on";
  ScriptedPlayer::Instance().IsPlaying = true;
  co_return;
}

bool IsReadyToBuild(int stageID) {
  const LevelManager& level = LevelManager::Instance();
  if (level.IsSceneChanging() || level.CurrentLevelIndex() % 1000 != stageID % 1000) return false;
  if (level.CurrentLevelIndex() < stageID) return false;
  return !ScriptedPlayer::Instance().IsAllowed ||
         (UIManager::FindSeen(UIViewName::GamingPanel) && !UIManager::FindSeen(UIViewName::Mask) &&
          !UIManager::FindSeen(UIViewName::PauseMenu));
}

Task<> LevelCommand(ScriptArguments arguments) {
  co_await WaitForPlayer();
  const int id = arguments.WholeNumber(0);
  const LevelMode mode = arguments.Count() > 1 ? arguments.Named<LevelMode>(1) : LevelMode::Easy;
  const bool isChallenge = id == DareManager::kLevel;
  if (isChallenge ? !co_await DareManager::Instance().DownloadDareInfoAsync()
                  : !LevelManager::HasGeneratorInfo(id, mode))
    throw ScriptError(Format("there is no level {0} in {1}", id, mode));
  SkipLessons();
  if (!isChallenge) {
    GameDataTool::UnlockLevel(id);
    GameDataTool::UnlockMode(id, mode);
  }
  LevelManager::Instance().CurrentLevelMode = mode;
  ScriptedPlayer& player = ScriptedPlayer::Instance();
  player.IsPlaying = true;
  Random::Seed(static_cast<uint64_t>(player.Seed));
  Log::Info("Entering level {0}.", id);  // CI allows a solution no error from here on
  if (isChallenge)
    SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
  else
    SceneManager::Instance().TryEnterLevelScene(id - 1);
  co_await NextFrame();
  co_await WaitUntil([id] { return IsReadyToBuild(id); }, 120, "the level to begin");
}

// Building

void Demand(TrapRefusal refusal, const char* what, int trapID) {
  if (refusal != TrapRefusal::None)
    throw ScriptError(
        Format("can't {0} trap {1}: {2}, with {3} coins", what, trapID, refusal, RunningLevel().Coins()));
}

Task<> Settle() {
  ScriptedPlayer::Instance().NoteAction();
  co_await NextFrame();
  co_await NextFrame();
}

// A level that ends before that ends the script.
Task<> WaitInLevel(std::function<bool()> condition, float longest, std::string what) {
  const auto isDone = [condition] {
    return condition() || (RunningLevel().IsOver && !RunningLevel().IsGaming);
  };
  co_await WaitUntil(isDone, longest, what);
  if (!condition()) throw ScriptError(Format("the level has ended before {0}. {1}", what, LevelReport()));
}

Task<> WaitUntilPayable(std::function<TrapRefusal()> check) {
  const auto isPayable = [check] {
    const TrapRefusal refusal = check();
    const LevelLogic& level = RunningLevel();
    if (level.IsOver) return level.IsGaming && refusal == TrapRefusal::None;  // the end is still being shown
    return refusal != TrapRefusal::TooFewCoins && refusal != TrapRefusal::CoolingDown;
  };
  return WaitInLevel(isPayable, 120, "the coins for a trap");
}

Task<> PlaceCommand(ScriptArguments arguments) {
  const int id = arguments.WholeNumber(0);
  const auto* chosen = GlobalInfos::Get(LevelLogicAttribute::HoldTrapIDs);
  if (!chosen) throw ScriptError("no level is running");
  if (std::ranges::count(*chosen, id) == 0)
    throw ScriptError(Format("trap {0} hasn't been chosen for this level", id));
  co_await WaitUntilPayable([id] { return TrapActions::CheckTake(id); });
  // No trap can be taken in hand while the camera is with a new thief.
  const auto isCardGone = [] { return !LevelManager::Instance().IsWorkingPauseFlag("NewEnemyShow"); };
  co_await WaitUntil(isCardGone, 5, "a new thief's card to close");
  const Tile* tile = TerrainManager::Instance().GetTile({arguments.WholeNumber(1), arguments.WholeNumber(2)});
  Demand(TrapActions::CheckTake(id), "take", id);
  if (!tile) throw ScriptError("the map has no such cell");
  EventManager_::Instance().DispatchEvent(TrapEvent::CreateTrap{.ID = id});
  auto* hand = dynamic_cast<TrapControlView*>(UIManager::FindSeen(UIViewName::TrapControl));
  if (!hand) throw ScriptError(Format("trap {0} can't be made", id));

  TrapBase& trap = *hand->UIParameters().OperatingTrap;
  trap.GetTransform().SetPosition(tile->CraftPos());
  // It may hang on a moving wall that was in the middle of the view.
  trap.GetTransform().SetRotation(Quat::Euler(0, 90 * arguments.Number(3, 0), 0));
  if (arguments.Count() < 4) TrapActions::TurnUntilItFits(trap);
  if (const PlaceValidType validity = trap.CheckValid(); validity != PlaceValidType::Success)
    throw ScriptError(Format("trap {0} can't stand there: {1}", id, validity));
  hand->Confirm();
  if (!hand->IsClosed()) throw ScriptError(Format("trap {0} was refused", id));
  co_await Settle();
}

TrapBase* TrapOn(Int2 cell) {
  const auto& traps = TrapManager::Instance().GetInGameTraps();
  const auto found = std::ranges::find(traps, cell, [](const Ref<TrapBase>& trap) {
    return TerrainManager::Instance().Position2GridIndex(trap->GetTransform().Position());
  });
  return found == traps.end() ? nullptr : found->Get();
}

// By a button of the menu that a tap on the trap opens. Both of those that scripts use take the trap away.
Task<> OperateTrap(Int2 cell, std::string button, std::function<TrapRefusal(const TrapBase&)> check) {
  if (!GlobalInfos::Get(LevelLogicAttribute::TrapControlEnable))
    throw ScriptError("no trap can be handled now");
  const Ref<TrapBase> trap = TrapOn(cell);
  if (!trap) throw ScriptError("no trap stands there");
  Demand(check(*trap), "operate", trap->ID());
  OpenedView menu;
  // The card of a new thief closes it.
  for (int tries = 0; tries < 5 && trap && !menu.IsOpen(); ++tries) {
    menu = UIManager::OpenView<TrapOperationView>({{trap}});
    co_await Settle();
  }
  Button* choice = menu.IsOpen() ? menu->Get<Button>(button) : nullptr;
  if (choice && choice->Owner().IsActive()) choice->Click();
  if (trap && !trap->IsDestroy() && !trap->IsToUpgrade)
    throw ScriptError(Format("trap {0} refuses {1}", trap->ID(), button));
  co_await Settle();
}

Task<> UpgradeCommand(ScriptArguments arguments) {
  const Int2 cell{arguments.WholeNumber(0), arguments.WholeNumber(1)};
  co_await WaitUntilPayable([cell] {
    const TrapBase* trap = TrapOn(cell);
    return trap ? TrapActions::CheckUpgrade(*trap) : TrapRefusal::NotNow;
  });
  co_await OperateTrap(cell, "Button-Upgrade",
                       [](const TrapBase& trap) { return TrapActions::CheckUpgrade(trap); });
}

Task<> SellCommand(ScriptArguments arguments) {
  return OperateTrap({arguments.WholeNumber(0), arguments.WholeNumber(1)}, "Button-Sell",
                     &TrapActions::CheckSell);
}

// Watching

Task<> WaitForRoundCommand(ScriptArguments arguments) {
  const int round = arguments.WholeNumber(0);
  return WaitInLevel([round] { return RunningLevel().CurrentRound >= round; }, arguments.Number(1),
                     "that round");
}

Task<> WaitForCoinsCommand(ScriptArguments arguments) {
  const int coins = arguments.WholeNumber(0);
  return WaitInLevel([coins] { return RunningLevel().Coins() >= coins; }, arguments.Number(1), "those coins");
}

Task<> WaitForLevelCommand(ScriptArguments arguments) {
  const int id = arguments.WholeNumber(0);
  return WaitUntil([id] { return IsReadyToBuild(id); }, arguments.Number(1), "that level");
}

template <bool kIsWin>
Task<> WaitForEndCommand(ScriptArguments arguments) {
  const auto hasEnded = [] { return ScriptedPlayer::Instance().Outcome.has_value(); };
  co_await WaitUntil(hasEnded, arguments.Number(0), "the level's end");
  if (*std::exchange(ScriptedPlayer::Instance().Outcome, std::nullopt) != kIsWin)
    throw ScriptError(Format("the level is {0}. {1}", kIsWin ? "lost" : "won", LevelReport()));
  Log::Write(LogLevel::Info, LevelReport());
}

Task<> ReportCommand(ScriptArguments) {
  Log::Write(LogLevel::Info, LevelReport());
  co_return;
}

Task<> ExpectCommand(ScriptArguments arguments) {
  if (std::ranges::count(LevelFigures(), std::pair(arguments.Text(0), arguments.WholeNumber(1))) == 0)
    throw ScriptError("it isn't so. " + LevelReport());
  co_return;
}

AT_START(PlayScript::AddCommand("seed", SeedCommand));
AT_START(PlayScript::AddCommand("give", GiveCommand));
AT_START(PlayScript::AddCommand("set coins", SetCoinsCommand) &&
         PlayScript::AddCommand("choose", ChooseCommand));
AT_START(PlayScript::AddCommand("bring", BringCommand));
AT_START(PlayScript::AddCommand("answer", AnswerCommand));
AT_START(PlayScript::AddCommand("level", LevelCommand));
AT_START(PlayScript::AddCommand("place", PlaceCommand));
AT_START(PlayScript::AddCommand("upgrade", UpgradeCommand));
AT_START(PlayScript::AddCommand("sell", SellCommand));
AT_START(PlayScript::AddCommand("wait-for round", WaitForRoundCommand));
AT_START(PlayScript::AddCommand("wait-for coins", WaitForCoinsCommand));
AT_START(PlayScript::AddCommand("wait-for level", WaitForLevelCommand));
AT_START(PlayScript::AddCommand("wait-for won", WaitForEndCommand<true>));
AT_START(PlayScript::AddCommand("wait-for lost", WaitForEndCommand<false>));
AT_START(PlayScript::AddCommand("report", ReportCommand));
AT_START(PlayScript::AddCommand("expect", ExpectCommand));

}  // namespace

}  // namespace game
