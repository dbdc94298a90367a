#pragma once

#include "ui/UIView.h"

namespace game {

struct TableItemParams {
  float angleZ = 0;
  int index = 0;  // its slot
};

// What a section of the wheel brings. Several things are shown as a parcel.
class TableItem : public UIView<TableItemParams> {
 public:
  void Init() override;

 private:
  Widget<Image> m_item{this, "Root/item"};
  Widget<Text> m_num{this, "Root/num"};
};

}  // namespace game
