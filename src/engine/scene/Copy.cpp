/*
 * Duplicates trees of objects in three passes: Clone builds the new objects and copies their
 * declared fields, Pair records which copy stands for which original, and RedirectReferences
 * rewrites the copied references through that record. References to anything outside the copied
 * trees keep naming what they named. One Copier serves one operation, and the passes must run in
 * this order, since Pair reads what Clone has collected.
 */
#include "engine/scene/SceneObject.h"
#include "engine/scene/WorldState.h"

namespace engine {

namespace {

bool MayRefer(const TypeInfo& type, std::vector<const TypeInfo*>& seen) {
  if (type.kind == TypeKind::ObjectReference) return true;
  // A type that contains itself, say through a list of its own kind, would recurse for ever. Its
  // earlier visit covers its fields, so false here loses nothing.
  if (std::find(seen.begin(), seen.end(), &type) != seen.end()) return false;
  seen.push_back(&type);
  if (type.element) return MayRefer(type.element(), seen);
  return std::any_of(type.fields.begin(), type.fields.end(),
                     [&](const FieldInfo& field) { return MayRefer(field.type(), seen); });
}

// Whether components of the class hold references to objects in their declared fields.
bool MayRefer(const ClassInfo& info) {
  if (!info.mayRefer) {
    std::vector<const TypeInfo*> seen;
    info.mayRefer = MayRefer(info.type(), seen);
  }
  return *info.mayRefer;
}

}  // namespace

// Copies trees of objects, then lets references between the originals name the copies.
class Copier {
 public:
  explicit Copier(bool asTemplate = false) : m_asTemplate(asTemplate) {}

  SceneObject& Clone(const SceneObject& original, Transform* parent, std::string name) {
    const Transform& from = *original.m_transform;
    // Make, unlike Create, doesn't activate the object, so m_activeSelf can be set below without
    // running hooks.
    SceneObject& copy = SceneObject::Make(std::move(name), parent, from.Class(), m_asTemplate);
    copy.m_tag = original.m_tag;
    copy.m_layer = original.m_layer;
    copy.m_activeSelf = original.m_activeSelf;
    Transform& to = *copy.m_transform;
    to.m_position = from.m_position;
    to.m_rotation = from.m_rotation;
    to.m_scale = from.m_scale;
    for (const Component* component : original.m_components) {
      // The transform came with Make as the first component. Adding it again would give a second
      // one and shift the positions by which Pair matches components.
      Component& twin = component == &from ? to : copy.Add(component->Class());
      twin.m_enabled = component->m_enabled;
      CopyFields(*component, twin);
    }
    to.OnParentChanged();
    for (const Transform* child : from.m_children) Clone(*child->m_owner, &to, child->m_owner->m_name);
    return copy;
  }

  // The copy now stands for the original, with all below it.
  void Pair(const SceneObject& original, SceneObject& copy) {
    // When no copied class can refer to objects there is nothing to redirect, so the map isn't
    // built.
    if (m_referring.empty()) return;
    m_copies[&original] = &copy;
    for (size_t i = 0; i < original.m_components.size(); ++i)
      m_copies[original.m_components[i]] = copy.m_components[i];
    const auto &from = original.m_transform->m_children, &to = copy.m_transform->m_children;
    for (size_t i = 0; i < from.size(); ++i) Pair(*from[i]->m_owner, *to[i]->m_owner);
  }
  void RedirectReferences() {
    for (Component* component : m_referring)
      RedirectIn(dynamic_cast<void*>(component), component->Class().type());
  }

 private:
  void CopyFields(const Component& from, Component& to) {
    const ClassInfo& info = from.Class();
    if (!info.type) return;
    // Fields are placed relative to the whole object, of which the component needn't be the first part.
    const void* source = dynamic_cast<const void*>(&from);
    void* target = dynamic_cast<void*>(&to);
    for (const FieldInfo& field : info.type().fields) {
      const TypeInfo& type = field.type();
      if (type.copy) type.copy(field.In(target), field.In(source));
    }
    if (MayRefer(info)) m_referring.push_back(&to);
  }

  void RedirectIn(void* value, const TypeInfo& type) {
    if (type.kind == TypeKind::ObjectReference) {
      // The target of an empty reference, or of one whose object is destroyed, is null. Null is no
      // key in the map, so such a reference stays as it is.
      const auto copy = m_copies.find(static_cast<const Object*>(type.target(value)));
      if (copy != m_copies.end()) type.refer(value, copy->second);
    } else if (type.kind == TypeKind::Map) {
      type.ForEach(
          value, [&](const void*, const void* item) { RedirectIn(const_cast<void*>(item), type.element()); });
    } else if (type.at) {
      for (size_t i = 0; i < type.count(value); ++i) RedirectIn(type.at(value, i), type.element());
    } else {
      for (const FieldInfo& field : type.fields) RedirectIn(field.In(value), field.type());
    }
  }

  bool m_asTemplate;
  std::vector<Component*> m_referring;
  std::unordered_map<const Object*, Object*> m_copies;
};

// Does without BeginCopy and EndCopy: Add returns early for a template, so no hook runs and no
// step list names its components.
SceneObject& SceneObject::CreateTemplate(std::string name, const SceneObject& original, Transform* parent) {
  Copier copier(true);
  SceneObject& copy = copier.Clone(original, parent, std::move(name));
  copier.Pair(original, copy);
  copier.RedirectReferences();
  return copy;
}

namespace {

template <class Place>
SceneObject& CopyAt(const SceneObject& original, Transform* parent, Place&& place) {
  World::Get().BeginCopy();
  Copier copier;
  // Only the root's name changes: a copy of "Door" is called "Door(Clone)", while its children
  // keep their names.
  SceneObject& copy = copier.Clone(original, parent, original.Name() + "(Clone)");
  place(copy.GetTransform());
  copier.Pair(original, copy);
  copier.RedirectReferences();
  World::Get().EndCopy({&copy});
  return copy;
}

}  // namespace

SceneObject& Copy(const SceneObject& original, Transform* parent) {
  return CopyAt(original, parent, [](Transform&) {});
}

SceneObject& Copy(const SceneObject& original, Vec3 position, Quat rotation, Transform* parent) {
  return CopyAt(original, parent,
                [&](Transform& transform) { transform.SetPositionAndRotation(position, rotation); });
}

void CopyTogether(const std::vector<SceneObject*>& originals) {
  World::Get().BeginCopy();
  Copier copier;
  std::vector<SceneObject*> copies;
  for (const SceneObject* original : originals)
    copies.push_back(&copier.Clone(*original, nullptr, original->Name()));
  // Pairing waits until all are cloned. If A holds no references but B refers to A, pairing A
  // before B is cloned would find m_referring empty, and B's copy would go on naming the original
  // A.
  for (size_t i = 0; i < copies.size(); ++i) copier.Pair(*originals[i], *copies[i]);
  copier.RedirectReferences();
  World::Get().EndCopy(copies);
}

}  // namespace engine
