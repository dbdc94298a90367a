// The globe of the levels: the player turns it with a finger, and it coasts on; the game turns it towards a
// level. Switched off, it stays where it is.
#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Curve.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "fx/tweens/Tween.h"
#include "story/cameras/GestureReader.h"

namespace game {

class SphereController : public Component {
 public:
  float Sensitivity = 100;
  float MaxVelocity = 100;
  Curve InertiaCurve = Curve::Linear(0, 0, 1, 1);  // from 1 down to 0 while it coasts
  float InertiaDuration = 1;
  FIELDS(SphereController, Sensitivity, MaxVelocity, InertiaCurve, InertiaDuration)

  float Radius() const { return m_radius; }
  // The game turns it: the player can't.
  bool IsLocked() const { return m_isRotating; }
  bool IsCharging() const { return m_isDragging || m_isRotating; }
  // Until the direction "from" points towards the target.
  void Rotate(Vec3 from, Vec3 target, float duration);

  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { Rest(); }

 private:
  static constexpr float InertiaThreshold = 0.3f;  // how long a flick takes at the most

  bool IsTouched() const;
  void Drag();
  void Coast();
  void Release();
  void Rest();
  // Of a way on the screen in a time.
  Vec2 Speed(Vec2 way, float seconds) const;
  void Turn(Vec2 degrees);

  float m_radius = 0;
  GestureReader m_hand;
  std::optional<Vec2> m_dragStart;  // none while nobody drags it
  float m_dragTime = 0;
  Vec2 m_offsetRate;         // how far it was dragged in the last frame, in degrees
  Vec2 m_inertia;            // how fast it coasts
  float m_inertiaTimer = 0;  // for how long it has done so
  bool m_isRotating = false;
  bool m_isDragging = false;
  Tween m_rotateTween;
};

}  // namespace game
