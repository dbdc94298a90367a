#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// The tabs for the groups of traps in the trap shop.
class TrapLabs : public UIView<> {
 public:
  void Init() override;
  void Clear() override { m_typeLabs.Close(); }

 private:
  Widget<ToggleGroup> m_toggleGroup{this, ""};
  ChildViews<> m_typeLabs;
};

}  // namespace game
