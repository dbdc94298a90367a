#pragma once

#include "ui/UIView.h"

namespace game {

// Tells that traps may be chosen anew in this round.
class ReplaceTrapTips : public UIView<> {
 public:
  void Init() override { CloseAfter(2); }

 private:
  PoppingPart m_pop{this, ""};
};

}  // namespace game
