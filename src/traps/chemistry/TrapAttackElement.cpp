/*
 * Compares the container's state with the trap's IsAttack in each fixed step, and switches the
 * container only when they differ; without either it does nothing.
 */
#include "traps/chemistry/TrapAttackElement.h"

#include "traps/TrapBase.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

REGISTER_CLASS(TrapAttackElement)

void TrapAttackElement::OnCreate() {
  m_trap = GetComponentInParents<TrapBase>();
  m_element = GetComponent<ElementContainer>();
}

void TrapAttackElement::OnFixedStep() {
  if (m_trap && m_element && m_element->Active() != m_trap->IsAttack())
    m_element->SetActive(m_trap->IsAttack());
}

}  // namespace game
