// The clumsy player of `monkey`, kept inside a level:
//
//   monkey in 104 Easy 120 7     for 120 seconds in there; the same number makes the same monkey
//
// Between its random clicks it places, upgrades, moves and sells any trap, carries allies about, uses cards
// and props, pauses, restarts, revives, leaves and comes back. In the end all thieves fall, and the next
// round has to come; then it sells all traps. A level that doesn't end fails the script.
#include <random>

#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/roles/IDragable.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/script/PlayScript.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/TerrainManager.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"

namespace game {

namespace {

// Most of what a monkey tries is refused, which ends those lines only.
Task<> TryLines(std::string lines) {
  try {
    const Task<> attempt = PlayScript::Play(std::move(lines), "monkey");
    co_await attempt;
  } catch (const ScriptError& refusal) {
    Log::Info("{0}", refusal.what());
  }
}

std::string CellOf(const Component& thing) {
  const Int2 cell = TerrainManager::Instance().Position2GridIndex(thing.GetTransform().Position());
  return Format("{0} {1}", cell.x, cell.y);
}

class LevelMonkey {
 public:
  explicit LevelMonkey(const ScriptArguments& arguments)
      : m_levelID(arguments.WholeNumber(0)),
        m_mode(arguments.Named<LevelMode>(1)),
        m_chance(static_cast<uint32_t>(arguments.Number(3))),
        m_diligence(Below(6)) {}

  bool IsInside() const {
    const LevelManager& level = LevelManager::Instance();
    return level.Logic && level.CurrentLevelIndex() % 1000 == m_levelID % 1000;
  }

  std::string NextLines() {
    // The globe counts as loading until its popups have been seen.
    if (LevelManager::Instance().IsSceneChanging()) return Clicks();
    if (!IsInside()) return Enter();
    if (UIManager::FindSeen(UIViewName::CandyLostPanel) && Below(3) > 0)
      return "wait 1\nclick CandyLostPanel/Root/Coin";
    if (LevelManager::Instance().Logic->IsOver) return Clicks();
    if (Below(m_diligence) > 0) return Place();
    const int choice = Below(100);
    if (choice < 20) return Clicks();
    if (choice < 50) return Place();
    if (choice < 62) return "give coins 200\nupgrade " + AnyTrapsCell();
    if (choice < 66) return "sell " + AnyTrapsCell();
    if (choice < 70) return Move();
    if (choice < 72) return Format("give card {0}", 1 + Below(9));
    if (choice < 74) return "key Space\n" + Clicks() + "\nkey Space";
    if (choice < 75) return Below(2) == 0 ? Quit("Restart") : Quit("BackToSelect");
    if (choice < 83) return Carry();
    return GetOn() + Format("\nwait {0}", 1 + Below(5));
  }

  // What a player presses when the level stands still.
  static std::string GetOn() {
    const LevelManager& level = LevelManager::Instance();
    if (!level.IsPause) return "answer on";
    return level.IsWorkingPauseFlag("Gaming") ? "answer on\nkey Escape\nwait 0.5\nkey Space"
                                              : "answer on\nkey Escape";
  }

 private:
  int Below(size_t end) { return static_cast<int>(m_chance() % std::max<size_t>(end, 1)); }

  // With a soldier, traps that the story may not have given yet, and enough of all that a level can cost. Who
  // has lost there before also finds an egg.
  std::string Enter() {
    constexpr int kKinds = 40, kTaken = 8, kFirstSoldier = 36, kFirstProp = 2001, kLastProp = 2006;
    for (int i = 0; i < GlobalSetting::Get().HelperModeCondition; ++i)
      GameDataTool::AddLevelPlayedTimes(m_levelID, m_mode, false);
    std::vector<int> traps{kFirstSoldier + Below(2)};
    for (int trap = Below(kKinds); std::ssize(traps) < kTaken; trap = (trap + 7) % kKinds)
      if (trap + 1 != traps.front()) traps.push_back(trap + 1);
    std::string lines, choice = "choose";
    for (const int trap : traps) {
      lines += Format("give trap {0}\n", trap);
      choice += Format(" {0}", trap);
    }
    for (int prop = kFirstProp; prop <= kLastProp; ++prop) lines += Format("set item {0} 9\n", prop);
    const ROIGlobalConfig& items = ROIGlobalConfig::Get();
    return lines + Format("set item {0} 5000\nset item {1} 99\n{2}\nlevel {3} {4}", items.CoinItemID,
                          items.EnergyItemID, choice, m_levelID, m_mode);
  }

  std::string Clicks() { return Format("answer off\nmonkey {0} {1}", 1 + Below(3), Below(100000)); }

  std::string AnyCell() {
    const Int2 size = TerrainManager::Instance().Tiles.Size();
    const int row = Below(size.x);
    return Format("{0} {1}", row, Below(size.y));
  }

  std::string AnyTrapsCell() {
    const auto& traps = TrapManager::Instance().GetInGameTraps();
    return traps.empty() ? AnyCell() : CellOf(*traps[Below(traps.size())]);
  }

  std::string Place() {
    const auto* held = GlobalInfos::Get(LevelLogicAttribute::HoldTrapIDs);
    if (!held || held->empty()) return GetOn();
    const int trap = (*held)[Below(held->size())];
    return Format("answer on\ngive coins 100\nplace {0} {1}", trap, AnyCell());
  }

  std::string Move() {
    const std::string from = AnyTrapsCell();
    return Format(
        "tap-cell {0}\nwait 0.3\nclick TrapOperationView/Button-Move\nwait 0.3\ntap-cell {1}\n"
        "click TrapControl/Button-Confirm",
        from, AnyCell());
  }

  std::string Carry() {
    std::vector<IDragable*> allies = FindComponents<IDragable>();
    std::erase_if(allies, [](IDragable* ally) { return !ally->IsDragable(); });
    if (allies.empty()) return Place();
    const std::string from = CellOf(dynamic_cast<const Component&>(*allies[Below(allies.size())]));
    return Format("answer on\ndrag-cell {0} {1}", from, AnyCell());
  }

  static std::string Quit(std::string_view entry) {
    return Format(
        "answer off\nkey Escape\nwait 0.5\nclick PauseMenu/Root/Container/{0}\nwait 0.5\n"
        "click RestartPanel/bg/Cancel\nwait 0.5\nclick ReSelectPropPanel/bg/ReStartBtn",
        entry);
  }

  int m_levelID;
  LevelMode m_mode;
  std::mt19937 m_chance;
  int m_diligence;  // a lazy monkey loses, a busy one sees the late waves
};

std::string WhoIsLeft() {
  std::string text = LevelManager::Instance().IsPause ? " it is paused" : "";
  for (const EnemyController* unit : FindComponents<EnemyController>())
    text += Format(" {0} at {1};", unit->Owner().Name(), CellOf(*unit));
  return text;
}

// Those who are still to come fall as they come.
Task<> FellAllThieves(const LevelMonkey& monkey) {
  constexpr float kLongestRound = 120;
  const LevelManager& level = LevelManager::Instance();
  if (!monkey.IsInside() || level.Logic->IsOver) co_return;
  const int round = level.Logic->CurrentRound;
  const float end = Time::UnscaledNow() + kLongestRound;
  while (monkey.IsInside() && !level.Logic->IsOver && level.Logic->CurrentRound == round) {
    if (Time::UnscaledNow() > end) throw ScriptError("the next round doesn't come:" + WhoIsLeft());
    for (const Ref<EnemyController>& unit : std::vector(EnemyGenerator::Instance().EnemyList()))
      if (unit && unit->IsEnemyCamp()) unit->Kill(true);
    co_await TryLines(LevelMonkey::GetOn() + "\nwait 1");
  }
}

// Thieves may sit in a cage or stand before a cushion wall for as long as it is there.
Task<> LetLevelEnd(const LevelMonkey& monkey) {
  constexpr float kLongestLevel = 900;
  const LevelManager& level = LevelManager::Instance();
  const float end = Time::UnscaledNow() + kLongestLevel;
  while (monkey.IsInside() && !level.Logic->IsOver) {
    if (Time::UnscaledNow() > end) throw ScriptError("the level can't end:" + WhoIsLeft());
    UIManager::CloseView(UIManager::FindSeen(UIViewName::TrapControl));
    std::vector<std::string> sales;
    for (const Ref<TrapBase>& trap : TrapManager::Instance().GetInGameTraps())
      sales.push_back("sell " + CellOf(*trap));
    for (const std::string& sale : sales) co_await TryLines(sale);
    UIManager::CloseView(UIManager::FindSeen(UIViewName::TrapOperationView));  // of one that isn't for sale
    co_await TryLines(LevelMonkey::GetOn() + "\nwait 5");
  }
}

Task<> LevelMonkeyCommand(ScriptArguments arguments) {
  LevelMonkey monkey(arguments);
  for (float timeLeft = arguments.Number(2), timeOutside = 0; timeLeft > 0;) {
    constexpr float kLongestAbsence = 300;
    const float start = Time::UnscaledNow();
    const bool wasInside = monkey.IsInside();
    const std::string lines = monkey.NextLines();
    Log::Info("monkey: {0}", lines);
    co_await TryLines(lines);
    // A trap that was refused is still in hand.
    UIManager::CloseView(UIManager::FindSeen(UIViewName::TrapControl));
    co_await NextFrame();
    const float spent = Time::UnscaledNow() - start;
    timeLeft -= wasInside ? spent : 0;
    timeOutside = wasInside ? 0 : timeOutside + spent;
    if (timeOutside > kLongestAbsence) throw ScriptError("the monkey doesn't get into the level");
  }
  co_await FellAllThieves(monkey);
  co_await LetLevelEnd(monkey);
  co_await TryLines("report");
}

AT_START(PlayScript::AddCommand("monkey in", LevelMonkeyCommand));

}  // namespace

}  // namespace game
