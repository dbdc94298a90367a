/*
 * Flies the camera to a pose and, on being disabled, back to the one it started from. Init has to
 * note that pose before the flight sets off, and both events hang on that flight alone, as the
 * return passes no callback.
 */
#include "story/cameras/FocusCamera.h"

#include "core/EventManager_.h"
#include "core/events/TutorialEvent.h"
#include "core/events/ui/EnemyShow.h"

namespace game {

void FocusCamera::Init(Vec3 targetPos, Quat targetRotation, float duration) {
  m_camera = &Self();
  posTemp = Self().Position();
  rotTemp = Self().Rotation();
  TranslateCamera(targetPos, targetRotation, duration, [] {
    EventManager_::Instance().DispatchEvent<UIEvent::EnemyShowCameraDone>();
    EventManager_::Instance().DispatchEvent<TutorialEvent::ShowTarget>();
  });
}

void FocusCamera::TranslateCamera(Vec3 targetPos, Quat targetRotation, float TranslateTime,
                                  Delegate<void()> callback) {
  Tween flight = FlyTo(targetPos, targetRotation, TranslateTime);
  if (callback) flight.OnCompleted(std::move(callback));
}

void FocusCamera::OnDisable() {
  // Before an Init there is no pose to return to.
  if (m_camera) TranslateCamera(posTemp, rotTemp, 0.1f);
}

}  // namespace game
