/*
 * Builds the material of its Type on first use, ties it to a trigger body on the owner, and has
 * the presentation listen to it. Every other method goes through that one material. Switching
 * works on two levels that share SetActive, with two flags to tell who switched it off.
 */
#include "traps/chemistry/MaterialContainer.h"

#include "engine/physics/Collider.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

REGISTER_CLASS(MaterialContainer)

MaterialBase& MaterialContainer::Material() {
  if (m_material) return *m_material;
  // The settings are copied to the material only here, so changing IsMovable or IsGenerateElement
  // on the container later doesn't reach a material that exists.
  m_material = ChemicalSystem::GetMaterial(Type);
  m_material->collider = &ChemicalSystemUtility::MakeTriggerBody(Owner());
  m_material->IsMovable = IsMovable;
  m_material->IsGenerateElement = IsGenerateElement;
  m_material->Container = this;
  m_material->Init();
  if (IsPerform) m_presentation.Init(*m_material, GetTransform(), OverrideSetting);
  return *m_material;
}

void MaterialContainer::SetActive(bool active) {
  m_isDisable = !active;
  Material().IsActive = active;
  SetEnabled(active);
  if (m_material->collider) m_material->collider->SetEnabled(active);
}

void MaterialContainer::SetActiveWithFlag(bool active) {
  // Switching on works only if this method did the switching off. Off by the owner: m_isDisable is
  // set, so false returns early, m_disableFlag stays false, and a later true returns as well.
  if (active ? !m_disableFlag : m_isDisable) return;
  m_disableFlag = !active;
  SetActive(active);
}

void MaterialContainer::SetAttachElementActive(bool active) {
  // The loop runs over a copy, so it holds even if a switch changes AttachElements.
  for (const auto& element : std::vector(Material().AttachElements))
    if (element->Container) element->Container->SetActive(active);
}

void MaterialContainer::ClearEvent() {
  MaterialBase& material = Material();
  material.OnAttachElement.Clear();
  material.OnBurn.Clear();
  material.OnConductElectricity.Clear();
  material.OnExtinguish.Clear();
  material.OnFrozen.Clear();
  material.OnMelt.Clear();
  material.OnMove.Clear();
  material.OnPoison.Clear();
  material.OnEndPoison.Clear();
  material.OnTemperature.Clear();
}

}  // namespace game
