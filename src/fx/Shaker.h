#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

// How far something that trembles is from its place: the camera, a trap or a block that has been hit.
class Shaker {
 public:
  // A new place within the intensity after each interval. isFade: it dies away.
  void Start(float duration, float interval, float intensity, bool isFade);
  bool IsShaking() const { return m_isShaking; }
  Vec3 Offset() const { return m_shakeOffset; }
  // Once a frame. True when it has set the offset, which is zero again in the end.
  bool Step();

 private:
  bool m_isShaking = false;
  bool m_isShakeFade = false;
  float m_shakeDuration = 0, m_shakeInterval = 0, m_intensity = 0;
  float m_shakeTimer = 0;  // what is left of the duration
  float m_shakeIntervalTimer = 0;
  Vec3 m_shakeOffset, m_targetOffset;
};

}  // namespace game
