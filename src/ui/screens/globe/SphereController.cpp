/*
 * Each frame either drags the globe, turns a drag that has just ended into inertia, or coasts on
 * that inertia, unless a turn by the game is running, which shuts all of this out. Dragging and
 * coasting both go through Turn, which marks the frame as moving for IsCharging.
 */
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
  // The smallest axis counts: a radius of 0.5 at scale (2, 2, 3) gives 1. Without a collider it
  // stays 0.
  if (const SphereCollider* collider = GetComponent<SphereCollider>())
    m_radius = collider->Radius() * std::min({scale.x, scale.y, scale.z});
}

void SphereController::Rest() {
  m_inertia = {};
  m_dragStart.reset();
}

void SphereController::OnFrame() {
  if (m_isRotating) return;
  m_isDragging = false;
  m_hand.Read();
  // A touch that begins on the UI must not turn the globe behind it.
  if (m_hand.Begins() && UIUtilities::IsOverUI()) m_hand.Ignore();
  if (IsTouched()) return Drag();
  if (m_dragStart) Release();
  Coast();
}

Vec2 SphereController::Speed(Vec2 way, float seconds) const {
  if (seconds <= 0) return {};
  const Int2 screen = Screen::Size();
  // A quarter of the width in 0.5 seconds gives 0.25 / 0.5 * 100 = 50 at the default sensitivity;
  // half of it in 0.25 seconds would give 200 and is cut to 100.
  const Vec2 speed{way.x / static_cast<float>(screen.x) / seconds * Sensitivity,
                   way.y / static_cast<float>(screen.y) / seconds * Sensitivity};
  return {Clamp(speed.x, -MaxVelocity, MaxVelocity), Clamp(speed.y, -MaxVelocity, MaxVelocity)};
}

void SphereController::Turn(Vec2 degrees) {
  GetTransform().Rotate({degrees.y, -degrees.x, 0}, false);
  m_isDragging = true;
}

bool SphereController::IsTouched() const {
  const Camera* camera = CameraController::Instance().MainCamera();
  if (m_hand.Fingers() != 1 || !camera) return false;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  return static_cast<bool>(
      Physics::Raycast(ray.origin, ray.direction, Physics::kEndless, Layers::Mask({"LevelSelect"})));
}

void SphereController::Drag() {
  m_inertia = {};
  if (!m_dragStart) {
    m_dragStart = Input::PointerPosition();
    m_dragTime = 0;
    m_offsetRate = {};
    return;
  }
  m_dragTime += Time::Delta();
  // Halving the sum smooths the drag: steady steps of 2 degrees give 1, 1.5, 1.75 and so on
  // towards 2.
  m_offsetRate = (m_offsetRate + Speed(m_hand.Moved(), Time::Delta()) * Time::Delta()) * 0.5f;
  Turn(m_offsetRate);
}

// The finger has just been lifted, or has left the globe. Only a flick lets it coast, and a touch too short
// to have a speed gives none.
void SphereController::Release() {
  const Vec2 way = Input::PointerPosition() - *std::exchange(m_dragStart, std::nullopt);
  m_inertia = m_dragTime > InertiaThreshold ? Vec2() : Speed(way, m_dragTime);
  m_inertiaTimer = 0;
}

void SphereController::Coast() {
  if (m_inertiaTimer > InertiaDuration) m_inertia = {};
  if (m_inertia == Vec2{}) return;
  m_inertiaTimer += Time::Delta();
  // With the linear curve, a quarter of the duration leaves 0.75 of the speed.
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
    // Drops a drag or inertia from before the turn, which OnFrame would otherwise go on with once
    // unlocked.
    Rest();
    m_isRotating = false;
  });
}

}  // namespace game
