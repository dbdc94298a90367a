#pragma once

#include "ui/UIView.h"

namespace game {

// Covers the game while an ad plays. A tap closes it, should the ad never come.
class ADBgMaskView : public UIView<> {
 public:
  void InitOnce() override;

 private:
  Widget<Button> m_button{this, ""};
};

}  // namespace game
