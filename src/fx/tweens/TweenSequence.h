// Tweens and callbacks one after the other, and tweens beside them:
//
//   EasyTween::Sequence(this)
//       .Append(DoScale(lid, {1, 1, 1}, 0.2f, TweenMode::Smooth))
//       .Wait(0.5f)
//       .AddCallback([this] { Ring(); })
//       .Insert(0.3f, DoAlpha(glow, 1, 0.4f, TweenMode::Normal))
//       .Play();
//
// The sequence owns its tweens: new ones of their kind don't replace them.
#pragma once

#include "fx/tweens/Tween.h"

namespace game {

// Names one sequence. Copies name the same one; one that has ended ignores everything.
class TweenSequence {
 public:
  TweenSequence() = default;

  // Begins when all before it has ended.
  TweenSequence Append(Tween tween);
  TweenSequence Wait(float duration);
  TweenSequence AddCallback(TweenCallback callback);
  // Before the tween appended last.
  TweenSequence AddPreCallback(TweenCallback callback);
  // Begins that many seconds after Play, whatever else goes on.
  TweenSequence Insert(float position, Tween tween);
  // For all tweens of the sequence; without it each keeps its own time.
  TweenSequence SetIsUnscaleMode(bool isUnscale);
  TweenSequence OnPause(TweenCallback callback);
  TweenSequence OnContinue(TweenCallback callback);
  TweenSequence OnCompleted(TweenCallback callback);

  TweenSequence Play();
  bool IsPlaying() const;
  // What has been inserted and has begun runs on.
  void Pause();
  void Continue();
  // All that hasn't ended jumps to its end value, but for inserted tweens that have begun.
  void Stop();
  // The same without the completion callbacks.
  void StopImmediately();

  // co_await sequence: until it has ended.
  operator engine::Wait() const;

 private:
  friend class EasyTween;
  struct State;
  explicit TweenSequence(Component* owner);
  std::shared_ptr<State> m_state;
};

}  // namespace game
