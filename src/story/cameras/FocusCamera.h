#pragma once

#include "engine/base/Delegate.h"
#include "engine/scene/Transform.h"
#include "story/cameras/CameraBase.h"

namespace game {

// Flies to a pose, for a show, a dialogue or a lesson, and back when it is left. In real time.
class FocusCamera : public CameraBase {
 public:
  // Sets off at once. UIEvent::EnemyShowCameraDone and TutorialEvent::ShowTarget tell of its arrival.
  void Init(Vec3 targetPos, Quat targetRotation, float duration);
  void TranslateCamera(Vec3 targetPos, Quat targetRotation, float TranslateTime,
                       Delegate<void()> callback = nullptr);

 protected:
  void OnDisable() override;

 private:
  Ref<Transform> m_camera;  // that has flown; the next scene has another
  Vec3 posTemp;
  Quat rotTemp;
};

}  // namespace game
