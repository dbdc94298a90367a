// A running animation of one value: a place, a colour, a number.
//
//   DoLocalTranslateY(card, 200, 0.3f, TweenMode::Smooth).OnCompleted(turnCard);
//   co_await DoScale(lid, {1, 1, 1}, 0.5f).SetCustomCurve("Bounce");
//
// TransformTweenExtension.h and its neighbours start them.
#pragma once

#include <memory>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Wait.h"
#include "fx/tweens/TweenMode.h"

namespace game {

struct TweenState;

using TweenCallback = Delegate<void()>;

// Names one animation. Copies name the same one; one that has ended ignores everything.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<TweenState> state) : m_state(std::move(state)) {}

  bool IsRunning() const;
  // Seconds of one pass.
  float Duration() const;

  // In real time, which goes on while the game is paused.
  Tween SetIsUnscaleTime(bool isUnscale);
  // Stepped with the physics instead of the frames.
  Tween SetIsFixedUpdate(bool isFixed);
  // Along a curve of "TweenCurve/Curve.asset"; evenly when there is none of that name.
  Tween SetCustomCurve(std::string_view key);
  // How many passes, each from the same start; -1 for ever. Others are ignored.
  Tween SetLoopTimes(int times);
  // Called in the order they were added, after the last pass.
  Tween OnCompleted(TweenCallback callback);
  void RemoveAllCallback();

  void Pause();
  void Continue();
  // Begins the current pass again.
  void Replay();
  // Jumps to the end value.
  void Stop(bool isInvokeCallback);
  // Leaves the value where it is, and calls nothing.
  void StopImmediately();

  // co_await tween: until it has ended.
  operator Wait() const;

 private:
  friend class EasyTween;
  friend class TweenSequence;
  std::shared_ptr<TweenState> m_state;
};

}  // namespace game
