/*
 * Compiles a graph, and the overrides if there are some, into arrays whose parts refer to each
 * other by index. Parameters come first, since states and conditions look them up, and a layer's
 * states come before its transitions, which store the index of their target. A part that can't be
 * used is logged and left out or given a default, and the rest is still built. The result is kept
 * in the asset and points into the asset's own data, so that data must stay in place while the
 * plan is used.
 */
#include "engine/animation/AnimatorPlan.h"

#include "engine/base/Log.h"

namespace engine {

std::shared_ptr<const AnimatorPlan> AnimatorPlan::Of(const std::shared_ptr<AnimatorGraph>& graph,
                                                     const std::shared_ptr<AnimatorOverrides>& overrides) {
  // With overrides the graph argument isn't looked at, so overrides without a graph give no plan.
  const AnimatorGraph* played = overrides ? overrides->graph.get() : graph.get();
  if (!played) return nullptr;
  auto& plan = overrides ? overrides->m_plan : played->m_plan;
  // The constructor is private, which rules out make_shared here.
  if (!plan) plan.reset(new AnimatorPlan(*played, overrides.get()));
  return plan;
}

// FindParameter takes the first match, so a number hides a flag or trigger of the same name.
AnimatorPlan::AnimatorPlan(const AnimatorGraph& graph, const AnimatorOverrides* overrides) : m_graph(graph) {
  for (const auto& [name, value] : graph.numbers) parameters.push_back({name, value, false});
  for (const auto& [name, value] : graph.flags) parameters.push_back({name, value ? 1.0f : 0.0f, false});
  for (const std::string& name : graph.triggers) parameters.push_back({name, 0, true});
  for (const auto& [name, layer] : graph.layers) AddLayer(name, layer, overrides);
}

void AnimatorPlan::AddLayer(const std::string& name, const AnimatorLayer& source,
                            const AnimatorOverrides* overrides) {
  // The layer gets no entry, so later ones move up: if the second of three is empty, the third has
  // index 1.
  if (source.states.empty()) return Complain("layer " + name + " has no states");
  Layer& layer = layers.emplace_back();
  layer.name = name;
  for (const auto& [stateName, state] : source.states) {
    State& added = layer.states.emplace_back();
    added.name = stateName;
    added.source = &state;
    added.speedParameter = FindParameter(state.speedParameter);
    added.offsetParameter = FindParameter(state.offsetParameter);
    SetClip(added, overrides);
  }
  // Read once for the whole layer, so a mistake in them is logged once and not for each state.
  std::vector<Transition> fromAny;
  AddTransitions(layer, source.fromAny, fromAny);
  for (size_t i = 0; i < layer.states.size(); ++i) {
    State& state = layer.states[i];
    // These go in before the state's own transitions and so win when both hold.
    std::copy_if(fromAny.begin(), fromAny.end(), std::back_inserter(state.transitions),
                 [i](const Transition& transition) { return transition.to != i; });
    AddTransitions(layer, state.source->transitions, state.transitions);
  }
  if (source.start.empty()) return;
  const State* start = layer.Find(source.start);
  // The layer stays usable and begins with its first state.
  if (!start) return Complain("the start state " + source.start + " is unknown");
  layer.start = static_cast<size_t>(start - layer.states.data());
}

void AnimatorPlan::SetClip(State& state, const AnimatorOverrides* overrides) {
  if (state.source->clip.empty()) return;
  const std::string& original = state.source->clip;
  const std::string& name = overrides ? overrides->ClipFor(original) : original;
  // The overrides' clips are searched only for a replaced name; the graph's clips are the
  // fallback.
  if (name != original) state.clip = overrides->clips.Find(name);
  if (!state.clip) state.clip = m_graph.clips.Find(name);
  if (!state.clip) return Complain("the clip " + name + " of state " + state.name + " is unknown");
  state.length = state.clip->Length();
  if (state.clip->IsEmpty()) return;
  // States that share a clip share its samples. Sampling also adds the clip's properties to the
  // plan's list.
  auto& sampled = m_sampled[state.clip];
  if (!sampled) sampled = std::make_shared<SampledClip>(*state.clip, properties);
  state.sampled = sampled;
}

void AnimatorPlan::AddTransitions(const Layer& layer, const std::vector<AnimatorTransition>& sources,
                                  std::vector<Transition>& transitions) {
  for (const AnimatorTransition& source : sources) {
    const State* to = layer.Find(source.to);
    if (!to) {
      Complain("a transition leads to the unknown state " + source.to);
      continue;
    }
    Transition transition{
        static_cast<size_t>(to - layer.states.data()), {}, source.exitTime, source.duration, source.offset};
    bool understood = true;
    // "A and not B" gives "A" up to 1, goes on at 6 and gives "not B". The last part ends at the
    // text's size, and adding 5 ends the loop.
    for (size_t begin = 0; begin < source.when.size();) {
      const size_t end = std::min(source.when.find(" and ", begin), source.when.size());
      understood &= ReadCondition(std::string_view(source.when).substr(begin, end - begin),
                                  transition.conditions.emplace_back());
      begin = end + 5;
    }
    // The whole transition is dropped, as it would be taken too easily with a condition missing.
    if (!understood) {
      Complain("the condition \"" + source.when + "\" can't be understood");
      continue;
    }
    if (transition.conditions.empty() && !transition.exitTime) transition.exitTime = 1;
    transitions.push_back(std::move(transition));
  }
}

bool AnimatorPlan::ReadCondition(std::string_view text, Condition& condition) const {
  using Kind = Condition::Kind;
  static constexpr std::pair<std::string_view, Kind> kComparisons[] = {
      {" > ", Kind::Greater}, {" < ", Kind::Less}, {" = ", Kind::Equal}, {" != ", Kind::NotEqual}};
  text = Trim(text);
  condition.kind = Kind::Set;
  if (text.starts_with("not ")) {
    condition.kind = Kind::NotSet;
    text.remove_prefix(4);
  }
  // The signs include their spaces. "Speed > 0.5" is cut at 5: the value becomes 0.5 and "Speed"
  // is left as the name.
  for (const auto& [sign, kind] : kComparisons) {
    const size_t place = text.find(sign);
    if (place == std::string_view::npos) continue;
    condition.kind = kind;
    if (!ParseFloat(Trim(text.substr(place + sign.size())), condition.value)) return false;
    text = text.substr(0, place);
  }
  const int parameter = FindParameter(Trim(text));
  // For an unknown name this index is useless; returning false keeps the condition from being
  // used.
  condition.parameter = static_cast<size_t>(parameter);
  return parameter != kNone;
}

bool AnimatorPlan::Condition::Holds(float actual) const {
  switch (kind) {
    case Kind::Set:
      return actual != 0;
    case Kind::NotSet:
      return actual == 0;
    case Kind::Greater:
      return actual > value;
    case Kind::Less:
      return actual < value;
    case Kind::Equal:
      return actual == value;
    default:
      return actual != value;
  }
}

// Callers subtract the start of the array from the result to get an index, so states must not be
// added in between.
const AnimatorPlan::State* AnimatorPlan::Layer::Find(std::string_view wanted) const {
  for (const State& state : states)
    if (state.name == wanted) return &state;
  return nullptr;
}

int AnimatorPlan::FindParameter(std::string_view name) const {
  for (size_t i = 0; i < parameters.size(); ++i)
    if (parameters[i].name == name) return static_cast<int>(i);
  return kNone;
}

void AnimatorPlan::Complain(const std::string& what) const {
  Log::Error("Animator graph {0}: {1}", m_graph.Name(), what);
}

}  // namespace engine
