// Traps in the player's hand.
#pragma once

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct NumDown {
  int code = 0;
};
struct OperatingTrap {
  bool isCreatingTrap = false;
};
struct OnTrapCardInfoShow {
  bool isShow = false;
};
struct OnReleaseTrapDrag : Signal {};
struct OnReleaseTrapMoveDrag : Signal {};
struct OnClickMoveTrap : Signal {};

}  // namespace UIEvent

}  // namespace game
