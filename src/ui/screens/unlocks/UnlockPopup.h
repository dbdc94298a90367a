#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

// Announces something new over a dimmed screen, until the player taps.
class UnlockPopup : public DimmingView {
 public:
  // Overrides run it too.
  void Init() override;

 protected:
  Routine Grow();
  Routine Shrink();

 private:
  Widget<Transform> m_root{this, "Root"};
};

}  // namespace game
