/*
 * Moves its object along the shape of a spline, turned and scaled to fit the way to a target. An
 * Init call sets the frame, the scale and the duration and switches the drive on; each fixed step
 * then adds the piece of the curve passed since the last one. Contacts with walls store a movement
 * that the step uses to reduce its own. As steps are added to the current position, what a wall
 * has held back isn't made up later.
 */
#include "core/drives/BezierLinePhysicsDrive.h"

#include "core/CollisionCalcalator.h"
#include "core/GameFunction.h"
#include "core/drives/Walls.h"
#include "engine/scene/BezierSpline.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(BezierLinePhysicsDrive)

namespace {

// Forward along the direction; the other two get shorter the nearer it comes to up.
Affine DirectionsOf(Vec3 forward, Vec3 up) {
  const Vec3 right = Cross(up, forward);
  return {right, Cross(forward, right), forward, {}};
}

// How much of an axis is in the vector.
float ShareOf(Vec3 axis, Vec3 vector) {
  // The axes may be shorter than 1, hence the squared length. When up and the direction are
  // parallel, an axis is zero and its share is 0.
  const float length = axis.LengthSquared();
  return length > 0 ? Dot(axis, vector) / length : 0;
}

}  // namespace

void BezierLinePhysicsDrive::OnCreate() { m_collider = GetComponent<Collider>(); }

void BezierLinePhysicsDrive::InitByDuration(BezierSpline& spline, Vec3 target, float duration) {
  m_bezierSpline = &spline;
  m_duration = duration;
  m_timer = m_lastTimer = 0;
  const Vec3 way = target - GetTransform().Position();
  const float chord = Distance(spline.Point(0), spline.Point(1));
  // A way of 10 over a chord of 5 gives 2. Without a chord the length of the way itself is the
  // factor.
  m_factor = chord > 0 ? way.Length() / chord : way.Length();
  m_matrix = DirectionsOf(way.Normalized(), Vec3::Up());
  Enable = true;
}

void BezierLinePhysicsDrive::InitBySpeed(BezierSpline& spline, Vec3 target, float speed) {
  // The 0 only fills the place until the next line, which needs the m_factor worked out here: a
  // spline of length 6, a factor of 2 and a speed of 3 give 4 seconds.
  InitByDuration(spline, target, 0);
  m_duration = spline.Length() * m_factor / speed;
}

void BezierLinePhysicsDrive::Clear() {
  Enable = false;
  m_factor = 1;
  m_timer = m_lastTimer = m_duration = 0;
}

void BezierLinePhysicsDrive::OnFixedStep() {
  if (!Enable) return;
  m_timer += IsUnScaleTime ? Time::UnscaledDelta() : Time::FixedDelta();
  // This comes before the divisions by m_duration, so a duration of 0 ends the drive here. The
  // negated comparison also ends it when the duration is not a number.
  if (!(m_timer < m_duration) || !m_bezierSpline) {
    OnCompleted();
    Enable = false;
    return;
  }
  const float t = m_timer / m_duration;
  // m_lastTimer still holds the time of the step before, so it may only be moved on at the end.
  const Vec3 step = m_bezierSpline->Point(t) - m_bezierSpline->Point(m_lastTimer / m_duration);
  const Vec3 move = AlongTheWay(step) * m_factor;
  const Vec3 wall = m_movement.GetMovement(MovementType::Wall);
  GetTransform().SetPosition(GetTransform().Position() + move - GameFunction::GetDirLength(move, -wall));
  if (IsFollowDirection)
    GetTransform().SetRotation(Quat::LookRotation(AlongTheWay(m_bezierSpline->Tangent(t))));
  m_lastTimer = m_timer;
}

// What is a part of the spline there is this here.
Vec3 BezierLinePhysicsDrive::AlongTheWay(Vec3 vector) const {
  // The spline's chord and up are read at each call, so changes to them count during the drive,
  // while m_matrix stays as Init set it.
  const Vec3 chord = (m_bezierSpline->Point(1) - m_bezierSpline->Point(0)).Normalized();
  const Affine spline = DirectionsOf(chord, m_bezierSpline->GetTransform().Up());
  return m_matrix.Vector(
      {ShareOf(spline.right, vector), ShareOf(spline.up, vector), ShareOf(spline.forward, vector)});
}

void BezierLinePhysicsDrive::OnContactStay(Collider& /*own*/, Collider& other) {
  if (!Enable || !IsEnablePhysics || !IsWall(other)) return;
  // Only stored here; OnFixedStep takes it into account when it moves the object.
  m_movement.SetMovement(CollisionCalcalator::CollideWithWall(m_collider, &other, true), MovementType::Wall);
}

}  // namespace game
