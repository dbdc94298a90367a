#include "enemies/behaviour/MoveNodes.h"

#include "config/EffectTables.h"
#include "core/FrameMovement.h"
#include "core/MathExt.h"
#include "core/Walls.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/TrapTestDatabase.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "levelmap/TerrainManager.h"

namespace game::Enemy::Behaviors {

namespace {

// The first place along the direction that is clear of the wall in which the origin lies.
std::optional<Vec3> RaycastSpace(Vec3 origin, Vec3 direction, float radius) {
  constexpr float kBeyondAllWalls = 10000;
  const RayHit nextWall = Physics::Raycast(origin, direction, Physics::kEndless, WallMask());
  const Vec3 outside =
      nextWall ? nextWall.point - direction * (2 * radius) : origin + direction * kBeyondAllWalls;
  const RayHit face = Physics::Raycast(outside, -direction, Physics::kEndless, WallMask());
  if (!face || (nextWall && Dot(nextWall.point - origin, face.point - origin) < 0)) return {};
  return face.point + direction * radius;
}

bool IsInside(Vec3 point) {
  Collider* wall;
  return Physics::Overlaps(Shape::Ball(point, 0.01f), {&wall, 1}, WallMask()) > 0;
}

}  // namespace

bool IsWallAhead(const EnemyController& unit, Vec3 direction, Vec3 offset) {
  const float radius = unit.GetBodyRadius();
  const Vec3 bottom = unit.Bottom() + offset;
  return Physics::Raycast(unit.Top() + offset, direction, radius, WallMask()) ||
         Physics::Raycast(bottom + kAnkle, direction, radius, WallMask()) ||
         Physics::Raycast(bottom + direction * radius, unit.GetTransform().Up(),
                          unit.GetBodyHeight() - radius, WallMask());
}

BT::Status Walk::Execute() {
  constexpr float turnSpeed = 10;
  InternalBlackboardData& data = Data();
  Transform& body = Body();
  const Vec3 direction = (data.NextPosition - body.Position()).Normalized();
  const float gait = PlayAnimation();
  body.SetForward(Slerp(body.Forward(), Flat(direction), Time::Delta() * turnSpeed));
  const Vec3 forward = body.Forward();
  GiveWay(forward);

  const float factor = data.VelocityFactor.Value();
  data.Velocity = forward * (data.EnemyInfo->MoveSpeed * factor * gait);
  if (!MayStep(data.Velocity * Time::Delta())) data.Velocity = {};
  data.Animator->SetMoveSpeedRate(factor);
  Unit().OnWalking(!std::exchange(Unit().IsWalking, true));
  if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->CountControlTime(Unit());
  return SUCCESS;
}

// Gives the share of its speed that the unit has at this point of its stride.
float Walk::PlayAnimation() {
  constexpr float kSlice = 0.02f;
  InternalBlackboardData& data = Data();
  if (!data.OverrideWalkAnimation.empty()) {
    data.Animator->Play(std::exchange(data.OverrideWalkAnimation, {}), true, false);
    return 1;
  }
  std::optional<float> phase = data.Animator->WalkPhase();
  if (!phase) {
    data.Animator->Play("Move", true, false);
    phase = data.Animator->WalkPhase();
  }
  if (!phase) return 1;
  const Curve& way = *data.MoveAnimationCurve;
  return (way.Evaluate(*phase) - way.Evaluate(Clamp01(*phase - kSlice))) / kSlice;
}

// Neither a crowd nor a corner that they cut leads the player's own off the road, where they would be lost.
bool Walk::MayStep(Vec3 step) const {
  if (Unit().IsEnemyCamp()) return true;
  const Tile* tile = TerrainManager::Instance().GetTileAt(Body().Position() + step);
  return tile && !tile->IsDeep();
}

// Pushed straight back by somebody ahead, it steps aside.
void Walk::GiveWay(Vec3 forward) {
  Vec3 push = Data().FrameMovement->GetMovement(MovementType::Player);
  if (push == Vec3()) return;
  if (Angle(push, forward) > 175) push = Cross(forward, Vec3::Up()).Normalized() * push.Length();
  if (MayStep(push)) Body().SetPosition(Body().Position() + push);
}

BT::Status OverrideTranslate::Execute() {
  const Vec3 way = Data().FrameMovement->GetMovement(MovementType::OverrideWalk);
  if (way == Vec3() || Data().IsLocked) return FAILURE;  // no leap leads out of a cage
  Data().Velocity = Time::Delta() > 0 ? way / Time::Delta() : Vec3();
  return SUCCESS;
}

BT::Status VerticalMove::Execute() {
  InternalBlackboardData& data = Data();
  const Tile* tile = TerrainManager::Instance().GetTile(data.CurrPos);
  if (data.ShootData.Flag || !tile) return SUCCESS;
  const float step = Time::Delta();
  data.Velocity.y += std::exchange(data.VelocityExtra.y, 0) + (data.Gravity - data.ExtraGravity) * step;
  Vec3 position = Body().Position();
  const float before = position.y;
  position.y += data.Velocity.y * step + data.FrameMovement->GetMovement(MovementType::Offset).y;

  const float stand = tile->CraftPos().y;
  data.IsUnderGround = position.y < stand;
  data.IsOnGround = position.y <= stand;
  if (const float floor = tile->BottomHeight(); position.y < floor) {
    position.y = floor;
    data.Velocity.y = 0;
  }
  if (position.y != before) Body().SetPosition(position);
  return SUCCESS;
}

BT::Status HorizontalMove::Execute() {
  InternalBlackboardData& data = Data();
  if (data.IsLocked) return SUCCESS;  // no jolt leads out of a cage
  Vec3 way = data.FrameMovement->GetMovement(MovementType::Offset) +
             InWind(data.Velocity + data.VelocityExtra) * Time::Delta();
  way.y = 0;
  if (way == Vec3()) return SUCCESS;
  if (data.IsIgnoreWall || !IsWallNear(way)) {
    Body().SetPosition(Body().Position() + way);
    return SUCCESS;
  }
  // One axis after the other, so that it slides along walls.
  const bool isBlockedX = MoveAxis({way.x, 0, 0});
  const bool isBlockedZ = MoveAxis({0, 0, way.z});
  if (isBlockedX || isBlockedZ) {
    data.Velocity = {0, data.Velocity.y, 0};
    data.VelocityExtra = {};
  }
  return SUCCESS;
}

// Only the wind's direction counts: what goes with it is faster, what goes against it slower.
Vec3 HorizontalMove::InWind(Vec3 velocity) const {
  if (Data().WindVelocity == Vec3()) return velocity;
  const ChemicalSystemConfig& config = ChemicalSystemConfig::Get();
  const Vec3 wind = Data().WindVelocity.Normalized();
  const float along = Dot(velocity, wind);
  const float factor = std::max(1 + Data().EnemyInfo->Mass() * config.Velocity2TranslateFactor * Sign(along),
                                config.MinVelocity);
  return velocity + wind * (along * (factor - 1));
}

// One look around spares most units their six rays, and one along its way the next steps' looks.
bool HorizontalMove::IsWallNear(Vec3 way) {
  constexpr float kStepsAhead = 10, kLonger = 0.02f;  // the next steps may be longer than this one
  const Shape& body = Data().Collider->GetShape();
  const Vec3 half{std::abs(body.half.x), std::abs(body.half.y), std::abs(body.half.z)};
  const bool isUpright = half.x + half.z < 0.001f && half.y > 0;
  const float reach = body.radius * (isUpright ? 1 : 2) + way.Length();
  const Bounds around{body.center, half + Vec3::One() * reach};
  const unsigned changes = Physics::Changes(WallMask());
  if (changes == m_wallChanges && m_clear.Contains(around)) return false;

  const auto isClear = [](const Bounds& room) {
    Collider* wall;
    return Physics::Overlaps(Shape::Box(room.center, room.extents), {&wall, 1}, WallMask()) == 0;
  };
  Bounds ahead = around;
  ahead.Include(around.Min() + way * kStepsAhead);
  ahead.Include(around.Max() + way * kStepsAhead);
  ahead.extents += Vec3::One() * kLonger;
  if (!isClear(ahead)) return !isClear(around);
  m_clear = ahead;
  m_wallChanges = changes;
  return false;
}

// True when a wall is in the way. One that is in a wall already has to be able to leave it.
bool HorizontalMove::MoveAxis(Vec3 way) {
  const Vec3 direction = way.Normalized();
  if (direction == Vec3()) return false;
  const Tile* tile = TerrainManager::Instance().GetTileAt(Body().Position());
  if (tile && !tile->IsWall() && IsWallAhead(Unit(), direction)) return true;
  Body().SetPosition(Body().Position() + way);
  return false;
}

BT::Status CollideWithWall::Execute() {
  constexpr float kPushOutRate = 20;
  InternalBlackboardData& data = Data();
  if (data.IsLocked || data.IsIgnoreWall) return SUCCESS;
  const Vec3 push = data.FrameMovement->GetMovement(MovementType::Wall);
  const Vec3 position = Body().Position();
  Vec3 target = position + push * Clamp01(Time::Delta() * kPushOutRate);
  const bool isInWall = IsInWall(target);
  m_timer = isInWall ? m_timer + Time::Delta() : 0;
  if (!isInWall) m_lastClear = target;
  if (isInWall) target = GetWallPushedPos(push.Normalized());
  if (target != position) Body().SetPosition(target);
  data.LastPosition = target;
  if (m_timer > SelfKillDuration) Unit().Kill(true);
  return SUCCESS;
}

bool CollideWithWall::IsInWall(Vec3 point) {
  const Tile* tile = TerrainManager::Instance().GetTileAt(point);
  if (!tile || tile->IsWall()) return true;
  if (tile->moveTile) return IsInside(point + kAnkle);
  const Vec3 from = tile->CraftPos() + Vec3::Up();
  const unsigned changes = Physics::Changes(WallMask());
  if (changes != m_look.wallChanges || from != m_look.from)
    m_look = {from, changes, bool(Physics::Raycast(from, Vec3::Up(), Physics::kEndless, WallMask()))};
  return m_look.isWall;
}

Vec3 CollideWithWall::GetWallPushedPos(Vec3 direction) {
  const Vec3 across = Cross(direction, Vec3::Up()).Normalized();
  for (const Vec3 way : {direction, -direction, across, -across}) {
    const auto space = RaycastSpace(Body().Position() + kAnkle, way, Unit().GetBodyRadius());
    // Behind the map's border there is space too.
    if (space && TerrainManager::Instance().GetTileAt(*space)) return *space - kAnkle;
  }
  // Between walls that touch each other the rays find nothing: back to where it has come from.
  const Vec3 here = Body().Position();
  if (direction == Vec3() || !m_lastClear || IsInWall(*m_lastClear)) return here;
  return {m_lastClear->x, here.y, m_lastClear->z};
}

}  // namespace game::Enemy::Behaviors
