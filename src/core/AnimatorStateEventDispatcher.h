// Tells an animated object by name which states its animator enters and leaves.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/animation/StateCallback.h"

namespace game {

// A component of the animated object that wants to know.
class IAnimatorStateEventReceiver {
 public:
  virtual ~IAnimatorStateEventReceiver() = default;
  virtual void OnEnter(const std::string& name) = 0;
  virtual void OnExit(const std::string& name) = 0;
};

// Attached to the states in an animator's graph.
class AnimatorStateEventDispatcher : public StateCallback {
 public:
  std::string Name;
  FIELDS(AnimatorStateEventDispatcher, Name)

  void OnEnter(Animator& animator, const AnimatorStateInfo& state) override;
  void OnExit(Animator& animator, const AnimatorStateInfo& state) override;
};

}  // namespace game
