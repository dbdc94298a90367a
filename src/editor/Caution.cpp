/*
 * Agrees to an action only when the same action and warning are put to it twice; Begin drops the
 * pending warning when another action starts.
 */
#include "editor/Caution.h"

#include "engine/scene/Time.h"

namespace game {

bool Caution::IsSure(const std::string& action, const std::string& warning,
                     const Delegate<void(const std::string&)>& warn) {
  constexpr float kReadingTime = 0.5f, kRemembered = 10;
  // An ignored click restarts the clock too: warned at 10.0 and clicked at 10.3, a click at 10.7
  // is still too early.
  const float now = Time::UnscaledNow(), since = now - std::exchange(m_warnedAt, now);
  const std::pair question(action, warning);
  if (m_warned == question && since < kReadingTime) return false;  // a double click hasn't read it yet
  if (m_warned == question && since < kRemembered) {
    m_warned = {};
    return true;
  }
  m_warned = question;
  warn(warning);
  return false;
}

void Caution::Begin(const std::string& action) {
  if (m_warned.first != action) m_warned = {};
}

}  // namespace game
