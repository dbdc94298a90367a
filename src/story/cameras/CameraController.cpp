#include "story/cameras/CameraController.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/base/Random.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(CameraController)

void CameraController::Init() {
  using OneFlag = void (CameraController::*)(bool);
  using TwoFlags = void (CameraController::*)(bool, bool);
  auto& events = EventManager::Instance();
  events.AddEventListener(CameraEvent::SetOccupied,
                          {this, static_cast<OneFlag>(&CameraController::SetOccupied)});
  events.AddEventListener(CameraEvent::SetOccupied,
                          {this, static_cast<TwoFlags>(&CameraController::SetOccupied)});
  cameraControlMethods = {
      {typeid(LevelCamera), &levelCamera},         {typeid(LevelSelectorCamera), &levelSelectorCamera},
      {typeid(FreeCamera), &freeCamera},           {typeid(FocusCamera), &focusCamera},
      {typeid(FinalKillCamera), &finalKillCamera}, {typeid(SphereCamera), &sphereCamera}};
}

void CameraController::Use(CameraBase& mode) {
  if (currActiveCamera && currActiveCamera != &mode) currActiveCamera->SetActive(false);
  currActiveCamera = &mode;
  mode.SetActive(true);
}

Camera* CameraController::MainCamera() {
  if (!_camera) _camera = Camera::Main();
  return _camera;
}

void CameraController::SetOccupied(bool isOccupied, bool stopAllCameraCoroutines) {
  IsOccupied = isOccupied;
  m_flight.reset();
  if (isOccupied && stopAllCameraCoroutines) StopAllRoutines();
}

void CameraController::OccupyDuring(Tween flight) {
  EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, true);
  m_flight = flight;
}

void CameraController::StopFlights() {
  if (Camera* camera = MainCamera()) StopAllTweenImmediately(camera->GetTransform());
  ReleaseAfterFlight();
}

void CameraController::ReleaseAfterFlight() {
  if (m_flight && !m_flight->IsRunning())
    EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false);
}

void CameraController::OnFrame() {
  ReleaseAfterFlight();
  if (IsOccupied) return;
  if (currActiveCamera) currActiveCamera->Refresh();
  UpdateShake();
}

// Shaking

void CameraController::Shake(float duration, float interval, float intensity, bool isFade) {
  m_shakeDuration = m_shakeTimer = duration;
  m_shakeInterval = m_shakeIntervalTimer = interval;
  m_intensity = intensity;
  m_isShakeFade = isFade;
  m_isShaking = true;
}

void CameraController::UpdateShake() {
  if (!m_isShaking) return;
  Camera* camera = MainCamera();
  if (m_shakeTimer <= 0 || !camera) {
    m_isShaking = false;
    if (camera) camera->GetTransform().Translate(-m_shakeOffset, false);
    m_shakeOffset = {};
    return;
  }
  m_shakeTimer -= Time::Delta();
  m_shakeIntervalTimer += Time::Delta();
  if (m_shakeIntervalTimer > m_shakeInterval) {
    const float left = m_isShakeFade ? Clamp01(m_shakeTimer / m_shakeDuration) : 1;
    m_shakeIntervalTimer = 0;
    m_targetOffset = Random::InsideUnitSphere() * (m_intensity * left * left);
    return;
  }
  const float progress = m_shakeInterval > 0 ? m_shakeIntervalTimer / m_shakeInterval : 1;
  const Vec3 offset = Lerp(m_shakeOffset, m_targetOffset, progress);
  camera->GetTransform().Translate(offset - m_shakeOffset, false);
  m_shakeOffset = offset;
}

// Which cameras draw

void CameraController::SetCameraStack() {
  Camera& interface = UIManager::UICamera();
  interface.kind = CameraKind::Overlay;
  for (Camera* camera : Camera::All()) {
    if (camera == &interface || !camera->IsActiveAndEnabled()) continue;
    const bool isOverlay = camera->Owner().Name() == "UICamera";
    camera->kind = isOverlay ? CameraKind::Overlay : CameraKind::Base;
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
  if (m_isDisableMainRender || !main || main->kind != CameraKind::Base || main->stack.empty()) return;
  main->kind = CameraKind::Overlay;
  main->SetEnabled(false);
  main->stack[0]->kind = CameraKind::Base;
  m_isDisableMainRender = true;
}

void CameraController::EnableBaseCameraRender() {
  if (!std::exchange(m_isDisableMainRender, false)) return;
  Camera* main = MainCamera();
  if (!main) return;
  main->kind = CameraKind::Base;
  main->SetEnabled(true);
  for (const Ref<Camera>& camera : main->stack)
    if (camera) camera->kind = CameraKind::Overlay;
}

}  // namespace game
