// Finds and tells the contacts of a step. Only colliders that have changed since the last step are looked at
// again, and only those that have gone some way look for new neighbours; contacts between others go on.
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
  Collider* first;
  Collider* second;
  const Notice* notice;
};

void TellObject(SceneObject& object, const Notice& notice, Collider& own, Collider& other) {
  if (object.IsDeafTo(notice.hook)) return;
  // Handlers may add components: those hear of the next step.
  const size_t count = object.Components().size();
  for (size_t i = 0; i < count && object.IsActive(); ++i) {
    Component& component = *object.Components()[i];
    if (component.Class().hooks & notice.hook)
      detail::Guarded(component, notice.name, [&] { (component.*notice.call)(own, other); });
  }
}

void TellSide(const Notice& notice, Collider& own, Collider& other) {
  if (!own.IsAlive() || (&notice == &kStay && !own.HearsStayOf(other))) return;
  SceneObject &object = own.Owner(), &bodyObject = own.BodyObject();
  TellObject(object, notice, own, other);
  if (&bodyObject != &object) TellObject(bodyObject, notice, own, other);
}

// The pairs from a place on are new.
void SortIn(std::vector<Pair>& pairs, ptrdiff_t from) {
  const auto isBefore = [](const Pair& a, const Pair& b) { return a.order < b.order; };
  std::sort(pairs.begin() + from, pairs.end(), isBefore);
  std::inplace_merge(pairs.begin(), pairs.begin() + from, pairs.end(), isBefore);
}

// A handler may have switched off or destroyed what the next contacts are about. Once a contact is told to
// one side, the other hears of it too.
void Tell(const std::vector<Event>& events) {
  for (const auto& [first, second, notice] : events) {
    if (!first->IsActiveAndEnabled() || !second->IsActiveAndEnabled()) continue;
    TellSide(*notice, *first, *second);
    TellSide(*notice, *second, *first);
  }
}

}  // namespace

// Whoever has moved is looked at again.
void PhysicsState::WakePairs() {
  const auto awake = static_cast<ptrdiff_t>(pairs.size());
  for (Collider* collider : unchecked) {
    if (!std::exchange(collider->m_rests, false)) continue;
    std::erase_if(resting, [&](const Pair& pair) {
      if (pair.first != collider && pair.second != collider) return false;
      pairs.push_back(pair);
      return true;
    });
  }
  SortIn(pairs, awake);
}

// Pairs that touch stay until their end has been told.
void PhysicsState::FindPairs() {
  std::erase_if(pairs, [](const Pair& pair) {
    return !pair.touches && (pair.first->m_strayed || pair.second->m_strayed);
  });
  const auto known = static_cast<ptrdiff_t>(pairs.size());
  for (Collider* collider : unchecked) {
    if (!collider->m_strayed) continue;
    Bounds near = collider->m_room;
    near.extents += Vec3::One() * kRest;
    VisitNear(near, ~ignored[collider->m_object->Layer()], [&](Collider& other) {
      if (collider->m_body == other.m_body) return;  // the same one, or none
      const bool isFirst = collider->InstanceId() < other.InstanceId();
      if (other.m_strayed && !isFirst) return;  // found from the other side
      Collider &first = isFirst ? *collider : other, &second = isFirst ? other : *collider;
      const auto id = [](const Collider& c) { return static_cast<uint64_t>(c.InstanceId()); };
      pairs.push_back({&first, &second, id(first) << 32 | id(second), false});
    });
  }
  SortIn(pairs, known);
  const auto twice = std::ranges::unique(pairs, {}, &Pair::order);  // leaves the one that was known
  pairs.erase(twice.begin(), twice.end());
}

// Most pairs are only near each other, and their bounds tell so.
bool PhysicsState::Touch(const Collider& a, const Collider& b) const {
  const float slack = Stops(a, b) ? kRest : 0;
  Bounds near = a.m_bounds;
  near.extents += Vec3::One() * (slack - kTouch);
  return near.Intersects(b.m_bounds) && a.m_body != b.m_body && !Layers::Has(ignored[a.m_layer], b.m_layer) &&
         Overlap(a.m_shape, b.m_shape, slack);
}

void PhysicsState::StepContacts() {
  Update();
  WakePairs();
  FindPairs();
  const auto hearsStay = [](const Collider& own, const Collider& other) {
    return own.HearsStayOf(other) && (!own.m_object->IsDeafTo(Component::kContactStay) ||
                                      (own.m_body && !own.m_body->Owner().IsDeafTo(Component::kContactStay)));
  };
  std::vector<Event> events;
  auto kept = pairs.begin();
  for (Pair& pair : pairs) {
    Collider &first = *pair.first, &second = *pair.second;
    const bool touched = pair.touches, moves = first.m_unchecked || second.m_unchecked;
    if (moves) pair.touches = Touch(first, second);
    const bool isHeard = (touched || !moves) && (hearsStay(first, second) || hearsStay(second, first));
    if (pair.touches != touched)
      events.push_back({&first, &second, touched ? &kExit : &kEnter});
    else if (touched && isHeard)
      events.push_back({&first, &second, &kStay});
    if (moves || isHeard) {
      *kept++ = pair;
    } else {
      first.m_rests = second.m_rests = true;
      resting.push_back(pair);
    }
  }
  pairs.erase(kept, pairs.end());
  for (Collider* collider : std::exchange(unchecked, {})) collider->m_unchecked = collider->m_strayed = false;
  Tell(events);
}

}  // namespace engine
