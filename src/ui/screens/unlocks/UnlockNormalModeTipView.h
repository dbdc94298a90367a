#pragma once

#include "level/LevelViews.h"
#include "ui/dialogs/FloatingLine.h"

namespace game {

// A line that tells that a level's second mode has opened, and goes by itself.
class UnlockNormalModeTipView : public UIView<UnlockNormalModeTipParams, FloatingLine> {
 public:
  static constexpr float DURATION = 1.5f;

  void Init() override;
  Routine ShowAnimation() override { return FloatIn(); }
  Routine HideAnimation() override { return FloatOut(); }
};

}  // namespace game
