/*
 * Scales a mark by how squarely its place on the globe faces the camera, with a short tween when
 * it comes into or goes out of sight.
 */
#include "ui/screens/levels/GlobeMark.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/picture/Camera.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/screens/globe/LevelSelector.h"

namespace game {

bool GlobeMark::IsViewMoving() {
  const auto isSwitching = EventManager::Instance().DispatchUniqueEvent(CameraEvent::SphereCamera_SwitchView);
  return isSwitching.value_or(false) ||
         (LevelSelector::Exists() && LevelSelector::Instance().Controller->IsCharging());
}

void GlobeMark::Follow(Transform* place, Vec3 above, Transform* globe, bool isSeen) {
  target = place;
  offset = above;
  FollowSphere = globe;
  m_isShowAnimation = false;
  m_lastVisibilityState = isSeen && FacesCamera();
  StopAllTweenImmediately(GetTransform());
  GetTransform().SetLocalScale(Vec3::One() * (m_lastVisibilityState ? calScale() : 0));
}

float GlobeMark::Facing() const {
  const Camera* camera = Camera::Main();
  // Without a camera, place or globe the mark counts as lying behind the globe.
  if (!camera || !target || !FollowSphere) return -1;
  const Vec3 place = target->Position();
  return -Dot((place - camera->GetTransform().Position()).Normalized(),
              (place - FollowSphere->Position()).Normalized());
}

void GlobeMark::Resize(bool isSeen) {
  // At MaxSize 1 the rim gives 0.3, a facing of 0.5 gives 0.65 and straight on gives 1.
  const Vec3 size = Vec3::One() * (isSeen ? MaxSize * calScale() : 0);
  if (std::exchange(m_lastVisibilityState, isSeen) != isSeen) {
    m_isShowAnimation = true;
    DoScale(GetTransform(), size, 0.2f).OnCompleted([this] { m_isShowAnimation = false; });
  }
  // While the tween runs, setting the size here would fight it.
  if (!m_isShowAnimation) GetTransform().SetLocalScale(size);
}

}  // namespace game
