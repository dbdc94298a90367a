#pragma once

#include "ui/UIView.h"

namespace game {

// A trap in the strip of the trap shop.
class TrapSellItem : public UIView<> {
 public:
  // index: its place in the group with that key.
  void ShowTrap(int index, int key, bool isSelected);
  void InitOnce() override;

 private:
  Widget<Button> m_button{this, "Bg"};
  Widget<Image> m_icon{this, "Bg/icon"};
  Widget<SceneObject> m_select{this, "Bg/select"};
  int itemIndex = 0, tabIndex = 0;
};

}  // namespace game
