// Tips of lessons.
#pragma once

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct ShowOperationTip : Signal {};
struct CloseOperationTip : Signal {};
struct OnConfirmTutorialPopup {
  int Type = 0;
};
struct OnTutorialTipIconShow {
  int Type = 0;
};

}  // namespace UIEvent

}  // namespace game
