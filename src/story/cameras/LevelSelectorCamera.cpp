/*
 * Holds the camera at a fixed angle and distance from a pivot and only pans it: the refresh reads
 * the hand, drags and eases, without turn, zoom or keys. MoveToTarget answers an event and glides
 * pivot and camera by the same way. Init has to run first, since it makes the pivot.
 */
#include "story/cameras/LevelSelectorCamera.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "story/cameras/CameraController.h"

namespace game {

void LevelSelectorCamera::Init(Vec3 pivot, Bounds bounds) {
  MakeCenter();
  translateRange = bounds;
  center->SetPosition({pivot.x, bounds.center.y + 0.5f, pivot.z});
  const Quat view = Quat::Euler(viewAngle, 0, 0);
  Self().SetPositionAndRotation(center->Position() - view.Forward() * viewDistance, view);
  ResetControl();
  FollowSensitivity();
}

void LevelSelectorCamera::OnEnable() {
  EventManager::Instance().AddEventListener(CameraEvent::LevelSelectorCamera_MoveToTarget,
                                            {this, &LevelSelectorCamera::MoveToTarget});
}

void LevelSelectorCamera::OnDisable() {
  EventManager::Instance().RemoveEvent(CameraEvent::LevelSelectorCamera_MoveToTarget);
}

void LevelSelectorCamera::OnRefresh() {
  if (!center) return;
  ReadHand();
  Drag();
  EasePan();
}

void LevelSelectorCamera::MoveToTarget(Transform* target, std::function<void()> onCompleted) {
  if (!target || !center) return;
  const auto arrive = [onCompleted] {
    CameraController::Instance().EndFlight();
    if (onCompleted) onCompleted();
  };
  // Only the level part counts, so both keep their height: from a pivot at (0, 1, 0) to a target
  // at (3, 9, 4) the way is (3, 0, 4).
  const Vec3 way = ProjectOnPlane(target->Position() - center->Position(), Vec3::Up());
  // Already there, so the completion runs at once.
  if (way == Vec3()) return arrive();
  DoTranslate(*center, center->Position() + way, autoMoveTime, TweenMode::Smooth);
  CameraController::Instance().OccupyDuring(
      DoTranslate(Self(), Self().Position() + way, autoMoveTime, TweenMode::Smooth).OnCompleted(arrive));
}

}  // namespace game
