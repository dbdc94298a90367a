// The frame loop, and everything that lives in it. The program and tests step it; the game itself uses the
// narrower headers (SceneObject, Time, Routine, Task).
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Component;
class SceneObject;
class Transform;
struct ClassInfo;

class World {
 public:
  static World& Get();

  // One frame that took this long in real time.
  void Step(double realSeconds);

  // Destroys everything but the kept objects at once, then builds the next scene.
  void ChangeScene(std::string name, std::function<void()> build);
  const std::string& SceneName() const;

  // Tells all components; the real clock goes on.
  void SetApplicationPaused(bool paused);
  void SetApplicationFocus(bool focused);
  bool IsApplicationFocused() const;

  // Objects made between the two have no hooks yet; the end runs them, parents before children.
  void BeginCopy();
  void EndCopy(const std::vector<SceneObject*>& roots);

  // Ends the world and begins a new one, clocks included. Runs what OnReset was given.
  void Reset();

  // Where the engine's parts take their turn in a frame, in the order of these values.
  enum class Phase { Input, Simulation, Animation, Timelines, Layout, Picture };
  static bool AddPhase(Phase phase, void (*turn)());
  // Whatever a process keeps outside the world gives it back here, so that each test begins clean.
  static bool OnReset(void (*reset)());

  struct State;
  State& GetState() { return *m_state; }

 private:
  friend void DestroyNow(SceneObject* object);
  World();
  ~World();
  void RunStarts();
  void Start(Component& component);
  void RunSteps(std::vector<Component*>& list, const char* name, void (Component::*hook)());
  void RunFixedSteps();
  void DestroyDoomed();
  void Remove(SceneObject& object);
  void Remove(Component& component);
  void Reclaim();
  void TellAll(uint32_t hook, const char* name, void (Component::*notice)(bool), bool value);
  std::unique_ptr<State> m_state;
};

}  // namespace engine
