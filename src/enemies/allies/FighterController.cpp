/*
 * Holds what fighters on the map share: being dragged by the player, and the tree parts from which
 * subclasses build their behaviour. A fighter starts idle with his own cell as goal. In the
 * activity tree a forced move comes first, then skills, attacking, idling and walking, and the
 * first that doesn't fail takes the tick.
 */
#include "enemies/allies/FighterController.h"

#include "core/EventManager_.h"
#include "core/events/TerrainEvent.h"
#include "enemies/allies/FighterNodes.h"
#include "enemies/behaviour/Nodes.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/Tile.h"

namespace game {

namespace Do = Enemy::Behaviors;
namespace Fighter = Enemy::Fighter;

// Water passes here, so a fighter can be put down on it; the activity tree deals with drowning.
bool FighterController::CanStandAt(Vec3 place) {
  const Tile* tile = MapTile(MapCellAt(place));
  return tile && !tile->IsWall() && !tile->IsSky();
}

bool FighterController::IsDragable() { return IsAlive() && IsInit() && !InternalData().IsFallDown; }

void FighterController::Drag() {
  // Only the first call of a drag notes the place, so later ones can't replace it with a spot on
  // the way.
  if (!std::exchange(blackboard().Get<FighterBbData>().IsDraging, true))
    m_takenFrom = GetTransform().Position();
}

// The tip is hidden even if no drag was going on. The rest happens once per drag, and a fighter
// dropped where nobody can stand goes back to where he was taken from.
void FighterController::EndDrag() {
  EventManager_::Instance().DispatchEvent<TerrainEvent::HideTopCastTip>();
  if (!IsInit() || !std::exchange(blackboard().Get<FighterBbData>().IsDraging, false)) return;
  if (!CanStandAt(GetTransform().Position())) GetTransform().SetPosition(m_takenFrom);
}

void FighterController::InitBlackboard() {
  EnemyController::InitBlackboard();
  // Needs the base call before it, since it reads CurrPos. With the goal on his own cell he has
  // nowhere to walk to yet.
  InternalData().GoalPos = InternalData().TargetPos = InternalData().CurrPos;
  FighterBbData& fighter = blackboard().Get<FighterBbData>();
  fighter.IsIdle = true;
  fighter.DragHeight = static_cast<float>(DragHeight);
}

BT::NodePtr FighterController::CreateActivityTree(BT::NodePtr stroll) {
  using namespace BT;
  NodePtr moved = New<Sequence>(CreateFixedDisplacementTree(), New<Do::ProcessAbnormalState>());
  NodePtr walking = New<Sequence>(New<Inverter>(CreateWalkingTree()), New<Do::ProcessAbnormalState>());
  // Drowning ends the sequence through the Inverter, so a drowning fighter does nothing else.
  return New<Sequence>(
      New<Inverter>(New<Fighter::DrownAtWaterSurface>()),
      New<Selector>(std::move(moved), CreateSkillTree(), New<Do::IsOnGround>(CreateAttackTree()),
                    CreateIdleTree(std::move(stroll)), std::move(walking)));
}

BT::NodePtr FighterController::CreateIdleTree(BT::NodePtr stroll) {
  using namespace BT;
  // Wrapped so that a failed pause or stroll doesn't keep the two moves after it from running.
  NodePtr pause = New<AlwaysSuccess>(New<Sequence>(New<Fighter::Idle>(), std::move(stroll)));
  return New<Do::IsOnGround>(New<Fighter::IsInIdle>(
      New<Sequence>(std::move(pause), New<Do::VerticalMove>(), New<Do::HorizontalMove>())));
}

BT::NodePtr FighterController::CreatePathfindingWalkingTree() {
  using namespace BT;
  // A barred road is treated like an arrival: he enters the goal where he is and doesn't push on.
  return New<Selector>(New<Do::IsReachedGoal>(New<Fighter::EnterGoal>()),
                       New<Fighter::IsBarred>(New<Fighter::EnterGoal>()), Do::StepAlongPath());
}

BT::NodePtr FighterController::WhileAttacking(BT::NodePtr attack) {
  using namespace BT;
  // The moves run beside the attack, so a velocity that the attack sets, such as the chick's dash,
  // is carried out.
  return New<Fighter::IsAttackState>(New<Parallel>(Parallel::kAll, 1, std::move(attack),
                                                   New<Do::VerticalMove>(), New<Do::HorizontalMove>()));
}

BT::NodePtr FighterController::StartWithinReach() {
  return BT::New<Fighter::IsInAttackArea>(BT::New<Fighter::StartAttack>());
}

}  // namespace game
