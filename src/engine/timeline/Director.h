// Plays a timeline with the objects of the scene.
#pragma once

#include <memory>
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"
#include "engine/timeline/Timeline.h"

namespace engine {

class TimelineGraph;

// A scene object, or the one that a component belongs to; none for none.
SceneObject* SceneObjectOf(Object* object);
// The object itself if it is a T, or else the T on the same scene object.
template <class T>
T* ObjectAs(Object* object) {
  if (T* found = dynamic_cast<T*>(object)) return found;
  SceneObject* owner = SceneObjectOf(object);
  if constexpr (std::is_same_v<T, SceneObject>)
    return owner;
  else
    return owner ? owner->Get<T>() : nullptr;
}

// It runs on the clock, after the animators. The first frame shows the place where it begins.
class Director : public Component {
 public:
  enum class AtEnd { Stop, Hold, Loop };
  enum class State { Stopped, Playing, Paused };

  std::shared_ptr<Timeline> timeline;
  bool unscaled = false;  // runs on the unscaled clock
  AtEnd atEnd = AtEnd::Stop;
  // Objects by the names of tracks, and by the names that clips give to what they need.
  OrderedMap<std::string, Ref<Object>> bindings, references;
  FIELDS(Director, timeline, unscaled, atEnd, bindings, references)

  // Begins at Time, or goes on after a pause. Needs a timeline and an active object. When another timeline
  // plays still, that one is stopped.
  void Play();
  void Pause();
  void Resume();
  // Time goes back to 0. The notice runs within the call; stopping a stopped one says nothing.
  void Stop();
  State GetState() const { return m_state; }

  double Time() const { return m_time; }
  // Shows from the next frame on, or when evaluated.
  void SetTime(double time);
  double Duration() const { return timeline ? timeline->Duration() : 0; }
  // Shows the present place at once, whether it plays or not. Signals are sent only by playing past them.
  void Evaluate();

  // What the track of this name acts on: a scene object or a component.
  void Bind(const std::string& track, Object* object) { bindings[track] = object; }
  Object* BoundTo(const std::string& track) const;
  void SetReference(const std::string& name, Object* object) { references[name] = object; }
  template <class T>
  T* Resolve(const std::string& name) const {
    const Ref<Object>* found = references.Find(name);
    return found ? ObjectAs<T>(found->Get()) : nullptr;
  }

  Event<Director&> played, paused, stopped;

  // Goes on by this time, whatever the clock says.
  void Advance(double seconds);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Tell(const Event<Director&>& event, const char* name);
  void MakeGraph();

  State m_state = State::Stopped;
  double m_time = 0;
  bool m_jumped = false;  // since the last frame: that place is shown before time goes on
  std::shared_ptr<TimelineGraph> m_graph;
};
ENUM_NAMES(Director::AtEnd, Stop, Hold, Loop)

}  // namespace engine
