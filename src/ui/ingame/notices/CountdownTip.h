#pragma once

#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

// Tints the screen while too many thieves are on the map: the stronger, the nearer the level is to being
// lost.
class CountdownTip : public UIView<> {
 public:
  Color StartColor, EndColor;
  FIELDS_EXTENDING(CountdownTip, IUIView, StartColor, EndColor)

  void Init() override;
  void Refresh() override;

 private:
  Widget<Image> m_mask{this, "Mask"};
  int m_step = 0;
};

}  // namespace game
