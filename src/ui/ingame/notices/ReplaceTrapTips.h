#pragma once

#include "ui/UIView.h"

namespace game {

// Tells that traps may be chosen anew in this round.
class ReplaceTrapTips : public UIView<> {
 public:
  void Init() override { autoCloseTimer = 2; }
  Routine ShowAnimation() override;
  void Refresh() override;
  Routine HideAnimation() override;

 private:
  float autoCloseTimer = 0;
};

}  // namespace game
