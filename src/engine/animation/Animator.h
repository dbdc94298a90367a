// Plays an object's states: what it does now, what comes next, and how its nodes move meanwhile.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/animation/StateCallback.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace engine {

class AnimatorGraph;
class AnimatorOverrides;

// It runs on the clock, after routines and tasks and before late hooks. Callbacks and animation events run
// only then, or within Advance; what is asked of the animator shows in its answers at once.
//
// Disabling the animator lets it stand still. Deactivating its object rewinds it: states and parameters begin
// anew.
class Animator : public Component {
 public:
  // One of both; the overrides bring their graph. Another one takes effect at once and begins anew.
  std::shared_ptr<AnimatorGraph> graph;
  std::shared_ptr<AnimatorOverrides> overrides;
  float speed = 1;        // at 0 it stands still, but can be made to play another state or place
  bool unscaled = false;  // runs on the unscaled clock
  FIELDS(Animator, graph, overrides, speed, unscaled)

  // Names that the graph doesn't know are ignored. Without a layer it is the first one that knows the state.
  static constexpr int kAnyLayer = -1;
  static constexpr float kGoOn = -1e9f;
  // At once, from the start or from the given place. A state that plays already goes on, or jumps to the
  // place.
  void Play(std::string_view state, int layer = kAnyLayer, float normalizedTime = kGoOn);
  // From what plays now to the state within some seconds, also when it plays already.
  void CrossFade(std::string_view state, float seconds, int layer = kAnyLayer, float normalizedTime = 0);

  void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value ? 1.0f : 0.0f); }
  void SetInt(std::string_view parameter, int value) { SetFloat(parameter, static_cast<float>(value)); }
  void SetFloat(std::string_view parameter, float value);
  // It stays set until a transition uses it.
  void SetTrigger(std::string_view parameter) { SetFloat(parameter, 1); }
  void ResetTrigger(std::string_view parameter) { SetFloat(parameter, 0); }
  bool GetBool(std::string_view parameter) const { return GetFloat(parameter) != 0; }
  int GetInt(std::string_view parameter) const { return static_cast<int>(GetFloat(parameter)); }
  float GetFloat(std::string_view parameter) const;  // 0 for an unknown one

  // It plays, or is being faded to. True from the call that started it.
  bool IsPlaying(std::string_view state, int layer = 0) const;
  bool IsInTransition(int layer = 0) const;
  AnimatorStateInfo CurrentState(int layer = 0) const;
  // What is being faded to; without a name when nothing is.
  AnimatorStateInfo NextState(int layer = 0) const;
  // A state of the graph, whether it plays or not; without a name when there is none.
  AnimatorStateInfo FindState(std::string_view state, int layer = 0) const;
  int FindLayer(std::string_view name) const;  // -1 when there is none

  // Goes on by this time, whatever the clock says, and shows the result. 0 makes what was asked take effect.
  void Advance(float seconds);

  // What plays in which layer, for code that isn't part of the graph.
  Event<Animator&, const AnimatorStateInfo&> entered, left;

  void OnEnable() override;
  void OnDisable() override;

 private:
  class Run;
  Run* TheRun() const;  // none without a graph
  mutable std::shared_ptr<Run> m_run;
};

}  // namespace engine
