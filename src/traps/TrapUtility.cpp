/*
 * Hangs element containers below a trap's triggers and searches the same hierarchy for them. What
 * one call attaches, a later check for the same type therefore finds.
 */
#include "traps/TrapUtility.h"

#include "engine/physics/Collider.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/triggers/TriggerBase.h"

namespace game {

std::vector<ElementContainer*> TrapUtility::AttackElementToTrigger(TrapBase& trap, ElementType elementType,
                                                                   bool isDamage, bool isCheckSameType) {
  std::vector<ElementContainer*> containers;
  for (const auto& trigger : trap.Triggers) {
    if (!trigger || trigger->isDamageTrigger != isDamage) continue;
    // The search covers what hangs below the trigger, where new containers are put, so repeating a
    // checked call adds no second one of that type.
    if (isCheckSameType && IsContainElement(trigger->GetTransform(), elementType)) continue;
    const Collider* area = trigger->GetComponent<Collider>();
    // A trigger without a collider gets no container, so the result can be shorter than the trap's
    // trigger list and doesn't match it by index.
    if (!area) continue;
    ElementContainer& container = ChemicalSystem::CreateElement(elementType, *area);
    container.GetTransform().SetParent(&trigger->GetTransform(), false);
    containers.push_back(&container);
  }
  return containers;
}

std::vector<ElementType> TrapUtility::GetElementInChildren(const Transform& root) {
  std::vector<ElementType> types;
  // Starting at the children leaves out a container on the root itself.
  for (const Transform* child : root.Children())
    for (const auto* container : child->Owner().GetAllInChildren<ElementContainer>(true))
      types.push_back(container->Type);
  return types;
}

bool TrapUtility::IsContainElement(const Transform& root, ElementType elementType) {
  return std::ranges::count(GetElementInChildren(root), elementType) > 0;
}

}  // namespace game
