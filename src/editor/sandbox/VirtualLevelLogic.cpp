/*
 * Lets a level be played inside the editor and then taken down again. InitSandbox first makes this
 * object the one that answers the level's value queries, then sets up terrain, path graph and
 * agents in that order, as each builds on the one before, and last the trap, enemy, effect and
 * corpse managers. ClearSandbox stops the run, clears the traps, enemies and corpse pieces and
 * withdraws the answers.
 */
#include "editor/sandbox/VirtualLevelLogic.h"

#include "core/EventIds.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/EffectManager.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"

namespace game {

namespace {

EventHandler<TerrainEvent::TerrainGraphChanged> SandboxReplanner() {
  return {&PathfindingGraphManager::Instance(), &PathfindingGraphManager::OnGraphNodeChanged};
}

// Removes by event id without naming a listener. InitSandbox calls this too, so starting twice in
// a row doesn't register the same answers twice.
void DropLevelAnswers() {
  for (const int id : {LevelLogicEvent_::GetValue, LevelLogicEvent_::GetValue_int,
                       LevelLogicEvent_::GetValue_float, LevelLogicEvent_::GetValue_bool})
    EventManager::Instance().RemoveEvent(id);
  EventManager_::Instance().RemoveEvent<TerrainEvent::TerrainGraphChanged>();
}

}  // namespace

void VirtualLevelLogic::InitSandbox() {
  DropLevelAnswers();
  auto& events = EventManager::Instance();
  events.AddEventListener(LevelLogicEvent_::GetValue, {this, &LevelLogic::GetValue});
  events.AddEventListener(LevelLogicEvent_::GetValue_int, {this, &LevelLogic::GetValue_int});
  events.AddEventListener(LevelLogicEvent_::GetValue_float, {this, &LevelLogic::GetValue_float});
  events.AddEventListener(LevelLogicEvent_::GetValue_bool, {this, &LevelLogic::GetValue_bool});

  // Has to come before InitGraph, which takes its graph from the terrain.
  TerrainManager::Instance().Init(-1);
  // The graph of an earlier test has the same number.
  PathfindingGraphManager::Instance().InitGraph(kLevelID, TerrainManager::Instance().GetPathfindingGraph(),
                                                true);
  PathfindingAgentCreator::Instance().Clear();  // or its plans would stay on that graph
  PathfindingAgentCreator::Instance().Init(kLevelID);
  // Added after InitGraph, so this listener can't run before the graph is handed over.
  EventManager_::Instance().AddEventListener<TerrainEvent::TerrainGraphChanged>(SandboxReplanner());
  TrapManager::Instance().Init();
  EnemyShow::Instance().Init();
  EffectManager::Instance().Init();
  CorpsePieceLoader::Instance().Init();
  UIManager::ClearStack(UIViewType::CtrlPanel);
  IncreaseCoin(std::numeric_limits<int>::max());
  IncreaseHealth(std::numeric_limits<int>::max());
}

void VirtualLevelLogic::ClearSandbox() {
  IsStart = false;
  TrapManager::Instance().Clear();
  EnemyShow::Instance().Clear();
  CorpsePieceLoader::Instance().Clear();
  DropLevelAnswers();
}

}  // namespace game
