/*
 * Runs a test of the edited level: sets up map, paths and enemies, then plays the rounds one after
 * another. Tick asks the start tiles to send their enemies and waits until those that agreed have
 * reported back through DeactiveStartPoint. LevelManager_ owns the running test, drives Tick as a
 * routine and starts waiting bosses late in each frame.
 */
#include "editor/prototype/testplay/TestLevelLogic.h"

#include "core/EventIds.h"
#include "core/GlobalInfos.h"
#include "core/events/LevelLogicEvent.h"
#include "editor/prototype/testplay/TerrainManager_.h"
#include "enemies/behaviour/BehaviorTree.h"
#include "enemies/bosses/BossController.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/EffectManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"

namespace game::prototype {

void TestLevelLogic::Init(const MapData& mapData, const RoundData& roundData) {
  // Comes first, because the pathfinding graph below is read from the placed tiles.
  TerrainManager_::Instance().Init(mapData);
  rounds.Init(roundData);
  // The graph and the plans of an earlier test have the same number.
  PathfindingGraphManager::Instance().InitGraph(levelID, TerrainManager_::Instance().PathfindingGraph(),
                                                true);
  PathfindingAgentCreator::Instance().Clear();
  PathfindingAgentCreator::Instance().Init(levelID);
  EnemyGenerator::Instance().Init();
  EnemyShow::Instance().Init();
  EffectManager::Instance().Init();
  CorpsePieceLoader::Instance().Init();
  m_subscriptions.Add(LevelLogicEvent_::GetValue, {this, &TestLevelLogic::GetValue});
  m_subscriptions.Add<LevelLogicEvent::DeactiveStartPoint>({this, &TestLevelLogic::DeactiveStartPoint});
}

void TestLevelLogic::Clear() {
  EnemyGenerator::Instance().Clear(true);
  EnemyShow::Instance().Clear();
  EffectManager::Instance().Clear();
  CorpsePieceLoader::Instance().Clear();
  m_subscriptions.Clear();
}

std::any TestLevelLogic::GetValue(int attribute) const {
  // Hands out a pointer, so a reader sees BornPoint as it is at that moment; other attributes get
  // an empty value.
  return attribute == LevelLogicAttribute::BossConfig ? std::any(&m_bossConfig) : std::any();
}

void TestLevelLogic::StartBosses() {
  for (EnemyController* enemy : EnemyGenerator::Instance().EnemyList()) {
    auto* boss = dynamic_cast<BossController*>(enemy);
    // Runs each frame, so bosses whose tree is active already are passed over.
    if (!boss || boss->behaviorTree().Active) continue;
    // The bosses share one config, so the place is written right before each one starts.
    m_bossConfig.BornPoint = boss->startPos;
    boss->OnStartMove();
  }
}

Routine TestLevelLogic::Tick() {
  for (const Rounds::RoundInfo& round : rounds.RoundInfos) {
    ++CurrRound;
    // Drawn before the wait, but added only after it.
    const std::shared_ptr<BuffSet> buffs = round.GetRandomBuffs();
    co_await Seconds(round.Interval);
    AddBuffs(buffs.get());
    activeStartPoint = 0;
    for (const auto& [start, info] : round.enemyGenInfoList) {
      const auto answers =
          EventManager::Instance().DispatchEventToAll<bool>(EnemyEvent::GenEnemy, start, info);
      // Counts starts that somebody answered with true. Three starts of which one has no target
      // give 2; with 0 the next round follows at once.
      if (std::ranges::count(answers, true) > 0) ++activeStartPoint;
    }
    while (activeStartPoint > 0) co_await NextFrame();
  }
}

void TestLevelLogic::AddBuffs(const BuffSet* buffs) {
  if (!buffs) return;
  // Adds up over the rounds: 0.5 in two rounds makes 1.
  for (const auto& [name, value] : *buffs) EnemyBuffs[name] += value;
}

void LevelManager_::StartLevel(int levelID, const MapData& mapData, const RoundData& roundData) {
  StopLevel();
  CurrLeveLogic = std::make_unique<TestLevelLogic>(levelID);
  CurrLeveLogic->Init(mapData, roundData);
  StartRoutine(CurrLeveLogic->Tick());
}

void LevelManager_::OnLateFrame() {
  if (CurrLeveLogic) CurrLeveLogic->StartBosses();
}

void LevelManager_::StopLevel() {
  // Tick works on the logic's members, so it has to stop before the logic is destroyed.
  StopAllRoutines();
  // The member is null already while Clear runs, and the logic is deleted at the end of this
  // statement. Without a running test nothing happens.
  if (const auto logic = std::move(CurrLeveLogic)) logic->Clear();
}

}  // namespace game::prototype
