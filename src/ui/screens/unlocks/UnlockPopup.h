#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

// Announces something new over a dimmed screen, until the player taps.
class UnlockPopup : public DimmingView {
 public:
  // Overrides run it too.
  void Init() override;

 protected:
 private:
  PoppingPart m_root{this, "Root", 0.2f, 0.15f, TweenMode::Resilience};
};

}  // namespace game
