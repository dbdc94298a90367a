/*
 * Prepares the shared managers for a trap test and clears some of them afterwards. The terrain
 * comes first, because the path graph is taken from it, and the agents are set up only once that
 * graph stands. InitSandbox first undoes the listening of an earlier run, so it can be called
 * again without ClearSandbox in between.
 */
#include "level/VirtualLevelLogic.h"

#include "enemies/corpses/CorpsePieceLoader.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/EffectManager.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"

namespace game {

void VirtualLevelLogic::InitSandbox() {
  StopListening();
  StartAnswering();

  TerrainManager::Instance().Init(-1);
  // The graph of an earlier test has the same number.
  PathfindingGraphManager::Instance().InitGraph(kLevelID, TerrainManager::Instance().GetPathfindingGraph(),
                                                true);
  PathfindingAgentCreator::Instance().Clear();  // or its plans would stay on that graph
  PathfindingAgentCreator::Instance().Init(kLevelID);
  // From here on a change of the terrain reaches the graph manager. It is registered only after
  // the graph has been built.
  EventManager_::Instance().AddEventListener<TerrainEvent::TerrainGraphChanged>(
      {&PathfindingGraphManager::Instance(), &PathfindingGraphManager::OnGraphNodeChanged});
  TrapManager::Instance().Init();
  EnemyShow::Instance().Init();
  EffectManager::Instance().Init();
  CorpsePieceLoader::Instance().Init();
  UIManager::ClearStack(UIViewType::CtrlPanel);
  IncreaseCoin(std::numeric_limits<int>::max());
  IncreaseHealth(std::numeric_limits<int>::max());
}

void VirtualLevelLogic::ClearSandbox() {
  // Play ends before the managers are emptied.
  IsStart = false;
  TrapManager::Instance().Clear();
  EnemyShow::Instance().Clear();
  CorpsePieceLoader::Instance().Clear();
  StopListening();
}

void VirtualLevelLogic::StopListening() {
  StopAnswering();
  EventManager_::Instance().RemoveEvent<TerrainEvent::TerrainGraphChanged>();
}

}  // namespace game
