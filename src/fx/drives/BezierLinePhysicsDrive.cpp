/*
 * Moves an object step by step along a spline that is turned and scaled to reach from its start to
 * a target. InitByDuration or InitBySpeed sets this up and switches the drive on. OnFixedStep then
 * adds the curve's progress since the last step until the time is up. Wall contacts leave a
 * movement in m_movement that the steps take into account.
 */
#include "fx/drives/BezierLinePhysicsDrive.h"

#include "core/CollisionCalcalator.h"
#include "core/GameFunction.h"
#include "core/Walls.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(BezierLinePhysicsDrive)

void BezierLinePhysicsDrive::OnCreate() { m_collider = GetComponent<Collider>(); }

void BezierLinePhysicsDrive::InitByDuration(BezierSpline& spline, Vec3 target, float duration) {
  m_bezierSpline = &spline;
  m_duration = duration;
  m_timer = m_lastTimer = 0;
  const Vec3 start = GetTransform().Position();
  const float way = Distance(start, target);
  const float chord = Distance(spline.Point(0), spline.Point(1));
  // For a target 10 away and spline ends 4 apart the factor is 2.5; ends that coincide would
  // divide by zero.
  m_factor = chord > 0 ? way / chord : way;
  m_way = BezierSplineTransform(&spline);
  m_way.SetSpace(start, target, Vec3::Up());
  Enable = true;
}

void BezierLinePhysicsDrive::InitBySpeed(BezierSpline& spline, Vec3 target, float speed) {
  // Sets m_factor, which the duration needs: a length of 8 with factor 2.5 at speed 5 takes 4
  // seconds.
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
  // A duration of zero ends here too, before anything is divided by it.
  if (!(m_timer < m_duration) || !m_bezierSpline) {
    OnCompleted();
    Enable = false;
    return;
  }
  const float t = m_timer / m_duration;
  // Only the difference is added, so what a wall held back isn't made up for later.
  const Vec3 step = m_bezierSpline->Point(t) - m_bezierSpline->Point(m_lastTimer / m_duration);
  const Vec3 move = m_way.Turn(step) * m_factor;
  const Vec3 wall = m_movement.GetMovement(MovementType::Wall);
  GetTransform().SetPosition(GetTransform().Position() + move - GameFunction::GetDirLength(move, -wall));
  if (IsFollowDirection) GetTransform().SetRotation(Quat::LookRotation(m_way.GetTangent(t)));
  m_lastTimer = m_timer;
}

void BezierLinePhysicsDrive::OnContactStay(Collider& /*own*/, Collider& other) {
  if (!Enable || !IsEnablePhysics || !IsWall(other)) return;
  m_movement.SetMovement(CollisionCalcalator::CollideWithWall(m_collider, &other, true), MovementType::Wall);
}

}  // namespace game
