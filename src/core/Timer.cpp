/*
 * Adds up frame time until the interval is reached, then calls back and starts from zero again, so
 * time beyond the interval isn't carried over.
 */
#include "core/Timer.h"

#include "engine/base/Log.h"

namespace game {

bool Timer::Tick(float dt, float unscaleDt) {
  m_elapsed += m_isUnscale ? unscaleDt : dt;
  if (m_elapsed < m_updateTime) return true;
  // Before the reset, since the callback is given the elapsed time.
  Fire();
  m_elapsed = 0;
  // A count of 2 gives true after the first firing and false after the second; -1 is tested first
  // and so is never counted down.
  return m_loopCount == -1 || --m_loopCount > 0;
}

void Timer::Fire() {
  if (!m_callback) return;
  try {
    m_callback(m_elapsed);
  } catch (const std::exception& error) {
    Log::Error("{0}\n{1}", error.what(), m_callback.Description());
  }
}

}  // namespace game
