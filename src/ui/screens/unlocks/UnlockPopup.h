#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

// Announces something new over a dimmed screen, until the player taps. It hears that even while the
// interface is deaf.
class UnlockPopup : public DimmingView {
 public:
  // Overrides run these too.
  void Init() override;
  void Clear() override;

 protected:
  Routine Grow();
  Routine Shrink();

 private:
  Widget<Transform> m_root{this, "Root"};
  bool m_isEnterWithBanInput = false;
};

}  // namespace game
