/*
 * Holds one element and drives it. Contacts fill m_triggerList, each frame updates the element and
 * lets it react with the partners on that list, and a partner that leaves gets a last Exit
 * reaction. All of these pass through React, which skips partners on the element's ReactMask and
 * does nothing once the element is destroyed. Element, collider and component are on only while
 * neither m_isDisable nor m_disableFlag is set.
 */
#include "traps/chemistry/ElementContainer.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

REGISTER_CLASS(ElementContainer)

ElementBase& ElementContainer::Element() {
  // Made on first need, since others may ask for the element before OnCreate has run.
  if (!m_element) InitElement();
  return *m_element;
}

Collider& ElementContainer::GetCollider() {
  if (!m_collider) {
    Owner().SetLayer(Layers::Find("Element"));
    m_collider = &ChemicalSystemUtility::MakeTriggerBody(Owner());
  }
  return *m_collider;
}

void ElementContainer::SetElementType(ElementType type) {
  Type = type;
  InitElement();
}

void ElementContainer::InitElement() {
  // Other containers may still hold the old element in their lists; once inactive, it is dropped
  // in their next frame.
  if (m_element) m_element->IsActive = false;
  m_element = ChemicalSystem::GetElement(Type);
  m_element->collider = &GetCollider();
  m_element->Container = this;
  m_element->IsConstant = IsConstant;
  m_element->IsActive = Active();
  // The element can outlive this container in the list of another, hence the check of the
  // reference.
  m_element->OnDestroy.Add([self = Ref(this)] {
    if (self) self->OnElementDestroy();
  });
}

void ElementContainer::OnElementDestroy() {
  // The call may come from an element that has since been replaced. The flag asked for is that of
  // the current one, so the object then stays.
  if (IsArea || !m_element->destroyFlag()) return;
  SetActive(false);
  Destroy(&Owner());
}

void ElementContainer::SetActive(bool active) {
  m_isDisable = !active;
  ApplyActive();
}

void ElementContainer::SetActiveWithFlag(bool active) {
  // Switching on only undoes an earlier switching off by this method, and switching off passes
  // over what its owner has already switched off.
  if (active ? !m_disableFlag : m_isDisable) return;
  m_disableFlag = !active;
  ApplyActive();
}

void ElementContainer::ApplyActive() {
  Element().IsActive = Active();
  GetCollider().SetEnabled(Active());
  SetEnabled(Active());
}

void ElementContainer::OnEnable() { Element().IsActive = Active(); }

// Its object may have been switched off, which tells nobody who touches it.
void ElementContainer::OnDisable() {
  m_element->IsActive = false;
  LeaveAll();
}

void ElementContainer::OnFrame() {
  m_element->Update();
  // Reactions may change the list.
  for (size_t i = m_triggerList.size(); i-- > 0;) {
    // If a reaction at index 4 shrinks the list to 2 entries, indices 3 and 2 are skipped and the
    // loop goes on at 1.
    if (i >= m_triggerList.size()) continue;
    // A copy, so the partner stays alive even if its own reaction takes it off the list.
    const Partner other = m_triggerList[i];
    if (other->IsActive)
      React(TriggerState::Stay, *other);
    else
      Leave(other);
  }
}

void ElementContainer::OnContactEnter(Collider& own, Collider& other) {
  const Partner partner = &own == m_collider && Active() ? PartnerOn(other) : nullptr;
  if (!partner) return;
  Leave(partner);  // it may have been off for less than a frame
  m_triggerList.push_back(partner);
  React(TriggerState::Enter, *partner);
}

void ElementContainer::OnContactExit(Collider& own, Collider& other) {
  if (&own == m_collider && other.IsAlive()) Leave(PartnerOn(other));
}

ElementContainer::Partner ElementContainer::PartnerOn(Collider& other) const {
  // Elements of the same type are no partners, so two fires don't react with each other.
  if (auto* element = other.GetComponent<ElementContainer>(); element && element->Type != Type)
    return element->Element().shared_from_this();
  auto* material = other.GetComponent<MaterialContainer>();
  return material ? material->Material().shared_from_this() : nullptr;
}

void ElementContainer::React(TriggerState triggerState, ChemicalElementBase& other) {
  // Keeps the element alive while it reacts, as the reaction may put another in its place.
  const auto element = Element().Shared();
  if (element->destroyFlag() || std::ranges::count(element->ReactMask, &other)) return;
  element->React(triggerState, other);
}

void ElementContainer::Leave(const Partner& other) {
  // Exit goes only to a partner that was on the list, and it is off the list before it reacts, so
  // it can't get Exit twice.
  if (std::erase(m_triggerList, other)) React(TriggerState::Exit, *other);
}

void ElementContainer::LeaveAll() {
  for (const Partner& other : std::exchange(m_triggerList, {})) React(TriggerState::Exit, *other);
}

}  // namespace game
