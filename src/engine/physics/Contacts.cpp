// Finds and tells the contacts of a step. Only colliders that have changed since the last step are looked at
// again; contacts between others go on.
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsState.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// So far from what it lies on, a body that has come to rest still touches it.
constexpr float kRest = 0.02f;

// Whether one of the two is a falling body that the other holds up.
bool Stops(const Collider& a, const Collider& b) {
  const auto falls = [](const RigidBody* body) { return body && body->IsFalling(); };
  return !a.IsTrigger() && !b.IsTrigger() && (falls(a.Body()) || falls(b.Body()));
}

using ContactHook = void (Component::*)(Collider&, Collider&);
struct Notice {
  Component::Hook hook;
  ContactHook call;
  const char* name;
};
constexpr Notice kEnter{Component::kContactEnter, &Component::OnContactEnter, "OnContactEnter"};
constexpr Notice kStay{Component::kContactStay, &Component::OnContactStay, "OnContactStay"};
constexpr Notice kExit{Component::kContactExit, &Component::OnContactExit, "OnContactExit"};

struct Event {
  Contact contact;
  const Notice* notice;
};

// Most contacts are between things that stand, and nobody wants to know that they still do.
bool HearsStays(const SceneObject& object) {
  return std::ranges::any_of(object.Components(), [](const Component* component) {
    return (component->Class().hooks & Component::kContactStay) != 0;
  });
}

void TellObject(SceneObject& object, const Notice& notice, Collider& own, Collider& other) {
  // Handlers may add components: those hear of the next step.
  const size_t count = object.Components().size();
  for (size_t i = 0; i < count && object.IsActive(); ++i) {
    Component& component = *object.Components()[i];
    if (component.Class().hooks & notice.hook)
      detail::Guarded(component, notice.name, [&] { (component.*notice.call)(own, other); });
  }
}

void TellSide(const Notice& notice, Collider& own, Collider& other) {
  if (!own.IsAlive()) return;
  SceneObject &object = own.Owner(), &bodyObject = own.BodyObject();
  TellObject(object, notice, own, other);
  if (&bodyObject != &object) TellObject(bodyObject, notice, own, other);
}

// A handler may have switched off or destroyed what the next contacts are about. Once a contact is told to
// one side, the other hears of it too.
void Tell(const std::vector<Event>& events) {
  for (const auto& [contact, notice] : events) {
    Collider &first = *contact.first, &second = *contact.second;
    if (!first.IsActiveAndEnabled() || !second.IsActiveAndEnabled()) continue;
    TellSide(*notice, first, second);
    TellSide(*notice, second, first);
  }
}

}  // namespace

void PhysicsState::StepContacts() {
  Update();
  std::vector<Contact> found;
  for (Collider* collider : unchecked) {
    const int ignoredLayers = ignored[collider->m_object->Layer()];
    Bounds near = collider->m_bounds;
    near.extents += Vec3::One() * kRest;
    VisitNear(near, ~ignoredLayers, [&](Collider& other) {
      if (collider->m_body == other.m_body) return;  // the same one, or none
      const bool isFirst = collider->InstanceId() < other.InstanceId();
      if (other.m_unchecked && !isFirst) return;  // found from the other side
      if (!near.Intersects(other.m_bounds)) return;
      if (!Overlap(collider->m_shape, other.m_shape, Stops(*collider, other) ? kRest : 0)) return;
      Collider &first = isFirst ? *collider : other, &second = isFirst ? other : *collider;
      const auto id = [](const Collider& c) { return static_cast<uint64_t>(c.InstanceId()); };
      found.push_back({&first, &second, id(first) << 32 | id(second)});
    });
  }
  std::sort(found.begin(), found.end(), [](const Contact& a, const Contact& b) { return a.order < b.order; });

  std::vector<Event> events;
  std::vector<Contact> now;
  const auto hearsStays = [](const Collider& collider) {
    return HearsStays(*collider.m_object) || (collider.m_body && HearsStays(collider.m_body->Owner()));
  };
  const auto go = [&](const Contact& contact, const Notice& notice) {
    if (&notice != &kStay || hearsStays(*contact.first) || hearsStays(*contact.second))
      events.push_back({contact, &notice});
    if (&notice != &kExit) now.push_back(contact);
  };
  auto next = found.begin();
  for (const Contact& old : contacts) {
    while (next != found.end() && next->order < old.order) go(*next++, kEnter);
    if (next != found.end() && next->order == old.order)
      go(*next++, kStay);
    else
      go(old, old.first->m_unchecked || old.second->m_unchecked ? kExit : kStay);
  }
  while (next != found.end()) go(*next++, kEnter);

  contacts = std::move(now);
  for (Collider* collider : std::exchange(unchecked, {})) collider->m_unchecked = false;
  Tell(events);
}

}  // namespace engine
