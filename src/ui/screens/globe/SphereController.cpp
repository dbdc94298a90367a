#include "ui/screens/globe/SphereController.h"

#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "story/cameras/CameraController.h"
#include "ui/UIUtilities.h"

namespace game {

REGISTER_CLASS(SphereController)

void SphereController::OnStart() {
  const Vec3 scale = GetTransform().WorldScale();
  if (const SphereCollider* collider = GetComponent<SphereCollider>())
    m_radius = collider->Radius() * std::min({scale.x, scale.y, scale.z});
}

void SphereController::Rest() {
  m_inertiaTimer = InertiaDuration;
  m_inertia = {};
  m_notControllFrame = kNoDrag;
}

void SphereController::OnFrame() {
  if (m_isRotating) return;
  m_isDragging = false;
  Drag();
  Coast();
}

Vec2 SphereController::Speed(Vec2 way, float seconds) const {
  if (seconds <= 0) return {};
  const Int2 screen = Screen::Size();
  const Vec2 speed{way.x / static_cast<float>(screen.x) / seconds * Sensitivity,
                   way.y / static_cast<float>(screen.y) / seconds * Sensitivity};
  return {Clamp(speed.x, -MaxVelocity, MaxVelocity), Clamp(speed.y, -MaxVelocity, MaxVelocity)};
}

void SphereController::Turn(Vec2 degrees) {
  GetTransform().Rotate({degrees.y, -degrees.x, 0}, false);
  m_isDragging = true;
}

// A drag that began on the globe goes on below the interface.
bool SphereController::IsTouched() const {
  if (Input::Touches().size() != 1 || !Input::IsHeld(0)) return false;
  if (m_notControllFrame != 1 && UIUtilities::IsOverUI()) return false;
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) return false;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  return static_cast<bool>(
      Physics::Raycast(ray.origin, ray.direction, Physics::kEndless, Layers::Mask({"LevelSelect"})));
}

void SphereController::Drag() {
  ++m_notControllFrame;
  if (!IsTouched()) return;
  const Vec2 pointer = Input::PointerPosition();
  const Vec2 way = pointer - std::exchange(m_lastPointerPos, pointer);
  if (std::exchange(m_notControllFrame, 0) != 1) {  // it begins
    m_ineThrTimer = 0;
    m_offsetRate = {};
    m_thresholdStartPos = pointer;
    return;
  }
  m_ineThrTimer += Time::Delta();
  if (m_ineThrTimer > InertiaThreshold) {
    m_ineThrTimer = InertiaThreshold;
    m_thresholdStartPos = pointer;
  }
  m_offsetRate = (m_offsetRate + Speed(way, Time::Delta()) * Time::Delta()) * 0.5f;
  Turn(m_offsetRate);
}

// The finger has just been lifted.
void SphereController::Release() {
  m_inertiaTimer = 0;
  // A touch too short to have a speed gives none.
  m_inertia = Speed(Input::PointerPosition() - m_thresholdStartPos, m_ineThrTimer);
}

void SphereController::Coast() {
  if (m_notControllFrame == 0) {
    m_inertia = {};
    m_inertiaTimer = InertiaDuration;
    return;
  }
  if (m_notControllFrame == 1) Release();
  if (m_inertiaTimer > InertiaDuration) m_inertia = {};
  if (m_inertia == Vec2{}) return;
  m_inertiaTimer += Time::Delta();
  const float share = InertiaCurve.Evaluate(1 - Clamp01(m_inertiaTimer / InertiaDuration));
  Turn(m_inertia * (share * Time::Delta()));
}

void SphereController::Rotate(Vec3 from, Vec3 target, float duration) {
  m_rotateTween.StopImmediately();
  const Quat goal = Quat::FromTo(from, target) * GetTransform().Rotation();
  m_isRotating = duration > 0.01f;
  if (!m_isRotating) {
    GetTransform().SetRotation(goal);
    return;
  }
  m_rotateTween = DoRotation(GetTransform(), goal, duration, TweenMode::Smooth).OnCompleted([this] {
    Rest();
    m_isRotating = false;
  });
}

}  // namespace game
