#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

// Calls back each time its interval has passed. TimeManager runs it.
class Timer {
 public:
  using Callback = Delegate<void(float elapsed)>;

  // loopCount: how often it fires; -1 for ever. isUnscale: in real time, which goes on while the game is
  // paused.
  Timer(float updateTime, Callback cb, int loopCount, bool isUnscale)
      : m_updateTime(updateTime), m_callback(std::move(cb)), m_loopCount(loopCount), m_isUnscale(isUnscale) {}

  // False once it has fired for the last time. It fires at most once a frame.
  bool Tick(float dt, float unscaleDt);
  // Begins the current interval again.
  void ResetTimerTick() { m_elapsed = 0; }

 private:
  void Fire();

  float m_updateTime;
  float m_elapsed = 0;
  Callback m_callback;
  int m_loopCount;
  bool m_isUnscale;
};

}  // namespace game
