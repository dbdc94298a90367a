#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// The tabs for the groups of traps in the trap shop.
class TrapLabs : public UIView<> {
 public:
  void Init() override;

 private:
  Widget<ToggleGroup> m_toggleGroup{this, ""};
  ChildViews<> m_typeLabs{this};
};

}  // namespace game
