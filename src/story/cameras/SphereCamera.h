#pragma once

#include <functional>

#include "engine/scene/Object.h"
#include "story/cameras/CameraBase.h"

namespace game {

// Looks at the globe of the levels from nearby or from afar, which the player switches with two fingers, and
// flies to a level.
class SphereCamera : public CameraBase {
 public:
  float SwitchScrollThreshold = 1;  // how fast the fingers must part or meet, in pixels a second
  FIELDS_EXTENDING(SphereCamera, CameraBase, SwitchScrollThreshold)

  void Init(Transform* nearPoint, Transform* farPoint);
  void SwitchViewPos(bool isNear, bool isAnimation, bool isIgnoreUI);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRefresh() override;

 private:
  enum class SwitchType { Far, Near, None };
  void MoveTo(Vec3 target, Quat rotation, float duration, std::function<void()> onCompleted);
  void ResetTransform(bool isAnimation) { SwitchViewPos(m_isNear, isAnimation, true); }
  // 0 at the near point, 1 at the far one.
  float GetScaleFactor();
  bool IsSwitching();
  void Pinch();

  static constexpr float kRefreshBroadcastTime = 2;  // a switch counts as going on for so long after its end

  Ref<Transform> m_nearPoint, m_farPoint;
  bool m_isNear = true;
  SwitchType m_switchType = SwitchType::None;
  bool m_isMove = false;  // on its way to a level
  bool m_isInSwitchTween = false;
  float m_timer = 0;
};

}  // namespace game
