// A named thing in the scene: a transform, components, and children below it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

class SceneObject : public Object {
 public:
  // Makes an active object below the parent, or as a root of the scene. T: the kind of transform.
  template <class T = Transform>
  static SceneObject& Create(std::string name, Transform* parent = nullptr) {
    return Create(std::move(name), parent, ClassOf<T>());
  }
  static SceneObject& Create(std::string name, Transform* parent, const ClassInfo& transformClass);
  // The root of a tree that only serves to be copied: it stands outside the scene, is never active and runs
  // no hook. What is made below it is part of it.
  static SceneObject& CreateTemplate(std::string name, const ClassInfo& transformClass);
  // The same as a copy of another template or object, below a parent that is part of a template or as a root.
  static SceneObject& CreateTemplate(std::string name, const SceneObject& original, Transform* parent);
  bool IsTemplate() const { return m_isTemplate; }
  static void DeleteTemplate(SceneObject* root);

  const std::string& Name() const { return m_name; }
  void SetName(std::string name) { m_name = std::move(name); }
  const std::string& Tag() const { return m_tag; }
  void SetTag(std::string tag) { m_tag = std::move(tag); }
  int Layer() const { return m_layer; }
  // From 0 to 31, see Layers; others, such as the -1 of an unknown name, are logged and ignored.
  void SetLayer(int layer);

  // Its own flag, and whether all above it are active too.
  bool IsActiveSelf() const { return m_activeSelf; }
  bool IsActive() const { return m_active; }
  void SetActive(bool active);

  // This throws DestroyedError once the object is gone.
  Transform& GetTransform() const;

  template <class T>
  T& Add() {
    return static_cast<T&>(Add(ClassOf<T>()));
  }
  Component& Add(const ClassInfo& componentClass);

  // By class, base class or interface; none when nothing is found.
  template <class T>
  T* Get() const;
  template <class T>
  T* GetInParents() const;  // itself first
  template <class T>
  T* GetInChildren(bool inactiveToo = false) const;  // depth-first, itself first
  template <class T>
  std::vector<T*> GetAll() const;
  template <class T>
  std::vector<T*> GetAllInChildren(bool inactiveToo = false) const;

  // All components, the transform first.
  const std::vector<Component*>& Components() const { return m_components; }
  // Whether none of them overrides the hook.
  bool IsDeafTo(Component::Hook hook) const { return !(m_hooks & hook); }

  RoutineHandle StartRoutine(Routine routine) { return detail::StartRoutine(*this, std::move(routine)); }
  void StopAllRoutines();

  // The object survives scene changes, with all below it. It becomes a root.
  void KeepAcrossScenes();

 private:
  friend class World;
  friend class Transform;
  friend class Component;
  friend class Copier;
  SceneObject() = default;
  ~SceneObject() override;
  static SceneObject& Make(std::string name, Transform* parent, const ClassInfo& transformClass,
                           bool isTemplate);

  void UpdateActive();
  // While a parent's hooks run, its children are still to be told that they are active.
  bool IsActiveOrWaking() const;
  void RunDestroyHooks();
  void Bury();  // takes it and all below it out of the world

  std::string m_name;
  std::string m_tag = "Untagged";
  Transform* m_transform = nullptr;
  std::vector<Component*> m_components;
  uint32_t m_hooks = 0;  // of all components that it has had
  int m_layer = 0;
  bool m_activeSelf = true;
  bool m_active = false;
  bool m_kept = false;
  bool m_isTemplate = false;
};

// Takes effect at the end of the frame; until then everything goes on working. Twice is harmless, none too.
void Destroy(SceneObject* object);
void Destroy(Component* component);
// Takes effect within the call. Rarely right: callers further up may still use the object.
void DestroyNow(SceneObject* object);

// A copy of the object, or template, with all below it, named "Name(Clone)". Declared fields are copied;
// references between parts of the original become references between those of the copy. Hooks run before the
// call returns.
SceneObject& Copy(const SceneObject& original, Transform* parent = nullptr);
// The copy is at its place in the world before any hook runs.
SceneObject& Copy(const SceneObject& original, Vec3 position, Quat rotation, Transform* parent = nullptr);
// Copies of several objects that may refer to each other; they keep their names.
void CopyTogether(const std::vector<SceneObject*>& originals);

// Active objects in order of creation.
SceneObject* FindObject(std::string_view name);
SceneObject* FindObjectWithTag(std::string_view tag);
// The roots of the scene and the kept roots, in order.
std::vector<SceneObject*> RootObjects();
// The first active component of the class or a derived one, in order of creation.
template <class T>
T* FindComponent();
template <class T>
std::vector<T*> FindComponents();

namespace detail {
// Walks all living components in order of creation, until visit returns true.
void VisitComponents(void* context, bool (*visit)(void* context, Component& component));
}  // namespace detail

template <class T>
T* SceneObject::Get() const {
  for (Component* component : m_components)
    if (T* found = component->As<T>()) return found;
  return nullptr;
}

template <class T>
T* SceneObject::GetInParents() const {
  for (const SceneObject* object = this; object;) {
    if (T* found = object->Get<T>()) return found;
    const Transform* parent = object->GetTransform().Parent();
    object = parent ? &parent->Owner() : nullptr;
  }
  return nullptr;
}

template <class T>
T* SceneObject::GetInChildren(bool inactiveToo) const {
  if (!inactiveToo && !IsActiveOrWaking()) return nullptr;
  if (T* found = Get<T>()) return found;
  for (const Transform* child : GetTransform().Children())
    if (T* found = child->Owner().GetInChildren<T>(inactiveToo)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
  std::vector<T*> found;
  for (Component* component : m_components)
    if (T* match = component->As<T>()) found.push_back(match);
  return found;
}

template <class T>
std::vector<T*> SceneObject::GetAllInChildren(bool inactiveToo) const {
  if (!inactiveToo && !IsActiveOrWaking()) return {};
  std::vector<T*> found = GetAll<T>();
  for (const Transform* child : GetTransform().Children())
    for (T* match : child->Owner().GetAllInChildren<T>(inactiveToo)) found.push_back(match);
  return found;
}

template <class T>
std::vector<T*> FindComponents() {
  std::vector<T*> found;
  detail::VisitComponents(&found, [](void* context, Component& component) {
    if (T* match = component.As<T>(); match && component.Owner().IsActive())
      static_cast<std::vector<T*>*>(context)->push_back(match);
    return false;
  });
  return found;
}

template <class T>
T* FindComponent() {
  T* found = nullptr;
  detail::VisitComponents(&found, [](void* context, Component& component) {
    T* match = component.As<T>();
    if (!match || !component.Owner().IsActive()) return false;
    *static_cast<T**>(context) = match;
    return true;
  });
  return found;
}

template <class T>
T* Component::GetComponent() const {
  return Owner().template Get<T>();
}
template <class T>
T* Component::GetComponentInParents() const {
  return Owner().template GetInParents<T>();
}
template <class T>
T* Component::GetComponentInChildren(bool inactiveToo) const {
  return Owner().template GetInChildren<T>(inactiveToo);
}

}  // namespace engine
