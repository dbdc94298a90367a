/*
 * Builds scene objects with their components, switches them on and off, and destroys them.
 * Activity spreads downwards: UpdateActive compares what an object should be with m_active, runs
 * its components' hooks and then goes on to the children. Destruction comes in stages: Destroy
 * only queues, RunDestroyHooks tells the components while all is intact, and Bury marks everything
 * dead and hands it to the graveyard. Templates are built the same way but stay off the object and
 * component lists, so searches pass them by.
 */
#include "engine/scene/SceneObject.h"

#include "engine/base/Log.h"
#include "engine/scene/Layers.h"
#include "engine/scene/WorldState.h"

namespace engine {

using detail::TheState;

namespace {
// Hooks may add, remove and destroy siblings: walk a copy.
template <class T, class Visit>
void ForEachOf(const std::vector<T*>& items, Visit&& visit) {
  // Up to 16 pointers are copied to the stack; only longer lists need the heap. An item removed
  // meanwhile is still visited, so visitors that care test IsAlive.
  constexpr size_t kUsual = 16;
  T* few[kUsual];
  std::vector<T*> many;
  const size_t count = items.size();
  T** copy = few;
  if (count > kUsual) {
    many = items;
    copy = many.data();
  } else {
    std::copy(items.begin(), items.end(), few);
  }
  for (size_t i = 0; i < count; ++i) visit(*copy[i]);
}
}  // namespace

SceneObject::~SceneObject() = default;

SceneObject& SceneObject::Create(std::string name, Transform* parent, const ClassInfo& transformClass) {
  SceneObject& object =
      Make(std::move(name), parent, transformClass, parent && parent->m_owner->m_isTemplate);
  if (TheState().copying == 0) object.UpdateActive();
  return object;
}

SceneObject& SceneObject::CreateTemplate(std::string name, const ClassInfo& transformClass) {
  return Make(std::move(name), nullptr, transformClass, true);
}

SceneObject& SceneObject::Make(std::string name, Transform* parent, const ClassInfo& transformClass,
                               bool isTemplate) {
  auto* object = new SceneObject();
  object->m_name = std::move(name);
  object->m_isTemplate = isTemplate;
  if (!isTemplate) TheState().objects.push_back(object);
  object->m_components.reserve(4);
  // Must come first: it sets m_transform, which the lines below use and which Add hands to later
  // components.
  object->Add(transformClass);
  if (parent) object->m_layer = parent->Owner().m_layer;
  object->m_transform->Attach(parent);
  return *object;
}

Transform& SceneObject::GetTransform() const {
  if (!IsAlive()) throw DestroyedError("the object '" + m_name + "' has been destroyed");
  return *m_transform;
}

Component& SceneObject::Add(const ClassInfo& componentClass) {
  if (!IsAlive()) throw DestroyedError("the object '" + m_name + "' has been destroyed");
  if (!componentClass.create)
    throw std::logic_error(componentClass.fullName + " can't be made as a component");
  Component* component = componentClass.create();
  component->m_owner = this;
  component->m_class = &componentClass;
  if (!m_transform) m_transform = component->As<Transform>();
  component->m_transform = m_transform;
  if (componentClass.hooks & Component::kMoved) m_transform->m_listeners.push_back(component);
  m_components.push_back(component);
  m_hooks |= componentClass.hooks;
  // A template's component goes no further: it enters no list of the shared state and isn't
  // awakened.
  if (m_isTemplate) return *component;
  auto& state = TheState();
  state.components.push_back(component);
  if (componentClass.hooks & Component::kFixedStep) state.fixedSteps.push_back(component);
  if (componentClass.hooks & Component::kFrame) state.frames.push_back(component);
  if (componentClass.hooks & Component::kLateFrame) state.lateFrames.push_back(component);
  // Comes after the lists are filled, so components that OnCreate adds stand behind this one.
  if (m_active) component->Awaken();
  return *component;
}

void SceneObject::SetActive(bool active) {
  if (m_activeSelf == active) return;
  m_activeSelf = active;
  if (!IsAlive()) return;
  if (Transform* parent = m_transform->m_parent) parent->OnChildrenChanged();
  if (TheState().copying == 0) UpdateActive();
}

// True also while activation is on its way. A parent's components are awakened before its
// children, so during the parent's OnCreate a child still has m_active false although it is about
// to wake.
bool SceneObject::IsActiveOrWaking() const {
  if (m_active || !m_activeSelf) return m_active;
  const Transform* parent = m_transform->m_parent;
  return IsAlive() && parent && parent->m_owner->IsActiveOrWaking();
}

void SceneObject::UpdateActive() {
  if (m_isTemplate) return;
  const Transform* parent = m_transform->m_parent;
  const bool active = m_activeSelf && (!parent || parent->m_owner->m_active);
  if (active == m_active) return;
  m_active = active;
  if (!active) detail::StopRoutinesOf(*this);
  ForEachOf(m_components, [&](Component& component) {
    // A hook may have switched the object again, and the nested call has then dealt with the
    // components. If the first OnEnable calls SetActive(false), m_active is false here, so this
    // outdated pass leaves the others alone.
    if (m_active != active || !component.IsAlive()) return;
    if (active)
      component.Awaken();
    else
      component.UpdateRunning();
  });
  if (m_active != active || !IsAlive()) return;
  ForEachOf(m_transform->m_children, [&](Transform& child) {
    if (child.IsAlive()) child.m_owner->UpdateActive();
  });
}

void SceneObject::DeleteTemplate(SceneObject* root) {
  // Children go first, because the list of them lies in the transform, which is among the
  // components deleted next.
  for (Transform* child : root->m_transform->m_children) DeleteTemplate(child->m_owner);
  for (Component* component : root->m_components) delete component;
  delete root;
}

void SceneObject::RunDestroyHooks() {
  // With m_active false, End finds that no component should run, so OnDisable comes before
  // OnDestroy. Nothing is marked dead yet, and the hooks can still reach their owner and
  // transform.
  m_active = false;
  detail::StopRoutinesOf(*this);
  ForEachOf(m_components, [](Component& component) { component.End(); });
  ForEachOf(m_transform->m_children, [](Transform& child) { child.m_owner->RunDestroyHooks(); });
}

void SceneObject::Bury() {
  auto& graveyard = TheState().graveyard;
  for (Transform* child : m_transform->m_children) child->m_owner->Bury();
  for (Component* component : m_components) {
    // From now on neither UpdateRunning nor End calls a hook of this component.
    component->m_ended = true;
    component->m_running = false;
    component->Die();
    graveyard.push_back(component);
  }
  Die();
  graveyard.push_back(this);
}

void SceneObject::StopAllRoutines() { detail::StopRoutinesOf(*this); }

void SceneObject::KeepAcrossScenes() {
  if (m_kept || m_isTemplate) return;
  m_transform->SetParent(nullptr);
  m_transform->Detach();
  m_kept = true;
  m_transform->Attach(nullptr);
}

void Destroy(SceneObject* object) {
  // Only queued: the object is still alive when this returns. Null, dead objects and templates are
  // ignored.
  if (object && object->IsAlive() && !object->IsTemplate()) TheState().doomedObjects.push_back(object);
}

void Destroy(Component* component) {
  // Owner throws for a dead component, so IsAlive has to be tested before it.
  if (component && component->IsAlive() && !component->Owner().IsTemplate())
    TheState().doomedComponents.push_back(component);
}

namespace {
template <class Match>
std::vector<SceneObject*> FindObjects(bool onlyFirst, Match&& match) {
  std::vector<SceneObject*> found;
  for (SceneObject* object : TheState().objects) {
    if (!object->IsActive() || !match(*object)) continue;
    found.push_back(object);
    if (onlyFirst) break;
  }
  return found;
}
SceneObject* FirstOf(const std::vector<SceneObject*>& found) { return found.empty() ? nullptr : found[0]; }
}  // namespace

SceneObject* FindObject(std::string_view name) {
  return FirstOf(FindObjects(true, [&](SceneObject& object) { return object.Name() == name; }));
}
void SceneObject::SetLayer(int layer) {
  if (layer < 0 || layer >= Layers::kCount)
    return Log::Error("'{0}' can't lie on layer {1}: there is none.", Name(), layer);
  // Only this object's own layer changes. Existing children keep theirs, while those that Create
  // makes under it later take it over in Make.
  if (std::exchange(m_layer, layer) == layer) return;
  m_transform->m_moved = false;  // or nobody would be told
  m_transform->MarkMoved();      // colliders have to note it
}

SceneObject* FindObjectWithTag(std::string_view tag) {
  return FirstOf(FindObjects(true, [&](SceneObject& object) { return object.Tag() == tag; }));
}

std::vector<SceneObject*> RootObjects() {
  std::vector<SceneObject*> roots;
  for (Transform* root : TheState().roots) roots.push_back(&root->Owner());
  for (Transform* root : TheState().keptRoots) roots.push_back(&root->Owner());
  return roots;
}

// Walks the list itself, not a copy, so visit shouldn't add components. It returns true to end the
// walk.
void detail::VisitComponents(void* context, bool (*visit)(void*, Component&)) {
  for (Component* component : TheState().components)
    if (component->IsAlive() && visit(context, *component)) return;
}

}  // namespace engine
