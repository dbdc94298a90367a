/*
 * Runs the game one frame at a time: Step sets the clocks, lets the engine's phases, the fixed
 * steps, the hooks and the sleeping routines take their turns in a fixed order, and then destroys
 * what was doomed. Everything works on one State, which the Time functions below read too.
 * Destroying and freeing are separate: Remove ends a component and buries it, and Reclaim deletes
 * it at the end of a later frame, so that lists can still be walked in between. Registered turns
 * and resets live outside the State and therefore outlast Reset.
 */
#include "engine/scene/World.h"

#include <ctime>

#include "engine/base/Log.h"
#include "engine/scene/Task.h"
#include "engine/scene/Time.h"
#include "engine/scene/WorldState.h"

namespace engine {

using detail::Guarded;
using detail::TheState;

namespace {

constexpr double kFixedStep = 0.02;

// Indexed by the value of Phase, so the array needs as many places as the enumeration has values.
struct Turns {
  std::vector<void (*)()> phases[6];
  std::vector<void (*)()> resets;
};
// A static inside the function, because AddPhase and OnReset are called while globals are still
// being initialised, as g_clockReset does below.
Turns& TheTurns() {
  static Turns turns;
  return turns;
}

void RunPhase(World::Phase phase) {
  for (void (*turn)() : TheTurns().phases[static_cast<int>(phase)]) turn();
}

}  // namespace

// Call it from inside a catch block: it throws the current exception again to learn its type, and
// without one that would end the process.
void detail::LogHookError(const Component& component, const char* hook) {
  const std::string& name = component.Class().shortName;
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Exception("{0}.{1} failed: {2}", name, hook, error.what());
  } catch (...) {
    Log::Error("{0}.{1} failed.", name, hook);
  }
}

World& World::Get() {
  static World world;
  return world;
}

World::World() : m_state(std::make_unique<State>()) {}
World::~World() = default;

bool World::AddPhase(Phase phase, void (*turn)()) {
  TheTurns().phases[static_cast<int>(phase)].push_back(turn);
  return true;
}

bool World::OnReset(void (*reset)()) {
  TheTurns().resets.push_back(reset);
  return true;
}

const std::string& World::SceneName() const { return m_state->sceneName; }
bool World::IsApplicationFocused() const { return m_state->focused; }

void World::BeginCopy() { ++m_state->copying; }

void World::EndCopy(const std::vector<SceneObject*>& roots) {
  // Copies can nest. The call that brings the count back to 0 activates the roots it was given.
  if (--m_state->copying > 0) return;
  for (SceneObject* root : roots)
    if (root->IsAlive()) root->UpdateActive();
}

// Start hooks run in order of creation, whatever order their components were enabled in.
void World::RunStarts() {
  // Taken out first, because a start hook may enable further components. Those join the new list
  // and wait for the next call.
  auto waiting = std::exchange(m_state->starts, {});
  if (waiting.empty()) return;
  std::sort(waiting.begin(), waiting.end(),
            [](const Component* a, const Component* b) { return a->InstanceId() < b->InstanceId(); });
  for (Component* component : waiting) {
    if (!component->m_running) continue;  // it asks again when it is next enabled
    Start(*component);
  }
}

void World::Start(Component& component) {
  if (component.m_started) return;
  // Set before the hook runs, so that a hook which throws or leads back here isn't run a second
  // time.
  component.m_started = true;
  Guarded(component, "OnStart", [&] { component.OnStart(); });
}

// What is made during the walk takes its first step in the next one.
void World::RunSteps(std::vector<Component*>& list, const char* name, void (Component::*hook)()) {
  RunStarts();
  // The list may grow and move in memory during the walk, hence the index and the count taken
  // beforehand.
  const size_t count = list.size();
  for (size_t i = 0; i < count; ++i) {
    Component& component = *list[i];
    if (!component.m_running) continue;
    // A hook earlier in this walk may have enabled it after RunStarts. It is still in the list of
    // starts, but Start does nothing the second time.
    if (!component.m_started) Start(component);
    // Asked again, since OnStart may have switched the component off.
    if (component.m_running) Guarded(component, name, [&] { (component.*hook)(); });
  }
}

void World::RunFixedSteps() {
  State& state = *m_state;
  state.owedSteps += state.delta;
  state.inFixedStep = true;
  // A frame of 0.05 s runs two steps and leaves 0.01 s owed to the next frame. The small tolerance
  // lets a sum that rounding left just under 0.02 count as a whole step, and the max keeps the
  // rest from going below 0.
  while (state.owedSteps >= kFixedStep - 1e-9) {
    state.owedSteps = std::max(0.0, state.owedSteps - kFixedStep);
    state.fixedNow += kFixedStep;
    ++state.fixedStepCount;
    RunSteps(state.fixedSteps, "OnFixedStep", &Component::OnFixedStep);
    RunPhase(Phase::Simulation);
  }
  state.inFixedStep = false;
}

void World::Step(double realSeconds) {
  State& state = *m_state;
  // A scale set during a frame waits until here, so that the whole frame uses one scale.
  state.scale = state.nextScale;
  state.unscaledDelta = realSeconds;
  state.delta = realSeconds * state.scale;
  state.unscaledNow += state.unscaledDelta;
  state.scaledNow += state.delta;
  ++state.frameCount;

  RunPhase(Phase::Input);
  RunFixedSteps();
  RunSteps(state.frames, "OnFrame", &Component::OnFrame);
  // Wakes routines after the OnFrame hooks and before animation. Those waiting for the end of the
  // frame have their turn after the picture phase.
  detail::WakeSleepers(false);
  detail::RunPostedWork();
  RunPhase(Phase::Animation);
  RunPhase(Phase::Timelines);
  RunSteps(state.lateFrames, "OnLateFrame", &Component::OnLateFrame);
  RunPhase(Phase::Layout);
  RunPhase(Phase::Picture);
  detail::WakeSleepers(true);
  DestroyDoomed();
  Reclaim();
}

void World::DestroyDoomed() {
  State& state = *m_state;
  // Destroyed hooks may doom more.
  while (!state.doomedObjects.empty() || !state.doomedComponents.empty()) {
    // Swapped out before the walk, since Remove may doom more and would otherwise change the
    // vector being walked.
    for (const auto& component : std::exchange(state.doomedComponents, {}))
      if (component) Remove(*component);
    for (const auto& object : std::exchange(state.doomedObjects, {}))
      if (object) DestroyNow(object);
  }
}

void DestroyNow(SceneObject* object) {
  if (object && object->IsAlive() && !object->IsTemplate()) World::Get().Remove(*object);
}

void World::Remove(SceneObject& object) {
  // The hooks run while the object still hangs in the tree, so they can reach its parent and
  // children.
  object.RunDestroyHooks();
  if (!object.IsAlive()) return;  // a hook did it
  object.m_transform->Detach();
  object.Bury();
}

void World::Remove(Component& component) {
  SceneObject& owner = component.Owner();
  if (&component == owner.m_transform) return;  // an object can't be without
  component.m_enabled = false;
  component.End();
  // If it died during End, going on would bury it twice, and Reclaim would delete it twice.
  if (!component.IsAlive()) return;
  // The world's own lists keep the pointer until Reclaim, because one of them may be in the middle
  // of a walk.
  std::erase(owner.m_components, &component);
  std::erase(owner.m_transform->m_listeners, &component);
  component.Die();
  m_state->graveyard.push_back(&component);
}

// Gives back the memory of what was destroyed before this frame, unless a handle still names it.
void World::Reclaim() {
  State& state = *m_state;
  // ChangeScene sets 2: the first call counts down to 1, the second reaches 0 and also frees what
  // handles still name. It counts before the early return, so frames without dead objects count
  // too.
  const bool all = state.reclaimAllIn > 0 && --state.reclaimAllIn == 0;
  if (state.graveyard.empty() && state.oldGraveyard.empty()) return;
  if (!state.graveyard.empty()) {
    const auto gone = [](const Object* object) { return !object->IsAlive(); };
    for (auto* list : {&state.components, &state.fixedSteps, &state.frames, &state.lateFrames, &state.starts})
      std::erase_if(*list, gone);
    std::erase_if(state.objects, gone);
  }
  // Freeing one may drop the last handle to another, or even bury more: take the list first.
  std::vector<Object*> kept;
  // This frame's dead become the old ones, and the previous old ones are gone through now. What
  // dies in frame 10 is freed at the end of frame 11 at the earliest.
  for (Object* object : std::exchange(state.oldGraveyard, std::exchange(state.graveyard, {}))) {
    if (all || object->m_life->references == 0)
      delete object;
    else
      kept.push_back(object);
  }
  // Those still named by a handle are tried again next frame.
  state.oldGraveyard.insert(state.oldGraveyard.begin(), kept.begin(), kept.end());
}

void World::ChangeScene(std::string name, std::function<void()> build) {
  State& state = *m_state;
  // What destroyed hooks leave behind belongs to the old scene too; but one that always makes another can't
  // go on.
  for (int round = 0; round < 10 && !state.roots.empty(); ++round)
    for (Transform* root : std::vector(state.roots))
      if (root->IsAlive()) DestroyNow(root->m_owner);
  state.reclaimAllIn = 2;
  state.sceneName = std::move(name);
  build();
}

void World::SetApplicationPaused(bool paused) {
  if (std::exchange(m_state->paused, paused) == paused) return;
  TellAll(Component::kApplicationPause, "OnApplicationPause", &Component::OnApplicationPause, paused);
}

void World::SetApplicationFocus(bool focused) {
  if (std::exchange(m_state->focused, focused) == focused) return;
  TellAll(Component::kApplicationFocus, "OnApplicationFocus", &Component::OnApplicationFocus, focused);
}

void World::TellAll(uint32_t hook, const char* name, void (Component::*notice)(bool), bool value) {
  // A copy, because a notice may create components and so move the list. New ones aren't told.
  const auto snapshot = m_state->components;
  for (Component* component : snapshot)
    if ((component->m_class->hooks & hook) && component->m_running)
      Guarded(*component, name, [&] { (component->*notice)(value); });
}

void World::Reset() {
  detail::ResetTasks();
  m_state->sleepers.clear();
  // Nobody goes on because what it waits for has ended.
  for (auto& [object, routines] : m_state->routines)
    for (const auto& routine : routines) routine->waiters.clear();
  // Moved out of the state first, so that stopping a routine can't change the map during the walk.
  for (auto& [object, routines] : std::exchange(m_state->routines, {}))
    for (const auto& routine : routines) routine->Stop();
  for (void (*reset)() : TheTurns().resets) reset();
  // No hooks: what they would speak to has just been reset.
  const auto old = std::exchange(m_state, std::make_unique<State>());
  for (Component* component : old->components)
    if (component->IsAlive()) delete component;
  for (SceneObject* object : old->objects)
    if (object->IsAlive()) delete object;
  // Last, because the loops above still ask dead objects whether they are alive.
  for (auto* graveyard : {&old->graveyard, &old->oldGraveyard})
    for (Object* object : *graveyard) delete object;
  // Drops whatever the destructors left in the interim state.
  m_state = std::make_unique<State>();
}

// Time

namespace {
struct WallClock {
  bool fixed = false;  // set by a test: it moves with the frames
  double unixAtStart = 0;
  std::optional<int> zone;
  int targetFrameRate = 0;
};
WallClock g_clock;
const bool g_clockReset = World::OnReset([] { g_clock = {}; });
}  // namespace

float Time::Delta() { return static_cast<float>(TheState().inFixedStep ? kFixedStep : TheState().delta); }
float Time::UnscaledDelta() {
  const auto& state = TheState();
  // At scale 2 a fixed step covers 0.01 s of real time. At scale 0 nothing is added to the owed
  // time, so no fixed step runs and the division isn't reached.
  return static_cast<float>(state.inFixedStep ? kFixedStep / state.scale : state.unscaledDelta);
}
float Time::Now() {
  return static_cast<float>(TheState().inFixedStep ? TheState().fixedNow : TheState().scaledNow);
}
float Time::UnscaledNow() { return static_cast<float>(TheState().unscaledNow); }
float Time::FixedDelta() { return static_cast<float>(kFixedStep); }
int Time::FrameCount() { return TheState().frameCount; }
int Time::FixedStepCount() { return TheState().fixedStepCount; }
// The scale last set, even if the current frame still runs with the former one.
float Time::Scale() { return static_cast<float>(TheState().nextScale); }
// Negative values become 0, and so does NaN, since it fails the comparison.
void Time::SetScale(float scale) { TheState().nextScale = scale > 0 ? scale : 0; }

int64_t Time::UnixMilliseconds() {
  // The cast cuts off, so adding 0.5 rounds to the nearest millisecond: 12345.6 gives 12346.
  if (g_clock.fixed) return static_cast<int64_t>((g_clock.unixAtStart + TheState().unscaledNow) * 1000 + 0.5);
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}
int64_t Time::UnixSeconds() { return UnixMilliseconds() / 1000; }

int Time::ZoneOffset(int64_t unixSeconds) {
  // Without a set zone the offset is asked for the given moment, since summer time can change it.
  if (g_clock.zone) return *g_clock.zone;
  const std::time_t moment = unixSeconds;
  std::tm local{};
  localtime_r(&moment, &local);
  return static_cast<int>(local.tm_gmtoff);
}

int Time::TargetFrameRate() { return g_clock.targetFrameRate; }
void Time::SetTargetFrameRate(int framesPerSecond) { g_clock.targetFrameRate = framesPerSecond; }

void Time::SetUnixTime(double seconds) {
  g_clock.fixed = true;
  // With 30 s on the world's clock, setting 1000 stores 970: it reads 1000 now and 1010 after ten
  // more seconds of frames.
  g_clock.unixAtStart = seconds - TheState().unscaledNow;
}
void Time::SetZoneOffset(int seconds) { g_clock.zone = seconds; }

// Moves the moment by the offset and reads it as UTC, which yields the local date and time.
LocalTime LocalTime::Of(int64_t unixSeconds) { return Utc(unixSeconds + Time::ZoneOffset(unixSeconds)); }

LocalTime LocalTime::Utc(int64_t unixSeconds) {
  const std::time_t moment = unixSeconds;
  std::tm date{};
  if (!gmtime_r(&moment, &date)) return {};
  // The C library counts years from 1900 and months from 0.
  return {date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour,
          date.tm_min,         date.tm_sec,     date.tm_wday};
}

}  // namespace engine
