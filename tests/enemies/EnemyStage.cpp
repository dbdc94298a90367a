/*
 * Puts a fresh LevelLogic and the enemy generator behind a map, then lets event listeners keep the
 * counts that a test reads. Spawn asks the generator for a unit and steps the stage until the
 * callback has delivered it; Stand builds on that and takes the unit's speed away. The listeners
 * capture the stage, so the destructor clears the units while it still stands.
 */
#include "tests/enemies/EnemyStage.h"

#include "config/CfgManager.h"
#include "core/EventIds.h"
#include "core/events/LevelLogicEvent.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/EffectManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"

namespace game {

EnemyStage::EnemyStage(const std::vector<std::string>& rows, const MapLegend& legend)
    : MapStage(rows, legend) {
  LevelManager::Instance().Logic = std::make_unique<LevelLogic>();
  m_firstCoins = Level().Coins();
  EnemyGenerator::Instance().Init();
  EventManager_::Instance().AddEventListener<LevelLogicEvent::AddEnemy>(
      [this](const LevelLogicEvent::AddEnemy& event) { enemyCount += event.count; });
  EventManager& events = EventManager::Instance();
  events.AddEventListener(EnemyEvent::EnterTarget, [this](int candy) { candyLost += candy; });
  events.AddEventListener(EnemyEvent::EnemyDeath, [this](EnemyController* unit, EnemyDeathStyle style) {
    ends.push_back(style);
    // The style is noted for each death, but a unit that IsNotReference accepts leaves the count
    // alone.
    if (!EnemyGenerator::Instance().IsNotReference(unit)) --enemyCount;
  });
}

// While those who hear of it are still there.
EnemyStage::~EnemyStage() {
  EnemyGenerator::Instance().Clear(true);
  EventManager::Instance().RemoveEvent(EnemyEvent::EnemyDeath);
}

EnemyController& EnemyStage::Spawn(Int2 cell, Int2 goal, int id) {
  // The callback keeps the index, as a reference into m_spawned would dangle once a later Spawn
  // makes the vector grow.
  const size_t index = m_spawned.size();
  m_spawned.emplace_back();
  EnemyGenerator::Instance().Generate(
      id, cell, goal, [this, index](EnemyController& unit) { m_spawned[index] = &unit; }, EnemyShow::kNone);
  if (!RunUntil([&] { return static_cast<bool>(m_spawned[index]); }, 1))
    throw std::runtime_error(Format("Enemy {0} hasn't come", id));
  Step();
  return *m_spawned[index];
}

EnemyController& EnemyStage::Stand(Int2 cell, int id) {
  // The goal has to differ from the cell: {0, 0} on a 4 by 10 map gets {3, 9}, other cells get {0,
  // 0}.
  EnemyController& unit = Spawn(cell, cell == Int2() ? Terrain().Tiles.Size() - Int2{1, 1} : Int2(), id);
  unit.SetSpeedFactor(0);
  return unit;
}

void EnemyStage::ChangeKind(int id, const std::function<void(EnemyInfo&)>& change) {
  std::vector<EnemyInfo> rows;
  for (const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>()) rows.push_back(row);
  change(*std::ranges::find(rows, id, &EnemyInfo::ID));
  CfgManager::Instance().Store<EnemyInfoTable>(std::move(rows));
}

void EnemyStage::ShowEffects() {
  // The former answer goes first; from here on the two effect settings are true and other bool
  // attributes false.
  EventManager::Instance().RemoveEvent(GameDataEvent::GetAttribute_bool);
  EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_bool, [](int attribute) {
    return attribute == GameDataAttribute::Setting_EnemyEffect ||
           attribute == GameDataAttribute::Setting_TrapEffect;
  });
  EffectManager::Instance().Init();
}

LevelLogic& EnemyStage::Level() const { return *LevelManager::Instance().Logic; }

int EnemyStage::Coins() const { return Level().Coins() - m_firstCoins; }

}  // namespace game
