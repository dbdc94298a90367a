#pragma once

#include "ui/UIView.h"
#include "ui/ingame/hud/CandyCountView.h"

namespace game {

// How many candies the player has kept in all levels. The view's name is "CandyView".
class MenuCandyCountView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override { RefreshData(); }
  void RefreshData();

 private:
  Widget<CandyInfoVM> m_vm{this, ""};
  Widget<Text> m_current{this, "Current"}, m_total{this, "Total"};
  Widget<Transform> m_tipArea{this, "Button"};
};

}  // namespace game
