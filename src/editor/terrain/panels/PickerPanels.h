// Panels that let the designer choose one of the toggles in their "Grid", and are destroyed when they close.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"

namespace game {

class PickerPanel : public Component {
 public:
  Delegate<void(int)> OnSelect;
  void OnCreate() override;

 protected:
  Transform& GridRoot() const;
  void Offer(SceneObject& toggle, int id, const std::string& label);

 private:
  void OnConfirm();
  int m_curTrap = -1;
};

// All kinds of trap.
class TrapPickerPanel : public PickerPanel {
 public:
  void OnCreate() override;
};

// The toggles of its template, as the types 1, 2 and so on.
class TerminalPickerPanel : public PickerPanel {
 public:
  void OnCreate() override;
};

}  // namespace game
