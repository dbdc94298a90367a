/*
 * Moves the camera between a near and a far pose, by a quick pinch or a call of SwitchViewPos, and
 * to other poses when an event asks for it. Init has to supply both points before a switch or
 * GetScaleFactor can use them. While a MoveTo runs, m_isMove holds off switches; a switch under
 * way turns away a repeat to the same end but not the opposite one. m_timer makes IsSwitching stay
 * true for a while after an animated switch.
 */
#include "story/cameras/SphereCamera.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/UIUtilities.h"

namespace game {

void SphereCamera::Init(Transform* nearPoint, Transform* farPoint) {
  m_nearPoint = nearPoint;
  m_farPoint = farPoint;
  // Of a scene that was left meanwhile.
  m_isMove = false;
  m_switchType = SwitchType::None;
  // Goes to the near pose at once, even if the pointer is over a widget.
  SwitchViewPos(true, false, true);
}

void SphereCamera::SwitchViewPos(bool isNear, bool isAnimation, bool isIgnoreUI) {
  const SwitchType type = isNear ? SwitchType::Near : SwitchType::Far;
  if (m_isMove || m_switchType == type || (!isIgnoreUI && UIUtilities::IsOverUI())) return;
  const Transform& target = isNear ? *m_nearPoint : *m_farPoint;
  m_isNear = isNear;
  m_isInSwitchTween = isAnimation;
  if (!isAnimation) {
    Self().SetPositionAndRotation(target.Position(), target.Rotation());
    m_switchType = SwitchType::None;
    return;
  }
  m_switchType = type;
  DoRotation(Self(), target.Rotation(), 0.6f, TweenMode::Smooth);
  // Both tweens last 0.6 seconds, so the end of this one stands for both.
  DoTranslate(Self(), target.Position(), 0.6f, TweenMode::Smooth).OnCompleted([this] {
    m_isInSwitchTween = false;
    m_switchType = SwitchType::None;
    m_timer = 0;
  });
}

void SphereCamera::OnRefresh() {
  if (!m_nearPoint) return;  // its scene was left, and no other mode has begun
  Pinch();
  if (m_timer < kRefreshBroadcastTime) m_timer += Time::Delta();
}

void SphereCamera::Pinch() {
  // Without game time in this frame there is no speed to divide out.
  if (m_hand.Fingers() != 2 || Time::Delta() <= 0) return;
  // In pixels a second: 12 in 0.02 seconds make 600. Parting fingers lead to the near pose,
  // closing ones to the far pose.
  const float speed = m_hand.Parted() / Time::Delta();
  if (std::abs(speed) > SwitchScrollThreshold) SwitchViewPos(speed > 0, true, false);
}

void SphereCamera::MoveTo(Vec3 target, Quat rotation, float duration, std::function<void()> onCompleted) {
  m_isMove = true;
  m_switchType = SwitchType::None;
  DoTranslate(Self(), target, duration, TweenMode::Smooth);
  DoRotation(Self(), rotation, duration, TweenMode::Smooth).OnCompleted([this, onCompleted] {
    m_isMove = false;
    if (onCompleted) onCompleted();
  });
}

float SphereCamera::GetScaleFactor() {
  const Vec3 nearPoint = m_nearPoint->Position();
  const Vec3 way = m_farPoint->Position() - nearPoint;
  const float length = way.Length();
  // The camera's place projected on the line from near to far: 4 units along a way of 10 gives
  // 0.4. If both points coincide, the result is 0 instead of a division by zero.
  return length > 0 ? Clamp01(Dot(Self().Position() - nearPoint, way.Normalized()) / length) : 0;
}

bool SphereCamera::IsSwitching() { return m_isInSwitchTween || m_timer < kRefreshBroadcastTime; }

// Without Subscriptions, which can't be copied: the controller's template gives its cameras as copies.
void SphereCamera::OnEnable() {
  auto& events = EventManager::Instance();
  events.AddEventListener(CameraEvent::SphereCamera_MoveTo, {this, &SphereCamera::MoveTo});
  events.AddEventListener(CameraEvent::SphereCamera_Reset, {this, &SphereCamera::ResetTransform});
  events.AddEventListener(CameraEvent::SphereCamera_GetScaleFactor, {this, &SphereCamera::GetScaleFactor});
  events.AddEventListener(CameraEvent::SphereCamera_SwitchView, {this, &SphereCamera::IsSwitching});
  m_timer = 0;
}

void SphereCamera::OnDisable() {
  auto& events = EventManager::Instance();
  events.RemoveEventListener(CameraEvent::SphereCamera_MoveTo, {this, &SphereCamera::MoveTo});
  events.RemoveEventListener(CameraEvent::SphereCamera_Reset, {this, &SphereCamera::ResetTransform});
  events.RemoveEventListener(CameraEvent::SphereCamera_GetScaleFactor, {this, &SphereCamera::GetScaleFactor});
  events.RemoveEventListener(CameraEvent::SphereCamera_SwitchView, {this, &SphereCamera::IsSwitching});
  m_timer = 3;
}

}  // namespace game
