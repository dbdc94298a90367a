/*
 * Plays the states of an animator graph. In each frame the animation phase advances the enabled
 * animators, each through its Run, which holds the parameters and, for each layer, a current state
 * and during a fade the next one. Play and CrossFade only change the layers; Advance then tells
 * the callbacks, moves the time, calls clip events, follows transitions and writes the pose.
 * Callbacks can change all this while it is being walked, so the Run works on copies and stops
 * when its rewind counter has changed.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatorPlan.h"
#include "engine/base/Log.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Operations.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(Animator)

namespace {
ActiveList<Animator> g_animators;
AT_START(World::AddPhase(World::Phase::Animation, [] {
  g_animators.Walk([](Animator& animator) {
    animator.Advance(animator.unscaled ? Time::UnscaledDelta() : Time::Delta());
  });
}));
AT_START(World::OnReset([] { g_animators.Clear(); }));
}  // namespace

// What one animator does with its graph.
class Animator::Run {
 public:
  using State = AnimatorPlan::State;

  explicit Run(Animator& animator)
      : m_animator(animator),
        m_graph(animator.graph),
        m_overrides(animator.overrides),
        m_plan(AnimatorPlan::Of(m_graph, m_overrides)) {
    if (m_plan) Rewind();
  }
  bool HasPlan() const { return m_plan != nullptr; }
  bool IsOf(const Animator& animator) const {
    return m_graph == animator.graph && m_overrides == animator.overrides;
  }

  // Returns to default values and start states without telling any exit, and drops the callback
  // copies with whatever they had stored. The counter tells loops further up the stack that their
  // layers are gone.
  void Rewind() {
    ++m_rewinds;
    m_values.clear();
    for (const auto& parameter : m_plan->parameters) m_values.push_back(parameter.first);
    m_layers.clear();
    for (const auto& layer : m_plan->layers)
      m_layers.emplace_back().current.state = &layer.states[layer.start];
    m_callbacks.clear();
  }

  float* Parameter(std::string_view name) {
    const int index = m_plan->FindParameter(name);
    return index == AnimatorPlan::kNone ? nullptr : &m_values[static_cast<size_t>(index)];
  }

  // Gives the layer too, when it was any. None when there is no such state.
  const State* Find(std::string_view name, int& layer) const {
    const int count = static_cast<int>(m_layers.size());
    // For kAnyLayer the search begins at layer 0 and the first layer with such a state wins;
    // otherwise only the given layer is tried.
    for (int i = std::max(layer, 0); i < count && (layer == kAnyLayer || i == layer); ++i) {
      const State* state = m_plan->layers[static_cast<size_t>(i)].Find(name);
      if (!state) continue;
      layer = i;
      return state;
    }
    return nullptr;
  }

  void Play(const State& state, int layerIndex, float time) {
    Layer& layer = m_layers[static_cast<size_t>(layerIndex)];
    // A state that is already fading in becomes the current one with its time, so it isn't left
    // and entered anew.
    if (layer.next.state == &state) EndFade(layer);
    Leave(layer, layer.next);
    // Playing the current state again tells no exit or entry; it only sets the time, unless that
    // is kGoOn.
    if (layer.current.state != &state) {
      Leave(layer, layer.current);
      layer.current.state = &state;
    }
    if (time != kGoOn) layer.current.time = time;
  }

  void CrossFade(const State& state, int layerIndex, float seconds, float time) {
    Layer& layer = m_layers[static_cast<size_t>(layerIndex)];
    // Asking again for the same target keeps the fade's progress and changes only its length.
    // Another target first cuts the running fade short, so its target becomes the state to fade
    // from.
    if (layer.next.state != &state) {
      if (layer.next.state) EndFade(layer);
      layer.next = {&state, time};
      layer.faded = 0;
    }
    layer.fadeLength = seconds;
    // So a next state stays only with a length above zero, by which ShowPose divides.
    if (seconds <= 0) EndFade(layer);
  }

  void Advance(float seconds) {
    const unsigned rewinds = m_rewinds;
    // States played since the last frame hear of their entry before their time moves.
    TellChanges();
    // At speed 0 time, events, steps and transitions rest, but changes are still told and the pose
    // is written.
    if (m_animator.speed != 0 && rewinds == m_rewinds) {
      Move(seconds * m_animator.speed);
      CallEvents();
      if (rewinds == m_rewinds) TellSteps();
      if (rewinds == m_rewinds) FollowTransitions();
      if (rewinds == m_rewinds) TellChanges();
    }
    if (rewinds == m_rewinds) ShowPose();
  }

  struct Playing {
    const State* state = nullptr;
    // Counts on through the rounds of a loop: 2.25 is a quarter into the third.
    double time = 0;       // normalised
    bool entered = false;  // its callbacks know
  };
  struct Layer {
    Playing current, next;
    float faded = 0, fadeLength = 0;  // seconds, while there is a next state
    std::vector<Playing> left;        // their callbacks have yet to hear of it
  };
  const Layer* GetLayer(int index) const {
    return index >= 0 && static_cast<size_t>(index) < m_layers.size() ? &m_layers[static_cast<size_t>(index)]
                                                                      : nullptr;
  }
  int FindLayer(std::string_view name) const {
    for (size_t i = 0; i < m_layers.size(); ++i)
      if (m_plan->layers[i].name == name) return static_cast<int>(i);
    return -1;
  }

  static AnimatorStateInfo Info(const Playing& playing, int layer) {
    if (!playing.state) return {};
    const AnimationClip* clip = playing.state->clip;
    return {playing.state->name, layer, static_cast<float>(playing.time), playing.state->length,
            clip && clip->loop,  clip};
  }

 private:
  float ValueOf(int parameter, float otherwise) const {
    return parameter == AnimatorPlan::kNone ? otherwise : m_values[static_cast<size_t>(parameter)];
  }

  static void Leave(Layer& layer, Playing& playing) {
    // A state whose entry was never told leaves silently, so each OnExit has its OnEnter.
    if (playing.entered) layer.left.push_back(playing);
    playing = {};
  }
  static void EndFade(Layer& layer) {
    // The next state moves over with its time and its entered flag, so its entry isn't told twice.
    Leave(layer, layer.current);
    layer.current = std::exchange(layer.next, {});
  }

  void Move(float seconds) {
    for (Layer& layer : m_layers) {
      MoveOne(layer.current, seconds);
      if (!layer.next.state) continue;
      MoveOne(layer.next, seconds);
      // Absolute, so that a fade also ends when the animator runs backwards. The animator's speed
      // is already in it: at speed 2 a fade of 0.5 s takes 0.25 s.
      layer.faded += std::abs(seconds);
      if (layer.faded >= layer.fadeLength) EndFade(layer);
    }
  }

  void MoveOne(Playing& playing, float seconds) {
    const State& state = *playing.state;
    const double from = playing.time;
    const float speed = state.source->speed * ValueOf(state.speedParameter, 1);
    playing.time += static_cast<double>(seconds * speed / state.length);
    if (!state.clip) return;
    // Only collects the events: calling them here could change the layers that Move is walking.
    for (const AnimationEvent& event : state.clip->events)
      if (Passes(from, playing.time, event.time / state.length, state.clip->loop)) m_due.push_back(&event);
  }

  // Whether a place of the clip lies on the way. Where the way begins counts, where it ends is left for the
  // next time; but not the clip's last place, since a state may be left there.
  static bool Passes(double from, double to, float place, bool loop) {
    const bool forwards = to > from;
    // The last place counts on arrival: from 0.9 to 1 passes 1, and going on from 1 to 1.1 doesn't
    // pass it again.
    if (!loop && place == (forwards ? 1 : 0)) return forwards ? from < 1 && to >= 1 : from > 0 && to <= 0;
    // Finds the first occurrence at or after the start: for place 0.25 on the way from 0.9 to 1.3,
    // round is 1 and next is 1.25, which is passed. A way of several rounds still counts once.
    const double round = !loop ? 0 : forwards ? std::ceil(from - place) : std::floor(from - place);
    const double next = place + round;
    return forwards ? next >= from && next < to : next <= from && next > to;
  }

  void CallEvents() {
    for (const AnimationEvent* event : std::exchange(m_due, {})) {
      // An earlier event of the same frame may have destroyed the animator.
      if (!m_animator.IsAlive()) return;
      if (!CallOperation(m_animator.Owner(), event->call, event->argument))
        Log::Warning("The animation of {0} calls {1}, which no component has", m_animator.Owner().Name(),
                     event->call);
    }
  }

  void TellSteps() {
    const unsigned rewinds = m_rewinds;
    for (size_t i = 0; i < m_layers.size(); ++i)
      for (Playing Layer::*which : {&Layer::current, &Layer::next}) {
        // A copy, since the callback may play another state in this layer.
        const Playing playing = m_layers[i].*which;
        if (playing.entered && !playing.state->source->callbacks.empty())
          Call(playing, i, "OnStep", &StateCallback::OnStep);
        if (rewinds != m_rewinds) return;
      }
  }

  void FollowTransitions() {
    for (size_t i = 0; i < m_layers.size(); ++i) {
      const Layer& layer = m_layers[i];
      // A running fade has to end first, and a state isn't left by a transition before its entry
      // has been told.
      if (layer.next.state || !layer.current.entered) continue;
      const auto& transitions = layer.current.state->transitions;
      // The first that holds wins, so the order of transitions in the graph matters.
      const auto found = std::find_if(transitions.begin(), transitions.end(), [&](const auto& transition) {
        return Holds(transition, layer.current);
      });
      if (found == transitions.end()) continue;
      // Uses up the triggers of the transition taken; those of the others stay set.
      for (const auto& condition : found->conditions)
        if (m_plan->parameters[condition.parameter].isTrigger) m_values[condition.parameter] = 0;
      CrossFade(m_plan->layers[i].states[found->to], static_cast<int>(i), found->duration, found->offset);
    }
  }

  bool Holds(const AnimatorPlan::Transition& transition, const Playing& current) const {
    // The time isn't wrapped, so an exit time of 0.9 also holds at 1.2. Without conditions the
    // exit time alone decides.
    if (transition.exitTime && current.time < *transition.exitTime) return false;
    return std::all_of(transition.conditions.begin(), transition.conditions.end(),
                       [&](const auto& condition) { return condition.Holds(m_values[condition.parameter]); });
  }

  // Callbacks may play further states, whose callbacks then follow. Two that play each other go on next
  // frame.
  void TellChanges() {
    constexpr int kMost = 32;
    const unsigned rewinds = m_rewinds;
    for (int told = 0; told < kMost && rewinds == m_rewinds; ++told)
      if (!TellNextChange()) return;
  }

  bool TellNextChange() {
    for (size_t i = 0; i < m_layers.size(); ++i) {
      Layer& layer = m_layers[i];
      // Within a layer exits come before entries. One change is told per call, and the search then
      // starts over, as the callback may have altered any layer.
      if (!layer.left.empty()) {
        const Playing left = layer.left.front();
        // Removed before the call, because a callback that plays a state may add to this list.
        layer.left.erase(layer.left.begin());
        Call(left, i, "OnExit", &StateCallback::OnExit);
        return true;
      }
      for (Playing* playing : {&layer.current, &layer.next}) {
        if (!playing->state || playing->entered) continue;
        // Set before the call, so that the entry isn't told again if the callback leads back here.
        playing->entered = true;
        Call(*playing, i, "OnEnter", &StateCallback::OnEnter);
        return true;
      }
    }
    return false;
  }

  void Call(Playing playing, size_t layer, const char* name,
            void (StateCallback::*operation)(Animator&, const AnimatorStateInfo&)) {
    const AnimatorStateInfo info = Info(playing, static_cast<int>(layer));
    // The copied list holds the callbacks while they run, even if one of them rewinds and so
    // clears m_callbacks.
    if (!playing.state->source->callbacks.empty())
      for (const auto& callback : std::vector(CallbacksOf(*playing.state)))
        detail::Guarded(m_animator, name, [&] { (callback.get()->*operation)(m_animator, info); });
    // Steps have no event on the animator; only the graph's callbacks get them.
    const auto* event = operation == &StateCallback::OnEnter  ? &m_animator.entered
                        : operation == &StateCallback::OnExit ? &m_animator.left
                                                              : nullptr;
    if (event) detail::Guarded(m_animator, name, [&] { (*event)(m_animator, info); });
  }

  const std::vector<std::shared_ptr<StateCallback>>& CallbacksOf(const State& state) {
    // Each Run copies the graph's callbacks at first need, so animators that share a graph don't
    // share what their callbacks store.
    auto& own = m_callbacks[&state];
    if (own.empty())
      for (const auto& shared : state.source->callbacks) {
        auto copy = shared ? CopyVariant(*shared) : nullptr;
        if (copy) own.push_back(std::move(copy));
      }
    return own;
  }

  void ShowPose() {
    if (m_plan->properties.empty() || !m_animator.IsAlive()) return;
    if (!m_pose) {
      m_pose = std::make_unique<Pose>();
      m_pose->Bind(m_animator.GetTransform(), m_plan->properties);
    }
    m_pose->Begin();
    for (const Layer& layer : m_layers) {
      // Null for a state without a sampled clip: alone it adds nothing to the pose, while in a
      // fade the null is passed on to AddMixed.
      const SampledClip* clip = layer.current.state->sampled.get();
      if (layer.next.state)
        m_pose->AddMixed(clip, SampleTime(layer.current), layer.next.state->sampled.get(),
                         SampleTime(layer.next), layer.faded / layer.fadeLength);
      else if (clip)
        m_pose->Add(*clip, SampleTime(layer.current));
    }
    m_pose->Write();
  }

  float SampleTime(const Playing& playing) const {
    const State& state = *playing.state;
    // The offset shifts only the pose; events and exit times go by the plain time.
    const double time = playing.time + static_cast<double>(ValueOf(state.offsetParameter, 0));
    const bool loop = state.clip && state.clip->loop;
    // At 1.25 a looping state of 2 s is sampled at 0.5 s, one that doesn't loop at its end, 2 s.
    return static_cast<float>(loop ? time - std::floor(time) : std::clamp(time, 0.0, 1.0)) * state.length;
  }

  Animator& m_animator;
  const std::shared_ptr<AnimatorGraph> m_graph;
  const std::shared_ptr<AnimatorOverrides> m_overrides;
  // Has to live as long as the layers, whose state pointers lead into it.
  const std::shared_ptr<const AnimatorPlan> m_plan;
  unsigned m_rewinds = 0;  // a callback may have caused one: nothing goes on from before
  std::vector<float> m_values;
  std::vector<Layer> m_layers;
  std::unordered_map<const State*, std::vector<std::shared_ptr<StateCallback>>> m_callbacks;
  std::vector<const AnimationEvent*> m_due;
  std::unique_ptr<Pose> m_pose;
};

Animator::Run* Animator::TheRun() const {
  // Made at first use, even by a mere query, and again when graph or overrides are exchanged;
  // parameters and states then start from their defaults. A Run without a plan is kept too, and
  // hidden from callers as null.
  if (!m_run || !m_run->IsOf(*this)) m_run = std::make_shared<Run>(const_cast<Animator&>(*this));
  return m_run->HasPlan() ? m_run.get() : nullptr;
}

void Animator::OnEnable() { g_animators.Add(*this); }

void Animator::OnDisable() {
  g_animators.Remove(*this);
  // Switching off only the component keeps the states where they are; only an inactive object
  // starts from the beginning.
  if (m_run && m_run->HasPlan() && !Owner().IsActive()) m_run->Rewind();
}

void Animator::Advance(float seconds) {
  if (!TheRun()) return;
  // This copy keeps the Run alive until its Advance has returned.
  const auto run = m_run;  // a callback may give the animator another graph
  run->Advance(seconds);
}

void Animator::Play(std::string_view name, int layer, float normalizedTime) {
  Run* run = TheRun();
  if (!run) return;
  // Find replaces kAnyLayer in layer with the layer it found, which Play then uses. An unknown
  // name changes nothing.
  if (const auto* state = run->Find(name, layer)) run->Play(*state, layer, normalizedTime);
}

void Animator::CrossFade(std::string_view name, float seconds, int layer, float normalizedTime) {
  Run* run = TheRun();
  if (!run) return;
  if (const auto* state = run->Find(name, layer)) run->CrossFade(*state, layer, seconds, normalizedTime);
}

void Animator::SetFloat(std::string_view parameter, float value) {
  Run* run = TheRun();
  if (!run) return;
  if (float* place = run->Parameter(parameter)) *place = value;
}

float Animator::GetFloat(std::string_view parameter) const {
  Run* run = TheRun();
  const float* place = run ? run->Parameter(parameter) : nullptr;
  // An unknown parameter reads as 0, just as SetFloat ignores it.
  return place ? *place : 0;
}

bool Animator::IsPlaying(std::string_view state, int layer) const {
  // During a fade only the target counts as playing, not the state being left.
  return (IsInTransition(layer) ? NextState(layer) : CurrentState(layer)).name == state;
}

// Without a fade the next state's info is empty, and so is its name.
bool Animator::IsInTransition(int layer) const { return !NextState(layer).name.empty(); }

AnimatorStateInfo Animator::CurrentState(int layer) const {
  Run* run = TheRun();
  const Run::Layer* place = run ? run->GetLayer(layer) : nullptr;
  return place ? Run::Info(place->current, layer) : AnimatorStateInfo();
}

AnimatorStateInfo Animator::NextState(int layer) const {
  Run* run = TheRun();
  const Run::Layer* place = run ? run->GetLayer(layer) : nullptr;
  return place ? Run::Info(place->next, layer) : AnimatorStateInfo();
}

AnimatorStateInfo Animator::FindState(std::string_view name, int layer) const {
  Run* run = TheRun();
  const auto* state = run ? run->Find(name, layer) : nullptr;
  // Describes the state as at time 0, even while it is playing.
  return state ? Run::Info({state}, layer) : AnimatorStateInfo();
}

int Animator::FindLayer(std::string_view name) const {
  Run* run = TheRun();
  return run ? run->FindLayer(name) : -1;
}

}  // namespace engine
