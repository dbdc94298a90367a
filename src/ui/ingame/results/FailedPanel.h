#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

// The level is lost: again, back to the globe, or there and on to the lab or the shop.
class FailedPanel : public BlurBackgroundViewBase<> {
 public:
  using Param = Params;

  void OnHomeClick();
  void OnReStartClick();

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void Cancel() override { OnHomeClick(); }

 private:
  Widget<Transform> root{this, "Root"};
  Widget<WidgetGroup> m_leftDownCG{this, "LeftDown"};
  Widget<Button> m_home{this, "Root/HomeBtn", {this, &FailedPanel::OnHomeClick}},
      m_restart{this, "Root/RestartBtn", {this, &FailedPanel::OnReStartClick}};
  Widget<Button> m_trap{this, "Root/Trap"}, m_shop{this, "Root/Shop"}, m_item{this, "Root/Item"};
  Widget<Button> m_community{this, "LeftDown/DiscordRoot"};
};

}  // namespace game
