#pragma once

#include "ui/UIView.h"

namespace game {

// Tells that the player's progress is being saved. It stays long enough to be read.
class ArchiveSaveTipView : public UIView<> {
 public:
  Routine HideAnimation() override { co_await RealSeconds(1); }
};

}  // namespace game
