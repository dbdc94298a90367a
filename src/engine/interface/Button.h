#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"

namespace engine {

// Does something when it is clicked.
class Button : public Control, public PointerClickHandler {
 public:
  Event<>& Clicked() { return m_clicked; }
  // As a click of the player would.
  void Click();

  void OnPointerClick(PointerEvent& event) override;

  FIELDS_EXTENDING(Button, Control)

 protected:
  float PressedScale() const override { return 0.95f; }
  void MakeParts() override;

 private:
  Event<> m_clicked;
};

}  // namespace engine
