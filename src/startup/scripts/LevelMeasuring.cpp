// Measures how a level is balanced, by players who build with sense but don't know its waves:
//
//   give passed 304
//   measure 305 Easy Entrance     also: Candy, Mixture. They take traps that the story has given
//   measure 30001 Easy Entrance   the challenge
//
// logs one line: the outcome, the candies lost to each wave, the share of all coins that was never spent, and
// each trap's share of the damage, by its kind:
//
//   measured: 305 Easy Entrance lost, candies 0 0 1 5, unspent 12 %, damage 1: 40 % 20: 60 %
//
// 0 are soldiers, scenery and the like. Who drowns or falls is due to the trap that has hit him last.
#include <cmath>

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/Subscriptions.h"
#include "enemies/EnemyController.h"
#include "enemies/TrapTestDatabase.h"
#include "engine/picture/LineRenderer.h"
#include "engine/script/PlayScript.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/TrapActions.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/signs/LineDrawer.h"
#include "savedata/GameDataTool.h"
#include "startup/scripts/ScriptedPlayer.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"

namespace game {

namespace {

enum class Habit {
  Entrance,  // the cheapest damage, from where thieves come out; upgrades late
  Candy,     // the dearest traps, around the candy; upgrades early
  Mixture    // all kinds by turns, spread over the way
};
ENUM_NAMES(Habit, Entrance, Candy, Mixture)

const LevelLogic& Level() { return *LevelManager::Instance().Logic; }

const TrapinfoConfigBase& ConfigOf(int trapID) {
  const auto config = TrapInfoConfigManager::Instance().GetConfig(trapID);
  if (!config) throw ScriptError(Format("there is no trap {0}", trapID));
  return *config;
}

bool Is(const TrapinfoConfigBase& trap, TrapType type) { return EnumExt::Contains(trap.BaseInfo.Type, type); }

// What becomes of a level.
class LevelAccount {
 public:
  LevelAccount() { m_hits.OnHit.Add({this, &LevelAccount::CountHit}); }

  // Once the level is there: the one before takes such listeners along.
  void Begin() { m_subscriptions.Add(EnemyEvent::EnemyDeath, {this, &LevelAccount::CountEnd}); }

  // In each frame.
  void Watch() {
    if (Level().IsOver) return;  // the traps are sold
    m_candies.try_emplace({Level().IsInChildLevel(), std::max(Level().CurrentRound, 1)});
    m_health = std::max(m_health, Level().CurrentHealth);
    m_spent += std::max(m_coins - Level().Coins(), 0);
    m_coins = Level().Coins();
  }

  float DamageBy(const TrapBase& trap) const {
    const auto record = m_damageByTrap.find(trap.InstanceId());
    return record == m_damageByTrap.end() ? 0 : record->second;
  }

  std::string Text() const {
    std::string text = "candies";
    for (const auto& [wave, candies] : m_candies) text += Format(" {0}", candies);
    text += Format(", unspent {0} %, damage", Percent(m_coins, m_coins + m_spent));
    float total = 0;
    for (const auto& [kind, damage] : m_damage) total += damage;
    for (const auto& [kind, damage] : m_damage)
      if (damage > 0) text += Format(" {0}: {1} %", kind, Percent(damage, total));
    return text;
  }

 private:
  struct Victim {
    int lastKind = 0;
    float lost = 0;
  };

  static int Percent(auto part, auto whole) {
    return whole > 0 ? RoundToInt(100 * static_cast<float>(part) / static_cast<float>(whole)) : 0;
  }

  void CountHit(const EnemyController& victim, const TrapBase* trap, float damage) {
    if (!victim.IsEnemyCamp() || victim.CurrHP() <= 0) return;
    const int kind = trap ? trap->BaseID() : 0;
    Victim& record = m_victims[victim.InstanceId()];
    damage = std::min(damage, victim.CurrHP());
    record.lost += damage;
    m_damage[kind] += damage;
    if (!trap) return;
    record.lastKind = kind;
    m_damageByTrap[trap->InstanceId()] += damage;
  }

  void CountEnd(EnemyController* unit, EnemyDeathStyle style) {
    const Victim record = m_victims[unit->InstanceId()];
    if (style == EnemyDeathStyle::EnterGoal)
      m_candies[{Level().IsInChildLevel(), std::max(unit->BornRound, 1)}] +=
          std::exchange(m_health, Level().CurrentHealth) - Level().CurrentHealth;
    else if (style != EnemyDeathStyle::Other && !unit->IsBoss())
      m_damage[record.lastKind] += std::max(unit->MaxHP() - record.lost, 0.0f);
  }

  TrapTestDatabase m_hits;
  std::map<int, float> m_damage;                  // by kind
  std::map<int, float> m_damageByTrap;            // by instance id
  std::map<int, Victim> m_victims;                // by instance id
  std::map<std::pair<bool, int>, int> m_candies;  // by stage and wave
  int m_health = 0, m_coins = 0, m_spent = 0;
  Subscriptions m_subscriptions;
};

class SensiblePlayer {
 public:
  SensiblePlayer(Habit habit, const LevelAccount& account) : m_habit(habit), m_account(account) {}

  std::vector<int> ChooseTraps(int count) const {
    std::vector<int> traps = GameDataTool::GetTrapHoldIDs();
    std::ranges::stable_sort(traps, std::greater(), [this](int id) { return Liking(id); });
    if (std::ssize(traps) > count) traps.resize(static_cast<size_t>(count));
    return traps;
  }

  // One thing at a time. False when there is nothing to do now.
  bool Act() {
    LookAtWays();
    std::vector<Ref<TrapBase>> traps = TrapManager::Instance().GetInGameTraps();
    const auto own = std::ranges::count_if(traps, [](const auto& trap) { return !trap->IsPreset; });
    const int wanted = m_habit == Habit::Entrance ? 10 + m_upgrades / 2
                       : m_habit == Habit::Candy  ? 3 + m_upgrades
                                                  : 3 + 2 * m_upgrades;
    if (own < wanted || IsRobbed()) return Build();
    // What has hurt most comes first, and what nobody has come across can wait.
    const auto use = [this](const Ref<TrapBase>& trap) { return m_account.DamageBy(*trap); };
    std::ranges::stable_sort(traps, std::greater(), use);
    bool isSaving = false;
    for (const Ref<TrapBase>& trap : traps) {
      if (trap->IsPreset || trap->IsToUpgrade || (Level().CurrentRound > 1 && use(trap) == 0)) continue;
      if (TrapActions::Upgrade(*trap)) return ++m_upgrades > 0;
      isSaving |= TrapActions::CheckUpgrade(*trap) == TrapRefusal::TooFewCoins;
    }
    return !isSaving && Build();
  }

 private:
  struct Place {
    Int2 cell;
    int turns = 0;
    bool mayTurn = true;
  };

  // More for what it would rather take, or build next to those that stand.
  float Liking(int trapID, int standing = 0) const {
    const TrapinfoConfigBase& trap = ConfigOf(trapID);
    if (trap.Damage <= 0) return 0;
    if (m_habit == Habit::Mixture) return static_cast<float>(trapID % 7 - 10 * standing);
    const auto price = static_cast<float>(trap.Price);
    const float worth = trap.Damage / std::max(trap.DelayTime + trap.WaitTime, 0.5f) / std::max(price, 1.0f);
    return (m_habit == Habit::Candy ? price : worth) / static_cast<float>(1 + standing);
  }

  // Something has got through since he last built.
  bool IsRobbed() const { return Level().CurrentHealth < m_candies; }

  bool Build() {
    auto kinds = *GlobalInfos::Get(LevelLogicAttribute::HoldTrapIDs);
    std::ranges::stable_sort(kinds, std::greater(), [this](int id) {
      return Liking(id, TrapManager::Instance().GetCurrentManualPlacedTrapCount(id));
    });
    if (!std::ranges::any_of(kinds, [this](int id) { return BuildOne(id); })) return false;
    m_candies = Level().CurrentHealth;
    return true;
  }

  bool BuildOne(int trapID) {
    if (TrapActions::CheckTake(trapID) != TrapRefusal::None) return false;
    SceneObject* object = TrapManager::Instance().GetTrap(trapID);
    if (!object) return false;
    TrapBase& trap = *object->Get<TrapBase>();
    for (const Place& place : PlacesFor(trap)) {
      trap.GetTransform().SetPosition(TerrainManager::Instance().GetTile(place.cell)->CraftPos());
      trap.GetTransform().SetLocalEulerAngles({0, 90.0f * static_cast<float>(place.turns), 0});
      if (place.mayTurn) TrapActions::TurnUntilItFits(trap);
      if (TrapActions::Place(trap)) return true;
    }
    trap.ShowAttackArea(false);
    Destroy(object);
    return false;
  }

  // As the map shows them before a wave.
  void LookAtWays() {
    std::vector<std::vector<Int2>> ways;
    for (const LineDrawer* sign : FindComponents<LineDrawer>()) {
      const auto* line = sign->GetComponent<LineRenderer>();
      if (!line->IsEnabled()) continue;
      ways.emplace_back();
      for (const Vec3 point : line->points) {
        const Int2 cell = TerrainManager::Instance().Position2GridIndex(point, true);
        if (ways.back().empty() || ways.back().back() != cell) ways.back().push_back(cell);
      }
    }
    if (!ways.empty()) m_ways = std::move(ways);
    if (m_ways.empty()) m_ways = {AllRoads()};
  }

  // Where thieves go round and round no way is shown.
  static std::vector<Int2> AllRoads() {
    const TileGrid& tiles = TerrainManager::Instance().Tiles;
    std::vector<Int2> roads;
    for (const Int2 cell : tiles.Cells())
      if (tiles[cell] && tiles[cell]->IsRoad()) roads.push_back(cell);
    return roads;
  }

  std::vector<Place> PlacesFor(TrapBase& newTrap) const {
    const TrapinfoConfigBase& trap = *newTrap.Info;
    const int reach = newTrap.GetAttackDistance();
    std::vector<std::pair<float, Place>> places;
    for (const std::vector<Int2>& way : m_ways)
      for (size_t i = 1; i + 1 < way.size(); ++i)
        for (const Place& place : PlacesAt(way[i], way[i - 1], trap))
          places.emplace_back(
              Effort(way, i) - Reached(place, reach) - (PushesIntoDepth(way[i], place, trap) ? 100.0f : 0),
              place);
    std::ranges::stable_sort(places, {}, &std::pair<float, Place>::first);
    std::vector<Place> result;
    for (const auto& [effort, place] : places) result.push_back(place);
    return result;
  }

  // How much of the ways lies before it.
  float Reached(const Place& place, int distance) const {
    const Int2 step = CellStep(Tile::GetWallDiraction(place.turns));
    int count = 0;
    for (Int2 cell = place.cell + step; distance > 0; --distance, cell = cell + step) {
      const Tile* tile = TerrainManager::Instance().GetTile(cell);
      if (!tile || tile->IsWall()) break;
      count +=
          std::ranges::any_of(m_ways, [cell](const auto& way) { return std::ranges::count(way, cell) > 0; });
    }
    return static_cast<float>(count);
  }

  // Less where it would rather build.
  float Effort(const std::vector<Int2>& way, size_t step) const {
    if (m_habit == Habit::Candy || IsRobbed()) return static_cast<float>(way.size() - step);
    if (m_habit == Habit::Entrance) return static_cast<float>(step);
    float nearest = 100;
    for (const Ref<TrapBase>& trap : TrapManager::Instance().GetInGameTraps())
      nearest = std::min(nearest, Distance(trap->GetTransform().Position(),
                                           TerrainManager::Instance().GridIndex2Position(way[step])));
    return -std::floor(nearest);
  }

  static std::vector<Place> PlacesAt(Int2 cell, Int2 before, const TrapinfoConfigBase& trap) {
    const bool isOnWall = Is(trap, TrapType::OnWall), isWall = isOnWall || Is(trap, TrapType::Replace);
    std::vector<Place> places;
    for (int side = 0; side < 4; ++side) {
      const Int2 next = cell + CellStep(Tile::GetWallDiraction(side));
      const Tile* tile = TerrainManager::Instance().GetTile(next);
      if (!tile) continue;
      if (isWall && tile->IsTrapWall()) places.push_back({next, (side + 2) % 4, !isOnWall});
      if (Is(trap, TrapType::Water) && tile->IsWater()) places.push_back({next, (side + 2) % 4, false});
      // What pushes does so into the depth, or else back.
      if (!isWall && !Is(trap, TrapType::Water) && (IsDepth(next) || next == before))
        places.insert(IsDepth(next) ? places.begin() : places.end(), {cell, side, true});
    }
    return places;
  }

  static bool IsDepth(Int2 cell) {
    const Tile* tile = TerrainManager::Instance().GetTile(cell);
    return tile && tile->IsDeep();
  }

  static bool PushesIntoDepth(Int2 cell, const Place& place, const TrapinfoConfigBase& trap) {
    return Is(trap, TrapType::Displacement) && IsDepth(cell + CellStep(Tile::GetWallDiraction(place.turns)));
  }

  Habit m_habit;
  const LevelAccount& m_account;
  std::vector<std::vector<Int2>> m_ways;
  int m_upgrades = 0, m_candies = 0;
};

Task<> MeasureCommand(ScriptArguments arguments) {
  constexpr float kPause = 1, kLongest = 1500;  // seconds, between two acts and for the whole level
  const int levelID = arguments.WholeNumber(0);
  const Habit habit = arguments.Named<Habit>(2);
  const LevelInfo* row = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  ScriptedPlayer& script = ScriptedPlayer::Instance();
  LevelAccount account;
  SensiblePlayer player(habit, account);
  if (row) script.Traps = player.ChooseTraps(row->TrapNum);
  const Task<> entry = PlayScript::Play(Format("level {0} {1}", levelID, arguments.Text(1)), "measure");
  co_await entry;
  account.Begin();
  const float end = Time::Now() + kLongest;
  for (float nextAct = 0; !script.Outcome && Time::Now() < end; co_await NextFrame()) {
    if (LevelManager::Instance().IsSceneChanging() || !LevelManager::Instance().Logic) continue;
    account.Watch();
    if (Time::Now() < nextAct || Level().IsOver || LevelManager::Instance().IsPause) continue;
    nextAct = Time::Now() + (Level().IsStart ? kPause : 0);
    if (player.Act()) script.NoteAction();
  }
  co_await NextFrame();  // whoever takes the last candy is counted at the end of this one
  const std::string outcome = !script.Outcome ? "endless" : *script.Outcome ? "won" : "lost";
  Log::Write(LogLevel::Info, Format("measured: {0} {1} {2} {3}, {4}", levelID, arguments.Text(1), habit,
                                    outcome, account.Text()));
}

AT_START(PlayScript::AddCommand("measure", MeasureCommand));

}  // namespace

}  // namespace game
