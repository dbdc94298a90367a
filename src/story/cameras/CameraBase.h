// One way to move the scene's main camera. CameraController owns them all and runs one at a time.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/base/Reflection.h"
#include "engine/input/Input.h"
#include "fx/tweens/Tween.h"
#include "story/cameras/GestureReader.h"

namespace game {

class CameraBase {
 public:
  virtual ~CameraBase() = default;

  float TransferDuration = 1;
  FIELDS(CameraBase, TransferDuration)

  bool IsActive() const { return m_isActive; }
  void SetActive(bool value);
  void Refresh() {
    if (!m_isActive) return;
    m_hand.Read();
    OnRefresh();
  }
  // Back to where the camera was.
  virtual void ResetCamera();
  // Flies there, and keeps the player from the camera meanwhile.
  void TransferTo_Lock(Vec3 targetPosition, Quat targetRotation);

 protected:
  // The main camera's transform. Throws without a camera.
  static Transform& Self();
  // Both places and turns in real time. Gives the tween of the turn, which ends last.
  static Tween FlyTo(Vec3 position, Quat rotation, float duration);
  // 1 while the first key is held, -1 for the second.
  static float KeyAxis(Key positive, Key negative);

  virtual void OnEnable() {}
  virtual void OnDisable() {}
  virtual void OnRefresh() {}

  GestureReader m_hand;  // of this frame
  Vec3 cameraPosBackup;
  Quat cameraRotBackup;

 private:
  bool m_isActive = false;
};

}  // namespace game
