#include "enemies/DeformController.h"

#include "enemies/EnemyController.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"

namespace game {

void DeformController::Deform(Vec3 scale, float duration) {
  Clear();
  m_controller.GetTransform().SetLocalScale(m_controller.NormalScale());
  m_deformTween = ScaleTo(scale);
  // It moves nothing, and only keeps the time.
  m_timerTween = ValueTween::To(
                     &m_controller, [] { return 0.0f; }, [](float) {}, 0, duration + EaseDuration)
                     .OnCompleted({this, &DeformController::onRecoverDeform});
}

void DeformController::onRecoverDeform() {
  if (m_controller.IsAlive()) ScaleTo(Vec3::One());
}

Tween DeformController::ScaleTo(Vec3 scale) {
  return DoScale(m_controller.GetTransform(), scale * m_controller.NormalScale(), EaseDuration)
      .SetCustomCurve("EnemyDeform");
}

void DeformController::Clear() {
  m_timerTween.StopImmediately();
  m_deformTween.StopImmediately();
}

}  // namespace game
