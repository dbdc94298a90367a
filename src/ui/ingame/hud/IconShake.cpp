/*
 * Moves an icon towards random offsets, choosing a new one after each interval, and takes the
 * offset back once stopped.
 */
#include "ui/ingame/hud/IconShake.h"

#include "engine/base/Random.h"
#include "engine/scene/Transform.h"

namespace game {

void IconShake::Start(float interval, float intensity, bool isFade) {
  m_isShaking = true;
  // The timer starts full, so the first step that takes any time picks a target.
  m_shakeInterval = m_shakeIntervalTimer = interval;
  m_intensity = intensity;
  m_swell = isFade ? 0 : 1;
}

void IconShake::Step(Transform& icon, float seconds) {
  Vec3 offset;
  if (m_isShaking) {
    m_shakeIntervalTimer += seconds;
    m_swell = Clamp01(m_swell + seconds);
    if (m_shakeIntervalTimer > m_shakeInterval) {
      m_shakeIntervalTimer = 0;
      // Squaring softens the start: a swell of 0.5 gives a quarter of the intensity.
      m_targetOffset = Random::InsideUnitCircle() * (m_intensity * m_swell * m_swell);
      return;
    }
    offset = Lerp(m_shakeOffset, m_targetOffset, m_shakeIntervalTimer / m_shakeInterval);
  }
  if (offset == m_shakeOffset) return;
  // Only the difference is added, so movement from elsewhere is kept. After Stop the offset is
  // zero, and one more Step puts the icon back.
  icon.SetLocalPosition(icon.LocalPosition() + offset - m_shakeOffset);
  m_shakeOffset = offset;
}

}  // namespace game
