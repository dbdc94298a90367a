/*
 * A node here looks in the blackboard for a request, such as a velocity, an offset or a flag, and
 * works it off over the following steps. Push and throw requests are emptied as they are taken, so
 * each starts one movement, and a new one replaces the velocity left from the old. Pushed, Thrown
 * and Grabbed share ControlType: the last to set it drives the body, and Pushed and Thrown stop
 * their effects once it has changed. They and Shifted set velocities, which HorizontalMove and
 * VerticalMove turn into way, while Grabbed, DropDown and StickInGround place the body or its
 * parts themselves.
 */
#include "enemies/behaviour/DisplacementNodes.h"

#include "config/GlobalSetting.h"
#include "core/GameFunction.h"
#include "core/MathExt.h"
#include "core/TransformExt.h"
#include "core/Walls.h"
#include "enemies/AreaQueries.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/MoveNodes.h"
#include "enemies/skills/EnemySkillController.h"
#include "engine/physics/CapsuleCollider.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/MapPlaces.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapBase.h"

namespace game::Enemy::Behaviors {

namespace {

// Seen from above: where the way from a place along the direction meets the wall's border.
std::optional<Vec2> WallBorderAlong(const Collider& wall, Vec3 from, Vec3 direction) {
  using Vector3Ext::XZ;
  const Bounds bounds = wall.Bounds();
  // From outside the wall's rectangle a ray looks for the border. From inside, the way is cut with
  // the four edges instead.
  if (!GameFunction::IsInRect(XZ(from), XZ(bounds.center), XZ(bounds.Size()))) {
    const RayHit hit = Physics::Raycast(from + kAnkle, direction, Physics::kEndless, WallMask());
    return hit ? std::optional(XZ(hit.point)) : std::nullopt;
  }
  using namespace Vector2Ext;
  const std::array<Vec2, 4> corners{left_up, left_down, right_down, right_up};
  // The corners go round the rectangle, and the modulo leads the last edge from corner 3 back to
  // corner 0.
  const auto corner = [&](size_t i) { return XZ(bounds.center) + XZ(bounds.extents) * corners[i % 4]; };
  Vec2 point;
  for (size_t i = 0; i < corners.size(); ++i)
    if (GameFunction::LineIntersection2D(XZ(from), XZ(from + direction * 1000), corner(i), corner(i + 1),
                                         point))
      return point;
  return {};
}

}  // namespace

void Dust::Start(EnemyController& unit) {
  // Callers may ask for dust on each step; while one effect is held, no second is attached.
  if (!m_effect)
    m_effect = UnitEffects::Attach(unit, SharedEffect::kFallingDust, unit.GetTransform().Position());
}

bool Dust::Stop() {
  if (!m_effect) return false;
  std::exchange(m_effect, {})->Stop();
  return true;
}

BT::Status Pushed::Execute() {
  constexpr int kBlownByWind = 1104;
  constexpr float ROTATE_SPEED = 1080;
  InternalBlackboardData& data = Data();
  if (data.PushedVelocity != Vec3()) {
    data.ControlType = ControlType::Push;
    data.Velocity = std::exchange(data.PushedVelocity, {});
  }
  // Noted before Slide can end the push, so the step in which the unit stops still gives SUCCESS,
  // and the next one FAILURE.
  const bool isPushed = data.ControlType == ControlType::Push;
  if (isPushed) {
    if (!m_windEffect)
      m_windEffect = UnitEffects::Attach(Unit(), kBlownByWind, Unit().Center(), 2 * Unit().GetBodyRadius());
    if (!Slide()) {
      data.Velocity = {};
      data.ControlType = ControlType::None;
    }
    // The heavier the unit, the faster it spins: mass 0.5 turns by 0.5 * 0.02 * 1080 = 10.8 in a
    // step of 0.02 s.
    Body().Rotate(Vec3::Up() * (data.EnemyInfo->Mass() * Time::Delta() * ROTATE_SPEED), false);
  }
  const bool goesOn = data.ControlType == ControlType::Push;
  goesOn&& data.IsOnGround ? m_dust.Start(Unit()) : void(m_dust.Stop());
  if (!goesOn && m_windEffect) std::exchange(m_windEffect, {})->Stop();
  return isPushed ? SUCCESS : FAILURE;
}

// False when the slide ends.
bool Pushed::Slide() {
  InternalBlackboardData& data = Data();
  const Vec3 velocity = data.Velocity;
  // The ray starts at the centre, so half the body's width is added to this step's way: 0.3 + 5 *
  // 0.02 = 0.4 at speed 5.
  const float reach = data.Collider->Bounds().extents.x + velocity.Length() * Time::Delta();
  const RayHit wall = Physics::Raycast(Unit().Center(), velocity, reach, WallMask());
  if (wall && wall.distance > 0) {
    closeToWall(*wall.collider, velocity.Normalized());
    StunOnWall(velocity);
    return false;
  }
  const Vec3 direction = Flat(velocity).Normalized();
  // Friction has to be negative to brake. The slide ends once the velocity would turn round: at
  // speed 0.1 and friction -10, a step of 0.02 s gives 0.1 - 0.2 = -0.1, and the product with the
  // old velocity is no longer positive. It also ends when no horizontal velocity is left, as after
  // HorizontalMove was blocked.
  data.Velocity += direction * (data.Friction * Time::Delta());
  return direction != Vec3() && Dot(data.Velocity, velocity) > 0;
}

// Leaves the body's position a fifth of its radius short of the border, to match the flattening in
// StunOnWall. Without a border the unit stays where it is.
void Pushed::closeToWall(const Collider& wall, Vec3 direction) {
  constexpr float scaleFactor = 0.2f;  // it will be that flat
  const Vec3 position = Body().Position();
  if (const std::optional<Vec2> border = WallBorderAlong(wall, position, direction))
    Body().SetPosition(Vec3(border->x, position.y, border->y) -
                       direction * (scaleFactor * Data().Collider->Radius()));
}

void Pushed::StunOnWall(Vec3 velocity) {
  const auto [slowest, fastest, longest] = GlobalSetting::Get().WallStunParam;
  if (velocity.Length() < slowest) return;
  // The stun grows with the speed of impact: between 2 and 10 with a longest stun of 3 s, speed 6
  // is halfway and gives 1.5 s.
  const float duration = longest * InverseLerp(slowest, fastest, velocity.Length());
  Unit().Stun(duration);
  // Turned back along its way, the unit is flattened in the direction of the impact.
  Body().SetForward(-velocity);
  Unit().Deform({1, 1, 0.2f}, duration);
}

BT::Status Thrown::Execute() {
  constexpr float kSpinSpeed = 800;
  InternalBlackboardData& data = Data();
  if (data.ThrownVelocity != Vec3()) {
    data.ControlType = ControlType::Throw;
    data.Velocity = std::exchange(data.ThrownVelocity, {});
  }
  if (data.ControlType != ControlType::Throw) {
    // Stop gives true only if the unit was still flying, so one whose flight was taken over by
    // another control is set upright once. After a landing Land has done both already.
    if (m_dust.Stop()) Body().SetUp(Vec3::Up());
    return FAILURE;
  }
  const Vec3 direction = data.Velocity.Normalized();
  const bool isAtWall = data.HeadThrown && !data.IsIgnoreWall &&
                        IsWallAhead(Unit(), direction, (data.Velocity + data.VelocityExtra) * Time::Delta());
  // A throw usually starts on the ground, so being there counts as a landing only when the unit no
  // longer rises.
  if (isAtWall || (data.IsOnGround && data.Velocity.y <= 0)) {
    Land(isAtWall);
    return FAILURE;
  }
  m_dust.Start(Unit());
  if (data.HeadThrown) {
    Body().Rotate(Vec3::Up() * (kSpinSpeed * Time::Delta()));
    // After the spin the body is tilted until its up axis points along the flight, so that the
    // head leads.
    Body().SetRotation(Quat::FromTo(Body().Up(), direction) * Body().Rotation());
  }
  return SUCCESS;
}

void Thrown::Land(bool isAtWall) {
  InternalBlackboardData& data = Data();
  m_dust.Stop();
  data.ControlType = ControlType::None;
  data.Velocity = {};
  // One who leaps over walls can't be touched on his way.
  if (std::exchange(data.IsIgnoreWall, false) && !data.HeadThrown) Unit().SetAsControllable();
  if (!data.HeadThrown) return;
  // In flight the top points at the wall, so it has to be read before the body is set upright. The
  // blast comes last, from the final place.
  if (isAtWall) Body().SetPosition(Unit().Top());
  Body().SetUp(Vec3::Up());
  explode();
  if (!data.HeadThrownData.IsSuperThrow) return;
  Unit().SetAsControllable();
  data.IsStickInGround = true;
}

void Thrown::explode() {
  constexpr int kWideBlast = 1069;
  // Get may return a pointer into this copy when only the attacker's kind is left, so the copy has
  // to live until the loop is done.
  HeadThrownData blast = Data().HeadThrownData;
  if (blast.Damage == 0) return;
  const Vec3 center = Unit().Center();
  for (EnemyController* unit : CircleCollection::Collect(center, blast.Range))
    unit->GetDamage(blast.Damage, blast.Source.Get());
  if (blast.IsPlayEffect) UnitEffects::PlayAt(kWideBlast, center, 2 * blast.Range);
}

BT::Status Shooting::Execute() {
  if (!Data().ShootData.Flag) return FAILURE;
  // VerticalMove skips a unit that is being shot and would leave the old value standing.
  Data().IsOnGround = false;
  return SUCCESS;
}

Vec3 Shifted::Braking(Vec3 way) const { return Flat(way).Normalized() * Data().Friction; }

BT::Status Shifted::Execute() {
  InternalBlackboardData& data = Data();
  if (data.ShiftedOffset != Vec3()) {
    // As fast as it takes to make that way against friction and gravity.
    const Vec3 way = std::exchange(data.ShiftedOffset, {});
    // Speed follows from v = sqrt(2 * length * braking), axis by axis. For a way of (3, 0, 4) and
    // friction -10 the braking is (-6, 0, -8), which gives speeds 6 and 8: together 10, the same
    // direction as the way. Jolts add up in VelocityExtra.
    const Vec3 braking = Braking(way);
    const auto speed = [](float length, float slowing) { return std::sqrt(std::abs(2 * length * slowing)); };
    data.VelocityExtra += Vec3(Sign(way.x) * speed(way.x, braking.x), speed(way.y, data.Gravity),
                               Sign(way.z) * speed(way.z, braking.z));
    data.IsShifted = true;
  }
  if (!data.IsShifted) return FAILURE;
  const Vec3 slower = data.VelocityExtra + Braking(data.VelocityExtra) * Time::Delta();
  // The jolt is over when braking would reverse it, or when nothing is left, as after a purely
  // vertical one whose y VerticalMove has taken.
  data.IsShifted = Dot(slower, data.VelocityExtra) > 0;
  data.VelocityExtra = data.IsShifted ? slower : Vec3();
  return SUCCESS;
}

BT::Status DropDown::Execute() {
  InternalBlackboardData& data = Data();
  // The pull lasts for one step only. A field has to renew it each time, or the body begins to
  // rise.
  const float pull = std::exchange(data.ExtraGravity, 0);
  SetInDropDown(pull != 0 && data.FlyOffset.y > 0.1f);
  if (pull == 0) {
    if (data.FlyOffset.y > data.FlyHeight)
      Lift(std::min(std::abs(data.Gravity * Time::Delta()), data.FlyOffset.y - data.FlyHeight));
    return FAILURE;
  }
  // The body sinks no further than the ground: with 0.1 left and a pull of 20, a step of 0.02 s
  // would make 0.4 but is cut to 0.1.
  if (data.FlyHeight > 0) Lift(-std::min(std::abs(pull * Time::Delta()), data.FlyHeight));
  return SUCCESS;
}

// The unit's own position stays on the ground.
void DropDown::Lift(float way) {
  // FlyHeight, the visible parts and the collider have to move by the same amount, or hits would
  // miss the body that is seen.
  const Vec3 by = Vec3::Up() * way;
  Data().FlyHeight += way;
  for (Transform* part : Body().Children()) part->SetLocalPosition(part->LocalPosition() + by);
  Data().Collider->SetCenter(Data().Collider->Center() + by);
}

void DropDown::SetInDropDown(bool isIn) {
  constexpr const char* kSound = "trap_hit_gravity";
  if (std::exchange(m_inDropDown, isIn) == isIn) return;
  if (isIn)
    AudioManager::Instance().PlayAudio(AudioType::trap_hit_gravity, {.name = kSound});
  else
    AudioManager::Instance().StopAudio(kSound);
}

BT::Status Locked::Execute() {
  LockData& lock = Data().LockData;
  // Remembers the lock until its end has been reported, even if somebody else clears the flag.
  m_isHeld |= lock.Flag;
  // Time runs only for a timed lock. One with duration 0 ends within its first step, and its
  // callback still runs.
  if (lock.Flag && !lock.NonTimeLocked && (lock.Duration -= Time::Delta()) < 0) {
    lock.Flag = false;
    lock.Duration = 0;
  }
  // While its skill works, one sees what it does.
  if (!lock.Flag || Data().SkillController->IsReleasing())
    m_still.Release();
  else if (!m_still)
    m_still = Data().Animator->Pause();
  if (lock.Flag) return SUCCESS;
  // Cleared before the call, so each lock reports its end once.
  if (std::exchange(m_isHeld, false) && lock.LockCompletedCallback) lock.LockCompletedCallback();
  return FAILURE;
}

BT::Status Grabbed::Execute() {
  InternalBlackboardData& data = Data();
  GrabData& grab = data.GrabData;
  if (!grab.GrabPoint) {
    m_runtime = 0;
    // Another control that has been set meanwhile is left alone.
    if (data.ControlType != ControlType::Grab) return FAILURE;
    data.ControlType = ControlType::None;
    return SUCCESS;
  }
  m_runtime += Time::Delta();
  Body().SetPosition(grab.GrabPoint->Position());
  data.ControlType = ControlType::Grab;
  // A trap with an Info lets go of masses below MassThreshold after mass * MoveWeight seconds:
  // mass 2 at weight 0.5 after 1 s. Heavier ones stay until GrabPoint is emptied elsewhere.
  if (const TrapinfoConfigBase* grapple = grab.Trap ? grab.Trap->Info.get() : nullptr) {
    const float mass = data.EnemyInfo->Mass();
    if (mass < grapple->Get<float>("MassThreshold") && m_runtime > mass * grapple->Get<float>("MoveWeight"))
      grab.GrabPoint = nullptr;
  }
  return SUCCESS;
}

BT::Status StickInGround::Execute() {
  if (!IsRunning()) {
    if (!Data().IsStickInGround) return FAILURE;
    Stick();
  }
  m_timer += Time::Delta();
  if (m_timer <= DURATION) return RUNNING;
  Recovery();
  // Kept until now, so that HasDisplacementRequests stays true while the unit is stuck.
  Data().IsStickInGround = false;
  return SUCCESS;
}

void StickInGround::Stick() {
  constexpr int kStuckInGround = 1107;
  constexpr float kShareAboveGround = 0.7f;
  // The height is measured before the body is turned over. If a unit 2 high has its position at
  // its feet, that is 0.7 * 2 = 1.4: upside down at 1.4 above the ground, its head reaches 0.6
  // below.
  Vec3 ground = Body().Position();
  const float height =
      Distance(Unit().Bottom() + Vec3::Up() * (kShareAboveGround * Unit().GetBodyHeight()), ground);
  ground.y = WalkingHeight();
  m_timer = 0;
  Body().SetUp(-Vec3::Up());
  Body().SetPosition(ground + Vec3::Up() * height);
  m_still = Data().Animator->Pause();
  Unit().SetAsUncontrollable();
  CameraController::Instance().Shake(0.3f, 0.04f, 0.1f, true);
  m_effect = UnitEffects::Attach(Unit(), kStuckInGround, ground);
  UnitEffects::PlayAt(SharedEffect::kHeavyImpact, ground + Vec3::Up() * 0.1f);
  AudioManager::Instance().PlayAudio(AudioType::tool_slingshot_hit);
}

void StickInGround::Recovery() {
  Body().SetUp(Vec3::Up());
  // Stick has raised the position, so without this the upright unit would stand in the air.
  TransformExt::SetPositionY(Body(), WalkingHeight());
  m_still.Release();
  Unit().SetAsControllable();
  Unit().Shifted(Vec3::Up(), 1, true, nullptr);
  m_effect.Stop();
}

}  // namespace game::Enemy::Behaviors
