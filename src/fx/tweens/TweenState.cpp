#include "fx/tweens/TweenState.h"

#include "engine/scene/Time.h"

namespace game {

bool TweenState::Step() {
  if (isPaused) return true;
  // The end value has been there for one step when the callbacks run.
  const bool isLast = timer >= duration;
  timer += isUnscaleTime ? Time::UnscaledDelta() : Time::Delta();
  float progress = isLast ? 1 : timer / duration;
  if (progress >= 1 && !isLast && (loopTimes == -1 || loopedTimes < loopTimes - 1)) {
    progress = 1;
    timer = 0;
    ++loopedTimes;
  }
  return Write(TweenModeLerp::Lerp(mode, progress, curve.get())) && !isLast;
}

void TweenState::Finish(bool isInvokeCallback) {
  if (std::exchange(isFinishing, true)) return;  // whoever hears of the end value may stop it too
  Write(TweenModeLerp::Lerp(mode, 1, curve.get()));
  End(isInvokeCallback);
}

void TweenState::End(bool isInvokeCallback) {
  if (!std::exchange(isRunning, false)) return;  // the last write stopped it
  const Event<> callbacks = std::exchange(onCompleted, {});
  const TweenCallback ended = std::exchange(onEnded, {});
  try {
    if (isInvokeCallback) callbacks();
  } catch (...) {
    if (ended) ended();  // the sequence goes on
    throw;
  }
  if (ended) ended();
}

// False when what it writes to is gone.
bool TweenState::Write(float progress) {
  if (IsOrphan()) return false;
  try {
    motion(progress);
    return true;
  } catch (const DestroyedError&) {
    return false;
  }
}

}  // namespace game
