// Carries an object along the shape of a spline that is stretched onto the way from the object to a target.
// Walls hold it up.
#pragma once

#include "core/FrameMovement.h"
#include "core/components/BezierSplineTransform.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace game {

class BezierLinePhysicsDrive : public Component {
 public:
  // From where the object is now.
  void InitByDuration(BezierSpline& spline, Vec3 target, float duration);
  void InitBySpeed(BezierSpline& spline, Vec3 target, float speed);
  // Stops without telling anybody.
  void Clear();

  bool Enable = false;
  bool IsEnablePhysics = true;
  bool IsFollowDirection = true;
  bool IsUnScaleTime = false;
  FIELDS(BezierLinePhysicsDrive, IsEnablePhysics, IsFollowDirection, IsUnScaleTime)
  Event<> OnCompleted;

  void OnCreate() override;
  void OnFixedStep() override;
  void OnContactStay(Collider& own, Collider& other) override;

 private:
  Ref<BezierSpline> m_bezierSpline;
  BezierSplineTransform m_way{nullptr};
  FrameMovement m_movement{false, false};
  Ref<Collider> m_collider;
  float m_factor = 1;  // by how much the way is longer than the spline's
  float m_timer = 0, m_lastTimer = 0, m_duration = 0;
};

}  // namespace game
