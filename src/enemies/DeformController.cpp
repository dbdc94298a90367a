/*
 * Eases a unit to a squashed shape, holds it there and eases it back. Deform starts one tween for
 * the shape and one as a timer, whose end starts the way back if the unit is still alive.
 */
#include "enemies/DeformController.h"

#include "enemies/EnemyController.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/ValueTween.h"

namespace game {

// With a duration of 2, the way back starts after 2.4 seconds, as the first 0.4 go into the
// squash.
void DeformController::Deform(Vec3 scale, float duration) {
  Clear();
  // SquashTo starts from m_shape, so a new squash begins at the normal shape.
  m_shape = Vec3::One();
  m_deformTween = SquashTo(scale);
  // It moves nothing, and only keeps the time.
  m_timerTween = ValueTween::To(
                     &m_controller, [] { return 0.0f; }, [](float) {}, 0, duration + EaseDuration)
                     .OnCompleted({this, &DeformController::onRecoverDeform});
}

void DeformController::onRecoverDeform() {
  if (m_controller.IsAlive()) m_deformTween = SquashTo(Vec3::One());
}

Tween DeformController::SquashTo(Vec3 shape) {
  const auto apply = [this](Vec3 now) {
    m_shape = now;
    m_controller.GetTransform().SetLocalScale(now * m_controller.NormalScale());
  };
  return ValueTween::To(
             &m_controller, [this] { return m_shape; }, apply, shape, EaseDuration)
      .SetCustomCurve("EnemyDeform");
}

void DeformController::Clear() {
  m_timerTween.StopImmediately();
  m_deformTween.StopImmediately();
}

}  // namespace game
