// Squashes a unit for a while, and lets it spring back.
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"

namespace game {

class EnemyController;

class DeformController {
 public:
  static constexpr float EaseDuration = 0.4f;

  explicit DeformController(EnemyController& controller) : m_controller(controller) {}

  // scale is relative to its normal size. Another squash gives way.
  void Deform(Vec3 scale, float duration);
  bool IsDeforming() const { return m_timerTween.IsRunning(); }
  void Clear();

 private:
  Tween SquashTo(Vec3 shape);
  void onRecoverDeform();

  EnemyController& m_controller;
  Vec3 m_shape = Vec3::One();  // relative to its normal size, which may change meanwhile
  Tween m_timerTween, m_deformTween;
};

}  // namespace game
