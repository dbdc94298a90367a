// What a tween's handles share. For the tween engine only.
#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "fx/tweens/Tween.h"
#include "fx/tweens/TweenValue.h"

namespace game {

// Writes the value for an eased progress. The first call takes the value it finds as the start.
using TweenMotion = std::function<void(float progress)>;

struct TweenState {
  // False when the tween has come to its end by itself.
  bool Step();
  // Jumps to the end value and ends.
  void Finish(bool isInvokeCallback);
  // The tween is over, for whoever asks, before its callbacks run.
  void End(bool isInvokeCallback);
  // What it belonged to is gone.
  bool IsOrphan() const { return hasComponent && !component; }

  Ref<Component> component;  // what it animates, or whose value it is
  bool hasComponent = false;
  TweenValue kind = TweenValue::Value;
  TweenMotion motion;
  float duration = 0;
  TweenMode mode = TweenMode::Normal;
  std::shared_ptr<const Curve> curve;
  int loopTimes = 1;
  bool isFixedUpdate = false;
  bool isUnscaleTime = false;

  bool isRunning = true;
  bool isPaused = false;
  bool isFinishing = false;
  float timer = 0;  // in the current pass
  int loopedTimes = 0;
  Event<> onCompleted;
  // Set by the sequence that has taken it: called at the end, however it came.
  TweenCallback onEnded;

 private:
  bool Write(float progress);
};

}  // namespace game
