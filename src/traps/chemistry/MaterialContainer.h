// Puts a material on its object's collider, where elements can reach it.
#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "traps/chemistry/Materials.h"
#include "traps/chemistry/PresentationContainer.h"

namespace game {

class MaterialContainer : public Component {
 public:
  MaterialType Type = MaterialType::Metal;
  bool IsGenerateElement = true;  // it passes on fire, poison and electricity
  bool IsMovable = false;         // winds move it
  bool IsPerform = true;          // its states can be seen
  PresentationContainer::OverrideSetting OverrideSetting;
  FIELDS(MaterialContainer, Type, IsGenerateElement, IsMovable, IsPerform, OverrideSetting)

  MaterialBase& Material();

  // Its owner's own switch.
  void SetActive(bool active);
  // The switch for all of a trap: what its owner has switched off stays off.
  void SetActiveWithFlag(bool active);
  // Of the elements that its material carries.
  void SetAttachElementActive(bool active);
  void ResetMaterial() { Material().Reset(); }
  // Nobody hears of its material any more.
  void ClearEvent();

  void OnCreate() override { Material(); }
  void OnFrame() override { m_material->Update(); }
  // Elements hear of no contact's end when its object is switched off.
  void OnEnable() override { Material().IsActive = true; }
  void OnDisable() override { Material().IsActive = false; }
  void OnDestroy() override { m_presentation.Clear(); }

 private:
  std::shared_ptr<MaterialBase> m_material;
  PresentationContainer m_presentation;
  bool m_isDisable = false;
  bool m_disableFlag = false;
};

}  // namespace game
