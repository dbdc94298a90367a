#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace engine {
class Transform;
}

namespace game {

// Lets an icon tremble until it is told to stop, and puts it back.
class IconShake {
 public:
  void Start(float interval, float intensity);
  void Stop() { m_isShaking = false; }
  void Step(Transform& icon, float seconds);

 private:
  bool m_isShaking = false;
  float m_shakeInterval = 0, m_shakeIntervalTimer = 0, m_intensity = 0;
  Vec3 m_shakeOffset, m_targetOffset;
};

}  // namespace game
