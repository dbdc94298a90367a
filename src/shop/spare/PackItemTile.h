#pragma once

#include "ui/UIView.h"

namespace game {

struct PackItemParams {
  int ItemType = -1;  // the item's id
  int ItemCount = 0;
};

// One of the things in a pack, which tells about itself when it is pressed. The views "MonthItemPack",
// "WeekItemPack" and "DayItemPack".
class PackItemTile : public UIView<PackItemParams> {
 public:
  // The tip names the item's own value in place of the count.
  bool isDayTile = false;
  FIELDS_EXTENDING(PackItemTile, IUIView, isDayTile)

  void InitOnce() override;
  void Init() override;

 private:
  void OnPressDown();

  Widget<Image> m_icon{this, "Icon"};
  Widget<Text> m_num{this, "Num"};
  Widget<Transform> m_tipArea{this, "Btn"};
};

}  // namespace game
