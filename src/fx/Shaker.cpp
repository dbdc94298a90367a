/*
 * Moves an offset toward random targets, with a new target after each interval, until the duration
 * runs out.
 */
#include "fx/Shaker.h"

#include "engine/base/Random.h"
#include "engine/scene/Time.h"

namespace game {

void Shaker::Start(float duration, float interval, float intensity, bool isFade) {
  m_isShaking = true;
  m_isShakeFade = isFade;
  m_shakeDuration = m_shakeTimer = duration;
  // The interval timer starts full, so the first Step that passes time picks a target at once.
  m_shakeInterval = m_shakeIntervalTimer = interval;
  m_intensity = intensity;
  m_targetOffset = m_shakeOffset;
}

bool Shaker::Step() {
  if (!m_isShaking) return false;
  if (m_shakeTimer <= 0) {
    *this = {};
    return true;
  }
  m_shakeTimer -= Time::Delta();
  m_shakeIntervalTimer += Time::Delta();
  if (m_shakeIntervalTimer <= m_shakeInterval) {
    m_shakeOffset =
        Lerp(m_shakeOffset, m_targetOffset, InverseLerp(0, m_shakeInterval, m_shakeIntervalTimer));
    return true;
  }
  // Squared below: with half the time left the reach is a quarter of the intensity.
  const float left = m_isShakeFade ? InverseLerp(0, m_shakeDuration, m_shakeTimer) : 1;
  m_targetOffset = Random::InsideUnitSphere() * (m_intensity * left * left);
  m_shakeIntervalTimer = 0;
  return false;
}

}  // namespace game
