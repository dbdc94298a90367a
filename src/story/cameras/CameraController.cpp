/*
 * Runs one camera mode per frame and lays the shake over it, unless somebody occupies the camera.
 * Occupation comes from holds, taken by callers, by the SetOccupied events or by a flight, and
 * m_holds reports it through IsOccupied. The rest arranges which cameras draw, by changing their
 * kind and the main camera's stack.
 */
#include "story/cameras/CameraController.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/picture/Camera.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(CameraController)

void CameraController::Init() {
  using OneFlag = void (CameraController::*)(bool);
  using TwoFlags = void (CameraController::*)(bool, bool);
  auto& events = EventManager::Instance();
  // The casts pick one of the two SetOccupied overloads, which the bare name would leave
  // ambiguous.
  events.AddEventListener(CameraEvent::SetOccupied,
                          {this, static_cast<OneFlag>(&CameraController::SetOccupied)});
  events.AddEventListener(CameraEvent::SetOccupied_StopRoutines,
                          {this, static_cast<TwoFlags>(&CameraController::SetOccupied)});
  cameraControlMethods = {
      {typeid(LevelCamera), &levelCamera},         {typeid(LevelSelectorCamera), &levelSelectorCamera},
      {typeid(FreeCamera), &freeCamera},           {typeid(FocusCamera), &focusCamera},
      {typeid(FinalKillCamera), &finalKillCamera}, {typeid(SphereCamera), &sphereCamera}};
}

void CameraController::Use(CameraBase& mode) {
  // The old mode is switched off before the new one goes on, so two are never active together.
  // Choosing the current mode again changes nothing, since SetActive ignores an unchanged value.
  if (currActiveCamera && currActiveCamera != &mode) currActiveCamera->SetActive(false);
  currActiveCamera = &mode;
  mode.SetActive(true);
}

Camera* CameraController::MainCamera() {
  if (!_camera) _camera = Camera::Main();
  return _camera;
}

Hold CameraController::HoldCamera(bool stopAllCameraCoroutines) {
  if (stopAllCameraCoroutines) StopAllRoutines();
  return m_holds.Take();
}

void CameraController::SetOccupied(bool isOccupied, bool stopAllCameraCoroutines) {
  constexpr const char* kSwitch = "SetOccupied";
  if (!isOccupied) return m_holds.Drop(kSwitch);
  if (stopAllCameraCoroutines) StopAllRoutines();
  m_holds.Keep(kSwitch);
}

void CameraController::ForgetHolds() {
  m_holds.Forget();
  m_flight.reset();
  IsOccupied = false;
}

// The new hold is taken before the old flight is replaced and gives up its own, so the camera
// doesn't come free between two flights.
void CameraController::OccupyDuring(Tween flight) { m_flight = {flight, HoldCamera()}; }

void CameraController::StopFlights() {
  // The tweens have to stop first: ReleaseAfterFlight lets go only of a flight whose tween no
  // longer runs.
  if (Camera* camera = MainCamera()) StopAllTweenImmediately(camera->GetTransform());
  ReleaseAfterFlight();
}

void CameraController::ReleaseAfterFlight() {
  if (m_flight && !m_flight->tween.IsRunning()) m_flight.reset();
}

void CameraController::OnFrame() {
  // Comes before the check, so that a flight that has just ended doesn't cost the mode another
  // frame.
  ReleaseAfterFlight();
  if (IsOccupied) return;
  if (currActiveCamera) currActiveCamera->Refresh();
  UpdateShake();
}

// Shaking

void CameraController::Shake(float duration, float interval, float intensity, bool isFade) {
  m_shake.Start(duration, interval, intensity, isFade);
}

void CameraController::UpdateShake() {
  if (!m_shake.IsShaking()) return;
  // Moves by the change of offset rather than the offset itself, which keeps what the mode did to
  // the camera. From 0.2 to -0.1 on one axis, it shifts by -0.3.
  const Vec3 before = m_shake.Offset();
  if (!MainCamera())
    m_shake = {};
  else if (m_shake.Step())
    MainCamera()->GetTransform().Translate(m_shake.Offset() - before, false);
}

// Which cameras draw

void CameraController::SetCameraStack() {
  Camera& interface = UIManager::UICamera();
  interface.kind = CameraKind::Overlay;
  for (Camera* camera : Camera::All()) {
    if (camera == &interface || !camera->IsActiveAndEnabled()) continue;
    const bool isOverlay = camera->Owner().Name() == "UICamera";
    camera->kind = isOverlay ? CameraKind::Overlay : CameraKind::Base;
    // The count keeps the interface from being stacked twice when this runs again.
    if (!isOverlay && !std::count(camera->stack.begin(), camera->stack.end(), &interface))
      camera->stack.push_back(&interface);
  }
}

void CameraController::AttachToMainCamera(Camera& camera) {
  Camera* main = MainCamera();
  if (!main || camera.kind != CameraKind::Overlay ||
      std::count(main->stack.begin(), main->stack.end(), &camera))
    return;
  main->stack.push_back(&camera);
}

void CameraController::RemoveAtMainCamera(Camera& camera) {
  if (Camera* main = MainCamera()) std::erase(main->stack, &camera);
}

void CameraController::DisableBaseCameraRender() {
  Camera* main = MainCamera();
  // Needs a stacked camera, because the first one takes over as base while the main camera is off.
  if (m_isDisableMainRender || !main || main->kind != CameraKind::Base || main->stack.empty()) return;
  main->kind = CameraKind::Overlay;
  main->SetEnabled(false);
  main->stack[0]->kind = CameraKind::Base;
  m_isDisableMainRender = true;
}

void CameraController::EnableBaseCameraRender() {
  // The flag is cleared even when the main camera is gone, so a call without a matching disable
  // does nothing.
  if (!std::exchange(m_isDisableMainRender, false)) return;
  Camera* main = MainCamera();
  if (!main) return;
  main->kind = CameraKind::Base;
  main->SetEnabled(true);
  for (const Ref<Camera>& camera : main->stack)
    if (camera) camera->kind = CameraKind::Overlay;
}

}  // namespace game
