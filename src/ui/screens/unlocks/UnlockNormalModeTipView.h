#pragma once

#include "ui/dialogs/FloatingLine.h"

namespace game {

struct UnlockNormalModeTipParams {
  int Level = 0;  // its id
  bool operator==(const UnlockNormalModeTipParams&) const = default;
};

// A line that tells that a level's second mode has opened, and goes by itself.
class UnlockNormalModeTipView : public UIView<UnlockNormalModeTipParams, FloatingLine> {
 public:
  static constexpr float DURATION = 1.5f;

  void Init() override;
  Routine ShowAnimation() override { return FloatIn(); }
  Routine HideAnimation() override { return FloatOut(); }
};

}  // namespace game
