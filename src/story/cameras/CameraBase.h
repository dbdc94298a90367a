// One way to move the scene's main camera. CameraController owns them all and runs one at a time.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace engine {
class Camera;
class Transform;
}  // namespace engine

namespace game {

class CameraBase {
 public:
  virtual ~CameraBase() = default;

  float TransferDuration = 1;

  bool IsActive() const { return m_isActive; }
  void SetActive(bool value);
  void Refresh() {
    if (m_isActive) OnRefresh();
  }
  // Back to where the camera was.
  virtual void ResetCamera();
  // Flies there, and keeps the player from the camera meanwhile.
  void TransferTo_Lock(Vec3 targetPosition, Quat targetRotation);

 protected:
  // The main camera's transform. Throws without a camera.
  static Transform& Self();
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  virtual void OnRefresh() {}

  Vec3 cameraPosBackup;
  Quat cameraRotBackup;

 private:
  bool m_isActive = false;
};

}  // namespace game
