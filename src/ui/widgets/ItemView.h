#pragma once

#include "ui/UIView.h"

namespace game {

struct ItemParams {
  int item_id = 0;
};

// What the player has of an item.
class ItemView : public UIView<ItemParams> {
 public:
  void Init() override;
  void Refresh() override;

 private:
  Widget<Image> m_icon{this, "icon"};
  Widget<Text> m_Num{this, "Value"};
};

}  // namespace game
