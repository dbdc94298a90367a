#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

// Lets an icon tremble until it is told to stop, and puts it back.
class IconShake {
 public:
  // isFade: it swells during its first second.
  void Start(float interval, float intensity, bool isFade);
  void Stop() { m_isShaking = false; }
  void Step(Transform& icon, float seconds);

 private:
  bool m_isShaking = false;
  float m_shakeInterval = 0, m_shakeIntervalTimer = 0, m_intensity = 0;
  float m_swell = 1;
  Vec3 m_shakeOffset, m_targetOffset;
};

}  // namespace game
