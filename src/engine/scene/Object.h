// What scene objects and components share: an id, and handles that know when they are gone.
#pragma once

#include <cstddef>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>

#include "engine/base/Reflection.h"

namespace engine {

class Object;

// Thrown when something of the engine (object, transform, siblings, routines) is asked of a destroyed object.
class DestroyedError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

namespace detail {
// Outlives the object for as long as a handle names it.
struct Life {
  Object* object;  // none once the memory has been given back
  int id;
  int references = 0;
  bool alive = true;
};
void Release(Life* life);
[[noreturn]] void ThrowReclaimed();
}  // namespace detail

class Object {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  // Distinct for an object, its transform and each of its components.
  int InstanceId() const { return m_id; }
  // False once its destruction has taken effect.
  bool IsAlive() const { return m_isAlive; }

 protected:
  Object();
  virtual ~Object();

 private:
  template <class T>
  friend class Ref;
  friend class World;
  friend class SceneObject;
  void Die() { m_isAlive = m_life->alive = false; }

  detail::Life* m_life;
  int m_id;
  bool m_isAlive = true;  // as its life says, at hand
};

// The only way to keep an object or a component. It tests as none once the destruction has taken effect. What
// a destroyed component holds itself can still be reached through -> until the next scene change.
// T may also be an interface that a component implements.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : m_object(object), m_life(LifeOf(object)) { Hold(); }
  Ref(const Ref& other) : m_object(other.m_object), m_life(other.m_life) { Hold(); }
  Ref(Ref&& other) noexcept : m_object(other.m_object), m_life(other.m_life) {
    other.m_object = nullptr;
    other.m_life = nullptr;
  }
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other)
      : m_object(other.m_object), m_life(other.m_life) {
    Hold();
  }
  Ref& operator=(Ref other) noexcept {
    std::swap(m_object, other.m_object);
    std::swap(m_life, other.m_life);
    return *this;
  }
  ~Ref() {
    if (m_life && --m_life->references == 0) detail::Release(m_life);
  }

  explicit operator bool() const { return m_life && m_life->alive; }
  // None once it is destroyed.
  T* Get() const { return m_life && m_life->alive ? m_object : nullptr; }
  operator T*() const { return Get(); }
  T* operator->() const {
    if (!m_life || !m_life->object) detail::ThrowReclaimed();
    return m_object;
  }
  T& operator*() const { return *operator->(); }

  // The instance id of what it names, also once that is gone; 0 when it never named anything. Maps and sets
  // go by this, so a key stays what it was, and they are walked in the same order in every run.
  int Id() const { return m_life ? m_life->id : 0; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  template <class U>
  requires std::is_convertible_v<U*, const T*>
  friend bool operator==(const Ref& a, U* b) { return a.Get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  template <class U>
  friend class Ref;
  friend struct detail::Shape<Ref>;
  void Hold() {
    if (m_life) ++m_life->references;
  }
  static detail::Life* LifeOf(T* object) {
    if (!object) return nullptr;
    if constexpr (std::is_base_of_v<Object, T>)
      return static_cast<const Object*>(object)->m_life;
    else
      return dynamic_cast<const Object*>(object)->m_life;
  }
  T* m_object = nullptr;
  detail::Life* m_life = nullptr;
};

template <class T>
struct detail::Shape<Ref<T>> {
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::ObjectReference;
    info.name = RecordName(typeid(T));
    info.target = [](const void* reference) -> void* {
      const Life* life = static_cast<const Ref<T>*>(reference)->m_life;
      return life && life->alive ? life->object : nullptr;
    };
    info.refer = [](void* reference, void* target) {
      T* object = dynamic_cast<T*>(static_cast<Object*>(target));
      if (object) *static_cast<Ref<T>*>(reference) = object;
      return object != nullptr;
    };
  }
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
  size_t operator()(const engine::Ref<T>& ref) const { return static_cast<size_t>(ref.Id()); }
};
template <class T>
struct std::equal_to<engine::Ref<T>> {
  bool operator()(const engine::Ref<T>& a, const engine::Ref<T>& b) const { return a.Id() == b.Id(); }
};
template <class T>
struct std::less<engine::Ref<T>> {
  bool operator()(const engine::Ref<T>& a, const engine::Ref<T>& b) const { return a.Id() < b.Id(); }
};
