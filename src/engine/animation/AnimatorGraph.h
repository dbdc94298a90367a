// What an animator can do: states with their clips, and the ways between them.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/StateCallback.h"
#include "engine/assets/Asset.h"

namespace engine {

class AnimatorPlan;

struct AnimatorTransition {
  std::string to;
  // Parameters joined by "and": "Attack and not IsLoop and Speed > 0.5". Triggers that are named are used up.
  std::string when;
  // The clip has run this often. Without it the condition alone decides; without both it is the clip's end.
  std::optional<float> exitTime;
  float duration = 0;  // of the cross-fade, in seconds
  float offset = 0;    // where the next state begins, normalised
  FIELDS(AnimatorTransition, to, when, exitTime, duration, offset)
};

struct AnimatorState {
  std::string clip;                             // its name; empty: the state moves nothing and is 1 s long
  float speed = 1;                              // below 0 it runs backwards
  std::string speedParameter;                   // multiplies the speed
  std::string offsetParameter;                  // shifts where the clip is sampled, normalised
  std::vector<AnimatorTransition> transitions;  // the first that holds is taken
  std::vector<std::shared_ptr<StateCallback>> callbacks;
  FIELDS(AnimatorState, clip, speed, speedParameter, offsetParameter, transitions, callbacks)
};

// Layers play side by side. What a later one moves, it moves alone.
struct AnimatorLayer {
  std::string start;  // empty: the first state
  OrderedMap<std::string, AnimatorState> states;
  std::vector<AnimatorTransition> fromAny;  // but not from the state that they lead to
  FIELDS(AnimatorLayer, start, states, fromAny)
};

class AnimatorGraph : public DataAsset {
 public:
  // The parameters with their first values. Triggers stay set until a transition uses them.
  OrderedMap<std::string, float> numbers;
  OrderedMap<std::string, bool> flags;
  std::vector<std::string> triggers;
  OrderedMap<std::string, AnimatorLayer> layers;
  OrderedMap<std::string, AnimationClip> clips;
  FIELDS(AnimatorGraph, numbers, flags, triggers, layers, clips)

 private:
  friend class AnimatorPlan;
  mutable std::shared_ptr<const AnimatorPlan> m_plan;  // made when first played
};

// The states of a common graph with clips of its own, so that many kinds of object can share one graph.
class AnimatorOverrides : public DataAsset {
 public:
  std::shared_ptr<AnimatorGraph> graph;
  OrderedMap<std::string, std::string> replace;  // a clip of the graph, and the one that is played instead
  OrderedMap<std::string, AnimationClip> clips;
  FIELDS(AnimatorOverrides, graph, replace, clips)

  // The name of the clip that is played for the graph's one; the same name when it isn't replaced.
  const std::string& ClipFor(const std::string& name) const;

 private:
  friend class AnimatorPlan;
  mutable std::shared_ptr<const AnimatorPlan> m_plan;
};

}  // namespace engine
