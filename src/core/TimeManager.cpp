/*
 * Sets the time scale each frame, then ticks the timers. Timers that are deleted or run out leave
 * an empty slot and move to a second list, and both are cleaned up after the walk.
 */
#include "core/TimeManager.h"

#include "engine/picture/Material.h"

namespace game {

std::shared_ptr<Timer> TimeManager::AddTimer(float updateTime, Timer::Callback cb, int loopCount,
                                             bool isUnscale) {
  return AddTimer(std::make_shared<Timer>(updateTime, std::move(cb), loopCount, isUnscale));
}

std::shared_ptr<Timer> TimeManager::AddTimer(std::shared_ptr<Timer> timer) {
  m_timers.push_back(timer);
  return timer;
}

void TimeManager::DeleteTimer(const std::shared_ptr<Timer>& timer) {
  const auto last = timer ? std::find(m_timers.rbegin(), m_timers.rend(), timer) : m_timers.rend();
  // Only the slot is emptied: erasing it would shift the places TickTimers is walking through, and
  // the timer may be the one whose callback is running.
  if (last != m_timers.rend()) m_deleted.push_back(std::move(*last));
}

void TimeManager::OnFrame() {
  Material::Globals().SetFloat("_UnscaleTime", Time::UnscaledNow());
  Time::SetScale(m_scaleFactor * m_baseScale);
  m_totalTime += Time::UnscaledDelta();
  TickTimers();
}

void TimeManager::TickTimers() {
  const float dt = Time::Delta();
  const float unscaleDt = Time::UnscaledDelta();
  // Goes by index from the back, so timers that callbacks add wait for the next frame.
  for (size_t i = m_timers.size(); i-- > 0;) {
    Timer* timer = m_timers[i].get();
    // The slot is tested again after Tick, as the callback may have deleted its own timer.
    if (timer && !timer->Tick(dt, unscaleDt) && m_timers[i]) m_deleted.push_back(std::move(m_timers[i]));
  }
  if (m_deleted.empty()) return;
  std::erase(m_timers, nullptr);
  m_deleted.clear();
}

}  // namespace game
