// The inner state of the world, shared by the sources of this folder only.
#pragma once

#include <chrono>
#include <coroutine>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Guarded.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {

namespace detail {

struct RoutineState : std::enable_shared_from_this<RoutineState> {
  Routine::Frame frame;
  Ref<SceneObject> owner;
  SceneObject* ownerKey = nullptr;  // its place in the list of routines, also once the owner is gone
  std::shared_ptr<RoutineState> waitsFor;
  std::vector<std::weak_ptr<RoutineState>> waiters;
  bool executing = false;
  bool ended = false;

  void Resume();
  void Stop();
  void End();  // frees the frame and lets the waiters go on
};

// A routine or task that waits for time, a frame or a condition.
struct Sleeper {
  Wait::Kind kind;
  int frame;  // it was put to sleep in
  double wake;
  std::unique_ptr<std::function<bool()>> condition;
  std::shared_ptr<RoutineState> routine;
  std::coroutine_handle<> task;
};

}  // namespace detail

struct World::State {
  // Clocks, in double precision so that they don't drift.
  double scaledNow = 0, unscaledNow = 0, fixedNow = 0;
  double delta = 0, unscaledDelta = 0;
  double scale = 1, nextScale = 1;
  double owedSteps = 0;  // scaled time not yet covered by fixed steps
  bool inFixedStep = false;
  int frameCount = 0, fixedStepCount = 0;
  bool focused = true, paused = false;

  std::string sceneName;
  // All in order of creation. Destroyed ones stay until the end of the frame, so that the lists can be walked
  // by index while they grow.
  std::vector<SceneObject*> objects;
  std::vector<Component*> components, fixedSteps, frames, lateFrames;
  std::vector<Component*> starts;  // enabled, and their start hook hasn't run
  std::vector<Transform*> roots, keptRoots;
  int copying = 0;

  std::vector<Ref<SceneObject>> doomedObjects;
  std::vector<Ref<Component>> doomedComponents;
  // Destroyed in this frame, and before. Memory is given back at the end of the next frame, so that callbacks
  // which are on their way can still end there.
  std::vector<Object*> graveyard, oldGraveyard;
  int reclaimAllIn = 0;  // frames until also that goes which handles still name; 0 for never

  std::vector<detail::Sleeper> sleepers;
  std::unordered_map<SceneObject*, std::vector<std::shared_ptr<detail::RoutineState>>> routines;
};

namespace detail {
inline World::State& TheState() { return World::Get().GetState(); }
void PutToSleep(Wait wait, std::shared_ptr<RoutineState> routine, std::coroutine_handle<> task);
void WakeSleepers(bool endOfFrame);
void StopRoutinesOf(SceneObject& object);
void RunPostedWork();
void ResetTasks();
}  // namespace detail

}  // namespace engine
