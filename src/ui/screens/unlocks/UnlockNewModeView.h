#pragma once

#include "ui/screens/unlocks/UnlockPopup.h"

namespace game {

struct UnlockNewModeParams {
  bool operator==(const UnlockNewModeParams&) const = default;
};

// Says what its template says: of the hard mode, or as "UnlockNewGameView" of the hidden game.
class UnlockNewModeView : public UIView<UnlockNewModeParams, UnlockPopup> {
 public:
};

}  // namespace game
