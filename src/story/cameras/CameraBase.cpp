#include "story/cameras/CameraBase.h"

#include <stdexcept>

#include "core/EventIds.h"
#include "core/EventManager.h"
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
  value ? OnEnable() : OnDisable();
  m_isActive = value;
}

void CameraBase::ResetCamera() { Self().SetPositionAndRotation(cameraPosBackup, cameraRotBackup); }

void CameraBase::TransferTo_Lock(Vec3 targetPosition, Quat targetRotation) {
  EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, true);
  DoRotation(Self(), targetRotation, TransferDuration, TweenMode::Smooth).SetIsUnscaleTime(true);
  DoTranslate(Self(), targetPosition, TransferDuration, TweenMode::Smooth)
      .SetIsUnscaleTime(true)
      .OnCompleted([] { EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false); });
}

}  // namespace game
