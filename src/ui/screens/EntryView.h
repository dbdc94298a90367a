#pragma once

#include <string>

#include "ui/UIView.h"

namespace game {

// A button that opens a screen.
class EntryView : public UIView<> {
 public:
  std::string opens;   // the view's name
  Ref<Button> button;  // none: its own
  FIELDS_EXTENDING(EntryView, IUIView, opens, button)

  void InitOnce() override;
};

}  // namespace game
