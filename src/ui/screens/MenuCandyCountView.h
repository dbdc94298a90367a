#pragma once

#include "ui/UIView.h"

namespace game {

// How many candies the player has kept in all levels.
class MenuCandyCountView : public UIView<> {
 public:
  void Init() override;

 private:
  Widget<Text> m_value{this, "Value"};
};

}  // namespace game
