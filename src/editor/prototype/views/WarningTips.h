// The prototype's messages: each floats up and fades as soon as it is there.
#pragma once

#include <string>

#include "ui/UIView.h"

namespace game::prototype {

void ShowTip(std::string text);

struct WarningTipsParams {
  std::string text;
};

class WarningTips : public UIView<WarningTipsParams> {
 public:
  void Init() override;
  void Refresh() override { CloseSelf(); }
  Routine HideAnimation() override;

 private:
  Widget<WidgetGroup> group{this, ""};
  Widget<Text> m_text{this, "Text"};
};

}  // namespace game::prototype
