// An animator's graph made ready to run: names turned into places, conditions read, clips sampled. All
// animators of one graph share it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/Pose.h"

namespace engine {

class AnimatorPlan {
 public:
  struct Parameter {
    std::string name;
    float first;
    bool isTrigger;
  };
  struct Condition {
    enum class Kind { Set, NotSet, Greater, Less, Equal, NotEqual } kind;
    size_t parameter;
    float value;
    bool Holds(float actual) const;
  };
  struct Transition {
    size_t to;
    std::vector<Condition> conditions;
    std::optional<float> exitTime;
    float duration, offset;
  };
  struct State {
    std::string name;
    const AnimatorState* source;
    const AnimationClip* clip = nullptr;
    std::shared_ptr<const SampledClip> sampled;  // none when there is nothing to move
    float length = 1;
    int speedParameter = kNone, offsetParameter = kNone;
    std::vector<Transition> transitions;
  };
  struct Layer {
    std::string name;
    size_t start = 0;
    std::vector<State> states;
    const State* Find(std::string_view name) const;
  };
  static constexpr int kNone = -1;

  // The plan of the overrides, or without them of the graph; none when both are none. What is wrong in the
  // data is logged once.
  static std::shared_ptr<const AnimatorPlan> Of(const std::shared_ptr<AnimatorGraph>& graph,
                                                const std::shared_ptr<AnimatorOverrides>& overrides);

  int FindParameter(std::string_view name) const;

  std::vector<Parameter> parameters;
  std::vector<Layer> layers;
  std::vector<PoseProperty> properties;  // that any clip moves

 private:
  AnimatorPlan(const AnimatorGraph& graph, const AnimatorOverrides* overrides);
  void AddLayer(const std::string& name, const AnimatorLayer& source, const AnimatorOverrides* overrides);
  void SetClip(State& state, const AnimatorOverrides* overrides);
  void AddTransitions(const Layer& layer, const std::vector<AnimatorTransition>& sources,
                      std::vector<Transition>& transitions);
  bool ReadCondition(std::string_view text, Condition& condition) const;
  void Complain(const std::string& what) const;

  const AnimatorGraph& m_graph;
  OrderedMap<const AnimationClip*, std::shared_ptr<const SampledClip>> m_sampled;
};

}  // namespace engine
