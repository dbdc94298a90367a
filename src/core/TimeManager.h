// The game's clock: how fast scaled time runs, and the timers.
#pragma once

#include <memory>
#include <vector>

#include "core/TMonoSingleton.h"
#include "core/Timer.h"
#include "engine/scene/Time.h"

namespace game {

class TimeManager : public TMonoSingleton<TimeManager> {
 public:
  // For start-up, which wants the clock to exist early.
  void Init() {}

  // The time scale is the product of both: the base is 0 while the game is paused, the factor its speed.
  float BaseScale() const { return m_baseScale; }
  float ScaleFactor() const { return m_scaleFactor; }
  void SetBaseTimeScale(float scale) { m_baseScale = scale; }
  void SetTimeScaleFactor(float factor) { m_scaleFactor = factor; }
  void ResetTimeScale() { m_baseScale = m_scaleFactor = 1; }

  // Seconds of real time since the clock exists.
  float TotalTime() const { return m_totalTime; }
  // Fixed steps so far.
  static int FixedTimeStep() { return Time::FixedStepCount(); }

  // Timers survive scene changes: whoever adds one for ever deletes it. Those added last are ticked first.
  std::shared_ptr<Timer> AddTimer(float updateTime, Timer::Callback cb, int loopCount, bool isUnscale);
  std::shared_ptr<Timer> AddTimer(std::shared_ptr<Timer> timer);
  void DeleteTimer(const std::shared_ptr<Timer>& timer);
  // For diagnosis.
  size_t TimerCount() const { return m_timers.size(); }

  void OnFrame() override;

 private:
  void TickTimers();

  float m_baseScale = 1;
  float m_scaleFactor = 1;
  float m_totalTime = 0;
  std::vector<std::shared_ptr<Timer>> m_timers;   // deleted ones are none until the end of the frame's walk
  std::vector<std::shared_ptr<Timer>> m_deleted;  // one of them may be at work
};

// A flag that holds until the next fixed step.
class FrameFlag {
 public:
  explicit FrameFlag(bool flag = false) { Set(flag); }
  void Set(bool flag) {
    m_flag = flag;
    m_step = TimeManager::FixedTimeStep();
  }
  bool Get() const { return m_flag && m_step == TimeManager::FixedTimeStep(); }

 private:
  bool m_flag;
  int m_step;
};

}  // namespace game
