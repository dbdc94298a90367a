// Beside an element container below a trap: the element acts only while the trap attacks.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class ElementContainer;
class TrapBase;

class TrapAttackElement : public Component {
 public:
  void OnCreate() override;
  void OnFixedStep() override;

 private:
  Ref<TrapBase> m_trap;
  Ref<ElementContainer> m_element;
};

}  // namespace game
