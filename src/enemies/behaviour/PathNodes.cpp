/*
 * Plans a unit's way over the cells and moves its plan along. FindPath makes the unit's agent and
 * refreshes it towards GoalPos, FindNext copies the agent's next place into NextPosition, and the
 * branches measure the body against that place or the goal. The nodes share the blackboard and
 * call each other only through it, so those that may be ticked before FindPath has made the agent
 * test it for null. GoalPos is what the unit is after in the end; TargetPos may differ from it
 * during a detour, and is set back to it afterwards.
 */
#include "enemies/behaviour/PathNodes.h"

#include "config/EnemyTables.h"
#include "core/EventIds.h"
#include "core/EventManager_.h"
#include "core/assets/AssetsManager.h"
#include "core/events/LevelLogicEvent.h"
#include "enemies/EnemyController.h"
#include "enemies/behaviour/KindBlackboardData.h"
#include "enemies/behaviour/MoveNodes.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/paths/PathfindingAgent.h"

namespace game::Enemy::Behaviors {

// After a new plan, the cell that it was heading for may be a wall.
bool IsNotOnTheWay::Condition() {
  const PathfindingAgent* agent = Data().PathfindingAgent.get();
  // A missing agent counts as being off the way, so the branch also opens before the first plan.
  // The null test must stay first, for the other two use the agent.
  return !agent || !agent->HasNext() || !agent->IsOnTheWay(Data().CurrPos, Data().TargetPos);
}

bool IsReachedPosition::Condition() {
  return Distance(Body().Position(), Data().NextPosition) <= Data().StoppingDistance;
}

bool IsReachedGoal::Condition() {
  const PathfindingAgent* agent = Data().PathfindingAgent.get();
  return agent && Distance(Body().Position(), agent->GetGoalPosition()) <= Data().StoppingDistance;
}

BT::Status ResetTarget::Execute() {
  Data().TargetPos = Data().GoalPos;
  return SUCCESS;
}

BT::Status FindPath::Execute() {
  if (!Data().PathfindingAgent) InitAgent();
  if (!m_hasAgent) return FAILURE;
  Data().PathfindingAgent->Refresh(Data().CurrPos, Data().GoalPos);
  return SUCCESS;
}

void FindPath::InitAgent() {
  InternalBlackboardData& data = Data();
  // The agent is created with TargetPos, but Execute refreshes it with GoalPos right afterwards.
  data.PathfindingAgent = PathfindingAgentCreator::Instance().GetPathfindingAgent(
      data.CurrPos, data.TargetPos, data.EnemyInfo->Grid);
  data.PathfindingAgent->SetRound(Unit().BornRound);
  data.PathfindingAgent->SetVirtualObstacle(GetVirtualObstacles(data.CurrPos, Unit().BornRound));
  data.PathfindingAgent->FollowCostChanges();
  m_hasAgent = true;
}

BT::Status FindNext::Execute() {
  PathfindingAgent* agent = Data().PathfindingAgent.get();
  const std::optional<Vec3> next = agent ? agent->GetNextPosition() : std::nullopt;
  // On failure NextPosition keeps its old value. StepAlongPath ignores the failure, so the unit
  // goes on towards the place it had.
  if (!next) return FAILURE;
  Data().NextPosition = *next;
  return SUCCESS;
}

BT::Status LeavePocket::Execute() {
  constexpr float kAngle = 60;
  InternalBlackboardData& data = Data();
  const PathfindingAgent* agent = data.PathfindingAgent.get();
  // The player's own may stand anywhere, and those in a wall are put out of it.
  if (!agent || agent->HasNext() || !Unit().IsEnemyCamp() || !IsRoadCell(data.CurrPos)) return FAILURE;
  const std::optional<Vec3> place = agent->GetWayOut(data.CurrPos);
  if (!place) return FAILURE;
  // Reached only once a place is known, so a failed search leaves the unit as it was.
  Unit().Thrown(*place, {}, kAngle, nullptr);
  Unit().SetAsUncontrollable();
  data.IsIgnoreWall = true;
  return SUCCESS;
}

BT::Status FindNearestTarget::Execute() {
  InternalBlackboardData& data = Data();
  if (!data.PathfindingAgent) return FAILURE;
  if (!data.PathTargetPoints) return SUCCESS;
  int nearest = INT_MAX;
  for (const Int2 cell : data.PathTargetPoints->TargetSet) {
    const Int2 way = cell - data.CurrPos;
    const int distance = way.x * way.x + way.y * way.y;
    // The unit's own cell, at distance 0, is passed over, and of equal distances the first wins.
    // From (2,3), the cells (2,3), (5,3) and (2,1) give 0, 9 and 4, so GoalPos becomes (5,3) and
    // then (2,1). If no other cell exists, GoalPos stays.
    if (distance == 0 || distance >= nearest) continue;
    nearest = distance;
    data.GoalPos = cell;
  }
  return SUCCESS;
}

BT::Status BackPointing::Execute() {
  BackPointData& back = Data().BackPointData;
  // A Duration of -1 means that the walk back ends on reaching back.Target. With any other value
  // it ends by time, and the unit heads for its startPos meanwhile.
  const bool isTimed = back.Duration != -1;
  if (isTimed && back.Duration <= 0) return FAILURE;
  // The target is changed in the first tick only; JustOne is set again at the end, ready for the
  // next walk back.
  if (std::exchange(JustOne, false)) Unit().ChangeTarget(isTimed ? Unit().startPos : back.Target);
  if (isTimed) back.Duration -= Time::Delta();
  if (isTimed ? back.Duration > 0 : Data().CurrPos != back.Target) return FAILURE;
  Data().TargetPos = Data().GoalPos;
  back = {};
  JustOne = true;
  return SUCCESS;
}

BT::Status EnterGoal::Execute() {
  // Fire or poison may have killed it earlier in this step.
  if (Data().IsDead || TakeNextGoal()) return SUCCESS;
  const BossCommonConfig* boss =
      Board().Contain<BossBlackboardData>() ? Board().Get<BossBlackboardData>().BossConfig : nullptr;
  Data().DeathStyle = EnemyDeathStyle::EnterGoal;
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::LoseCandyWidthID{Data().EnemyInfo->ID});
  // A boss costs its row's Damage, and a unit without a boss row costs 1.
  EventManager::Instance().DispatchEvent(EnemyEvent::EnterTarget, boss ? boss->Damage : 1);
  AssetsManager::Instance().DestroyGameobject(&Unit().Owner());
  return SUCCESS;
}

bool EnterGoal::TakeNextGoal() {
  InternalBlackboardData& data = Data();
  if (!data.PathTargetPoints) return false;
  const std::vector<Int2>& goals = data.PathTargetPoints->TargetSet;
  // The modulo wraps past the last goal: with three goals, index 2 gives 3 % 3 = 0, which ends the
  // route unless it loops.
  const size_t next = static_cast<size_t>(data.PathTargetPointsIndex + 1) % goals.size();
  if (next == 0 && !data.PathTargetPoints->IsLoop) return false;
  data.PathTargetPointsIndex = static_cast<int>(next);
  data.TargetPos = data.GoalPos = goals[next];
  return true;
}

BT::NodePtr StepAlongPath() {
  using namespace BT;
  // Being still on the way to the next cell is the usual case, so AlwaysSuccess keeps it from
  // ending the sequence before the unit walks.
  return New<Sequence>(New<AlwaysSuccess>(New<IsReachedPosition>(New<FindNext>())),
                       New<Selector>(New<OverrideTranslate>(), New<Walk>()));
}

}  // namespace game::Enemy::Behaviors
