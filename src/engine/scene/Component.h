// Behaviour and data on a scene object. Subclasses override the hooks they need; only those are called.
#pragma once

#include <vector>

#include "engine/scene/ClassInfo.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Collider;
class SceneObject;
class Transform;

// A member of a component that lets go of something when the component is destroyed: right after OnDestroy,
// since its memory may stay for a while.
class Belonging {
 public:
  Belonging(const Belonging&) = delete;
  Belonging& operator=(const Belonging&) = delete;

 protected:
  explicit Belonging(Component* owner);  // none for one that stands alone
  ~Belonging() = default;
  virtual void LetGo() = 0;

 private:
  friend class Component;
  Belonging* m_next = nullptr;
};

class Component : public Object {
 public:
  enum Hook : uint32_t {
    kStart = 256,
    kFixedStep = 1,
    kFrame = 2,
    kLateFrame = 4,
    kContactEnter = 8,
    kContactStay = 16,
    kContactExit = 32,
    kApplicationPause = 64,
    kApplicationFocus = 128,
    kMoved = 512,
    kOwnHooks = 0x10000,
  };

  // Once, before Add returns or the copy is handed out; on an inactive object at its first activation.
  virtual void OnCreate() {}
  // Whenever the component becomes enabled on an active object.
  virtual void OnEnable() {}
  // Once, before the component's first step of any kind.
  virtual void OnStart() {}
  virtual void OnFixedStep() {}
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}
  virtual void OnDisable() {}
  // Once, with transform and fields intact. Only after OnCreate has run.
  virtual void OnDestroy() {}
  // Contacts go on while the component is disabled. Neither collider is ever none in enter and stay.
  virtual void OnContactEnter(Collider& /*own*/, Collider& /*other*/) {}
  virtual void OnContactStay(Collider& /*own*/, Collider& /*other*/) {}
  virtual void OnContactExit(Collider& /*own*/, Collider& /*other*/) {}
  // The object's pose in the world has changed since it was last read. It runs within the change: only take
  // note.
  virtual void OnMoved() {}
  // An animation has written to declared fields.
  virtual void OnFieldsWritten() {}
  virtual void OnApplicationPause(bool /*paused*/) {}
  virtual void OnApplicationFocus(bool /*focused*/) {}

  // These throw DestroyedError once the component is gone.
  SceneObject& Owner() const {
    if (!IsAlive()) ThrowDestroyed();
    return *m_owner;
  }
  Transform& GetTransform() const {
    if (!IsAlive()) ThrowDestroyed();
    return *m_transform;
  }

  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);
  // Enabled, and its object is active.
  bool IsActiveAndEnabled() const;

  // Shorthands for the owner's operations; none when nothing is found.
  template <class T>
  T* GetComponent() const;
  template <class T>
  T* GetComponentInParents() const;
  template <class T>
  T* GetComponentInChildren(bool inactiveToo = false) const;

  // Runs at once to its first wait. It ends with the object's deactivation or destruction.
  RoutineHandle StartRoutine(Routine routine);
  void StopAllRoutines();

  const ClassInfo& Class() const { return *m_class; }
  // This component as a T, a base class or an interface; none when it isn't one. Fast.
  template <class T>
  T* As();

 protected:
  Component() = default;
  ~Component() override = default;

 private:
  friend class SceneObject;
  friend class World;
  friend class Transform;
  friend class Copier;
  friend class Belonging;

  [[noreturn]] void ThrowDestroyed() const;
  void Awaken();         // runs the creation hook if it hasn't run, then the enable hook
  void UpdateRunning();  // tells the component when it starts or stops to run
  void End();            // runs the last hooks, once

  SceneObject* m_owner = nullptr;
  Transform* m_transform = nullptr;  // the owner's
  const ClassInfo* m_class = nullptr;
  Belonging* m_belongings = nullptr;
  bool m_enabled = true;
  bool m_created = false;  // OnCreate has run
  bool m_running = false;  // OnEnable has run, and OnDisable hasn't since
  bool m_started = false;  // OnStart has run
  bool m_ended = false;    // OnDestroy has run, or never will
};

namespace detail {
template <class T>
uint32_t HooksOf() {
  uint32_t hooks = 0;
  // An overridden hook's address has the overriding class in its type.
  if (!std::is_same_v<decltype(&T::OnFixedStep), void (Component::*)()>) hooks |= Component::kFixedStep;
  if (!std::is_same_v<decltype(&T::OnStart), void (Component::*)()>) hooks |= Component::kStart;
  if (!std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>) hooks |= Component::kFrame;
  if (!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>) hooks |= Component::kLateFrame;
  if (!std::is_same_v<decltype(&T::OnMoved), void (Component::*)()>) hooks |= Component::kMoved;
  using Contact = void (Component::*)(Collider&, Collider&);
  if (!std::is_same_v<decltype(&T::OnContactEnter), Contact>) hooks |= Component::kContactEnter;
  if (!std::is_same_v<decltype(&T::OnContactStay), Contact>) hooks |= Component::kContactStay;
  if (!std::is_same_v<decltype(&T::OnContactExit), Contact>) hooks |= Component::kContactExit;
  using Notice = void (Component::*)(bool);
  if (!std::is_same_v<decltype(&T::OnApplicationPause), Notice>) hooks |= Component::kApplicationPause;
  if (!std::is_same_v<decltype(&T::OnApplicationFocus), Notice>) hooks |= Component::kApplicationFocus;
  // A base class with hooks of its own tells which of them T overrides, in bits from kOwnHooks on.
  if constexpr (requires { T::template OwnHooksOf<T>(); }) hooks |= T::template OwnHooksOf<T>();
  return hooks;
}
}  // namespace detail

template <class T>
T* Component::As() {
  const size_t number = static_cast<size_t>(TypeNumber<T>());
  if (number >= m_class->casts.size()) m_class->MakeRoomForCasts(number + 1);
  auto& cast = m_class->casts[number];
  if (cast.offset == ClassInfo::Cast::kUnknown) {
    T* found = dynamic_cast<T*>(this);
    cast.offset = found ? static_cast<int>(reinterpret_cast<char*>(found) - reinterpret_cast<char*>(this))
                        : ClassInfo::Cast::kNone;
  }
  if (cast.offset == ClassInfo::Cast::kNone) return nullptr;
  return reinterpret_cast<T*>(reinterpret_cast<char*>(this) + cast.offset);
}

}  // namespace engine
