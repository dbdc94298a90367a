/*
 * Carries what the camera modes share: access to the main camera, switching on and off, and
 * flights that run on unscaled time, so they go on while the game is paused.
 */
#include "story/cameras/CameraBase.h"

#include <stdexcept>

#include "engine/picture/Camera.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "story/cameras/CameraController.h"

namespace game {

Transform& CameraBase::Self() {
  Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) throw std::runtime_error("the scene has no camera");
  return camera->GetTransform();
}

void CameraBase::SetActive(bool value) {
  if (value == m_isActive) return;
  // The flag changes after the hook, so IsActive still gives the old state inside OnEnable and
  // OnDisable.
  value ? OnEnable() : OnDisable();
  m_isActive = value;
}

void CameraBase::ResetCamera() { Self().SetPositionAndRotation(cameraPosBackup, cameraRotBackup); }

void CameraBase::TransferTo_Lock(Vec3 targetPosition, Quat targetRotation) {
  CameraController::Instance().OccupyDuring(FlyTo(targetPosition, targetRotation, TransferDuration));
}

Tween CameraBase::FlyTo(Vec3 position, Quat rotation, float duration) {
  DoTranslate(Self(), position, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
  return DoRotation(Self(), rotation, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
}

float CameraBase::KeyAxis(Key positive, Key negative) {
  // Both keys held cancel out to 0, as does neither.
  return static_cast<float>(Input::IsHeld(positive) - Input::IsHeld(negative));
}

}  // namespace game
