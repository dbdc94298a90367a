/*
 * Flies the camera to an offset from the place of the kill and keeps it turned towards that place
 * in every refresh, until the movement is stopped or another mode takes over.
 */
#include "story/cameras/FinalKillCamera.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/MapPlaces.h"
#include "story/cameras/CameraController.h"

namespace game {

void FinalKillCamera::Init(Vec3 killPosition, float duration) {
  m_targetPos = OnWalkingHeight(killPosition);
  // Must come before the new tween, since it stops all tweens on the main camera's transform.
  CameraController::Instance().StopFlights();
  m_moveTween =
      DoTranslate(Self(), m_targetPos + Offset, duration, TweenMode::Smooth).SetCustomCurve("FinalKill");
}

void FinalKillCamera::StopMovement() {
  m_isStopMovement = true;
  m_moveTween.StopImmediately();
}

void FinalKillCamera::OnRefresh() {
  // Self throws without a main camera, hence the check.
  if (!m_isStopMovement && CameraController::Instance().MainCamera()) Self().LookAt(m_targetPos);
}

void FinalKillCamera::OnEnable() {
  m_isStopMovement = false;
  auto& events = EventManager::Instance();
  events.AddEventListener(CameraEvent::FinalKillCamera_Pause, {this, &FinalKillCamera::Pause});
  events.AddEventListener(CameraEvent::FinalKillCamera_Continue, {this, &FinalKillCamera::Continue});
}

void FinalKillCamera::OnDisable() {
  // The tween runs apart from OnRefresh and would go on pulling the camera under the next mode.
  m_moveTween.StopImmediately();
  EventManager::Instance().RemoveEvent(CameraEvent::FinalKillCamera_Pause);
  EventManager::Instance().RemoveEvent(CameraEvent::FinalKillCamera_Continue);
}

}  // namespace game
