// Code that follows the states of an animator.
#pragma once

#include <string_view>

#include "engine/base/Reflection.h"

namespace engine {

class Animator;
struct AnimationClip;

// A state while it plays, or as it was when it was left. Name and clip last as long as the animator's graph.
struct AnimatorStateInfo {
  std::string_view name;  // empty: the animator has no such layer
  int layer = 0;
  // How often its clip has run, and how far: 2.5 is in the middle of the third round. It goes on rising when
  // the clip doesn't loop, and falls when the clip runs backwards.
  float normalizedTime = 0;
  float length = 1;                     // of its clip, in seconds at speed 1
  bool loop = false;                    // its clip's
  const AnimationClip* clip = nullptr;  // none: the state has none
  bool IsEmpty() const;                 // it moves nothing: no clip, or an empty one
};

// Attached to a state by an animator's graph. Each animator has its own. Every operation may play other
// states; they begin when it has returned. A class is made known by REGISTER_VARIANT(StateCallback,
// TheClass).
class StateCallback {
 public:
  virtual ~StateCallback() = default;
  virtual void OnEnter(Animator& /*animator*/, const AnimatorStateInfo& /*state*/) {}
  // In every frame that the state goes on.
  virtual void OnStep(Animator& /*animator*/, const AnimatorStateInfo& /*state*/) {}
  virtual void OnExit(Animator& /*animator*/, const AnimatorStateInfo& /*state*/) {}

  VARIANTS(StateCallback)
  FIELDS(StateCallback)
};

}  // namespace engine
