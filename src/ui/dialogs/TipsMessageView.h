#pragma once

#include <optional>

#include "ui/dialogs/FloatingLine.h"

namespace game {

struct TipsMessageParams {
  std::optional<std::string> ContentKey;  // wins over the content, empty or not
  std::string Content;
};

// A line that tells something and goes by itself.
class TipsMessageView : public UIView<TipsMessageParams, FloatingLine> {
 public:
  static constexpr float DURATION = 2;  // seconds

  void Init() override;
  Routine ShowAnimation() override { return FloatIn(); }
  Routine HideAnimation() override { return FloatOut(); }
};

}  // namespace game
