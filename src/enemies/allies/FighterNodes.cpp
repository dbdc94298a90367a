/*
 * Helpers and leaf nodes by which a fighter pauses, strolls, finds and chases a target, floats on
 * water and hangs from the pointer. They hand work to each other through FighterBbData: IsIdle
 * switches between pausing and going, while AttackTarget and IsStartAttack carry an attack from
 * its choice to its end. Goals go out as TargetPos and GoalPos in the unit's common data. Dragging
 * wipes the target and sets IsIdle, so that he afterwards begins with a pause.
 */
#include "enemies/allies/FighterNodes.h"

#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/MathExt.h"
#include "core/events/TerrainEvent.h"
#include "enemies/AreaQueries.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/UnitEffects.h"
#include "enemies/allies/FighterController.h"
#include "enemies/behaviour/DeathNodes.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathfindingAgent.h"

namespace game::Enemy::Fighter {

// Compares squares, and height counts too: a range of 1.5 gives a limit of 2.25, so a target 2
// away (4) is out.
bool IsTargetWithin(float range, const FighterBbData& fighter, const Transform& body) {
  const EnemyController* target = fighter.AttackTarget;
  return target && target->IsEnabled() &&
         (target->GetTransform().Position() - body.Position()).LengthSquared() <= range * range;
}

void GiveUpTarget(FighterBbData& fighter) {
  fighter.IsStartAttack = false;
  fighter.AttackTarget = nullptr;
}

void EndAttack(FighterBbData& fighter) {
  GiveUpTarget(fighter);
  fighter.AttackCDTimer = fighter.CoolDown();
}

// The end's own obstacle weight is added to the limit, so what stands on that cell isn't held
// against the way. An infinite cost fails the comparison too.
bool IsRoadTo(Int2 cell, Int2 other) {
  const Tile* end = MapTile(other);
  if (cell == other || !end || !IsRoadCell(cell)) return false;
  // A wall that has been set on somebody doesn't keep him in.
  return PathfindingAgentCreator::Instance().GetPathfindingTempAgent(cell, other, 1)->GetWayCost() <
         kBreakable + end->ObstacleWeight();
}

Vec3 LevelDirection(const Transform& body, Vec3 place) {
  return LevelWay(body.Position(), place).Normalized();
}

// When the gate shuts, Branch would merely fail and leave the child RUNNING, to be resumed later
// without Initialize. Abort ends it through its Terminate first.
BT::Status IsAttackState::Execute() {
  if (!Condition() && child->IsRunning()) child->Abort();
  return Gate::Execute();
}

bool IsInAttackArea::Condition() { return IsTargetWithin(Own().Reach(), Own(), Body()); }

BT::Status Idle::Execute() {
  constexpr float kPause = 3;
  if (!Own().IsIdle) return FAILURE;
  Data().Velocity = Data().VelocityExtra = {};
  Data().Animator->Play("Idle", true, false);
  if ((m_timer += Time::Delta()) <= kPause) return RUNNING;
  Own().IsIdle = false;
  return SUCCESS;
}

BT::Status FindNextTarget::Execute() {
  constexpr int kGuesses = 10;
  InternalBlackboardData& data = Data();
  const auto take = [&](Int2 offset) {
    // His own cell is passed as the end, so that an obstacle standing on him doesn't rule out
    // every goal.
    if (!IsRoadTo(data.CurrPos + offset, data.CurrPos)) return false;
    data.TargetPos = data.GoalPos = data.CurrPos + offset;
    return true;
  };
  for (int i = 0; i < kGuesses; ++i)
    if (take({Random::Range(-RANGE, RANGE + 1), Random::Range(-RANGE, RANGE + 1)})) return SUCCESS;
  // Only when all the guesses have missed: tries offsets from -5 to 4 on both axes in a fixed
  // order, and takes the first with a way.
  for (int x = -RANGE; x < RANGE; ++x)
    for (int y = -RANGE; y < RANGE; ++y)
      if ((x != 0 || y != 0) && take({x, y})) return SUCCESS;
  return FAILURE;
}

BT::Status EnterGoal::Execute() {
  Own().IsIdle = true;
  Data().Velocity = {};
  Data().Animator->Play("Idle", true, false);  // he may still be after a thief behind the wall
  return SUCCESS;
}

bool IsBarred::Condition() {
  PathfindingAgent* agent = Data().PathfindingAgent.get();
  const Tile* next = MapTile(MapCellAt(Data().NextPosition));
  return (agent && std::isinf(agent->GetWayCost())) || (next && next->IsWall());
}

// A target within reach is kept without asking Accepts again. One beyond it is given up and must
// win the search anew, so he may switch to somebody nearer.
BT::Status FindAttackTarget::Execute() {
  FighterBbData& fighter = Own();
  if (IsTargetWithin(fighter.Reach(), fighter, Body())) return SUCCESS;
  GiveUpTarget(fighter);
  const Vec3 here = Body().Position();
  float nearest = std::numeric_limits<float>::max();
  for (EnemyController* unit : CircleCollection::Collect(here, fighter.Sight())) {
    const float distance = (unit->GetTransform().Position() - here).LengthSquared();
    if (unit == &Unit() || distance > nearest || !Accepts(*unit)) continue;
    nearest = distance;
    fighter.AttackTarget = unit;
  }
  return fighter.AttackTarget ? SUCCESS : FAILURE;
}

BT::Status FollowAttackTarget::Execute() {
  FighterBbData& fighter = Own();
  if (!fighter.AttackTarget) return FAILURE;
  const Int2 cell = MapCellAt(fighter.AttackTarget->GetTransform().Position());
  if (!IsRoadCell(cell)) {
    fighter.AttackTarget = nullptr;
    return FAILURE;
  }
  InternalBlackboardData& data = Data();
  if (cell != data.TargetPos) data.TargetPos = data.GoalPos = cell;
  data.OverrideWalkAnimation = "Run";
  data.VelocityFactor.Set(fighter.ChaseRate(), 2 * Time::FixedDelta(), "Default");
  return SUCCESS;
}

// Counts down only when ticked, so where it follows a search for a target in a Sequence, it stands
// still while there is none.
BT::Status AttackCDTimer::Execute() { return (Own().AttackCDTimer -= Time::Delta()) > 0 ? FAILURE : SUCCESS; }

BT::Status StartAttack::Execute() {
  Own().IsStartAttack = true;
  return SUCCESS;
}

BT::Status Draging::Execute() {
  FighterBbData& fighter = Own();
  if (!fighter.IsDraging) return FAILURE;
  InternalBlackboardData& data = Data();
  data.Animator->Play("Draged", true, false);
  EventManager_::Instance().DispatchEvent(
      TerrainEvent::ShowTopCastTip{Body().Position(), FighterController::CanStandAt(Body().Position())});
  if (const Camera* camera = Camera::Main()) {
    const float height = fighter.DragHeight + WalkingHeight();
    const Vec3 finger = GameFunction::RaycastXOZPanel(camera->ScreenRay(Input::PointerPosition()), height);
    // Puts his centre, not his origin, on the point: with the centre 0.5 above the origin, the
    // origin goes 0.5 below it.
    Body().SetPosition(finger + (Body().Position() - Unit().Center()));
  }
  data.Velocity = data.VelocityExtra = {};
  // While this is false TileUnderfoot gives no tile, so water below him starts no floating or
  // drowning.
  data.IsOnGround = false;
  GiveUpTarget(fighter);
  fighter.IsIdle = true;
  return RUNNING;
}

BT::Status DrownAtWaterSurface::Execute() {
  constexpr float kDraught = 0.3f, kSplashHeight = 0.1f;
  InternalBlackboardData& data = Data();
  const Tile* tile = Behaviors::TileUnderfoot(data);
  if (data.IsDrown || !tile || !tile->IsWater()) {
    m_timer = m_toSurfaceHgt = 0;
    return FAILURE;
  }
  // Tick stores the result only after Execute, so CurrStatus is still that of the last tick: this
  // runs on entering the water, not in each step afloat.
  if (CurrStatus != SUCCESS) {
    Unit().OnStayAtWater();
    data.Velocity = {};
    AudioManager::Instance().PlayAudio(AudioType::KidWater);
  }
  data.Animator->Play("Drown", true, false);
  Body().Translate(Vec3::Up() * -(m_timer * m_timer), false);
  const float line = tile->CraftPos().y - kDraught;
  // Above the line the timer grows, and he sinks faster. Once his centre is below it, by 0.1 say,
  // he is lifted by that 0.1 and the timer rests, which holds him there.
  if (const float above = Unit().Center().y - line; above > 0)
    m_timer += Time::Delta();
  else
    Body().Translate(Vec3::Up() * -above, false);
  const float feet = Body().Position().y - line;
  // Splashes in the one step that crosses the height, as from 0.15 to 0.05. The first step never
  // does, since the kept height starts at 0.
  if (feet <= kSplashHeight && m_toSurfaceHgt > kSplashHeight) UnitEffects::Splash(Body().Position());
  m_toSurfaceHgt = feet;
  return SUCCESS;
}

}  // namespace game::Enemy::Fighter
