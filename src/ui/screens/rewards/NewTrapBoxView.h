#pragma once

#include "ui/dialogs/PlainView.h"

namespace game {

struct NewTrapBoxParams {
  int TrapID = 0;
  bool operator==(const NewTrapBoxParams&) const = default;
};

// Presents a trap that the player has got.
class NewTrapBoxView : public UIView<NewTrapBoxParams, PlainView> {
 public:
  void Init() override;

 private:
  Widget<Image> m_icon{this, "Panel/Icon"};
  Widget<Text> m_name{this, "Panel/Name"};
};

}  // namespace game
