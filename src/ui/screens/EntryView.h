#pragma once

#include <string>

#include "ui/UIView.h"

namespace game {

// A button that opens a screen.
class EntryView : public UIView<> {
 public:
  std::string opens;  // the view's name
  FIELDS_EXTENDING(EntryView, IUIView, opens)

  void InitOnce() override;

 private:
  Widget<Button> m_button{this, ""};
};

}  // namespace game
