// Puts an element on its object's collider, and lets it react with what is in there.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "traps/chemistry/Elements.h"

namespace game {

class ElementContainer : public Component {
 public:
  ElementType Type = ElementType::Empty;
  bool IsArea = false;      // its object stays when the element is destroyed
  bool IsConstant = false;  // its element can't be destroyed
  FIELDS(ElementContainer, Type, IsArea, IsConstant)

  ElementBase& Element();
  Collider& GetCollider();
  // A new element takes the place of the old one.
  void SetElementType(ElementType type);

  bool Active() const { return !m_isDisable && !m_disableFlag; }
  // Its owner's own switch.
  void SetActive(bool active);
  // The switch for all of a trap: what its owner has switched off stays off.
  void SetActiveWithFlag(bool active);

  // As if the other had entered it.
  void React(ChemicalElementBase& other) { React(TriggerState::Enter, other); }

  void OnCreate() override { Element(); }
  void OnFrame() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnContactEnter(Collider& own, Collider& other) override;
  void OnContactExit(Collider& own, Collider& other) override;

 private:
  using Partner = std::shared_ptr<ChemicalElementBase>;

  void InitElement();
  void OnElementDestroy();
  void ApplyActive();
  Partner PartnerOn(Collider& other) const;
  void React(TriggerState triggerState, ChemicalElementBase& other);
  void Leave(const Partner& other);
  void LeaveAll();

  std::shared_ptr<ElementBase> m_element;
  Ref<Collider> m_collider;
  std::vector<Partner> m_triggerList;  // in the order they came
  bool m_isDisable = false;
  bool m_disableFlag = false;
};

}  // namespace game
