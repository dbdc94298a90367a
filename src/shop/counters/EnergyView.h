#pragma once

#include "ui/UIView.h"

namespace game {

// How much energy the player has to play levels.
class EnergyView : public UIView<> {
 public:
  void Refresh() override;

 private:
  Widget<Text> m_value{this, "Value"};
};

}  // namespace game
