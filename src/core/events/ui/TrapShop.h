// Traps and trap packs that are looked at in the shop.
#pragma once

#include "core/Game.h"

namespace game {

namespace UIEvent {

struct OnTrapLabPackItemClick {
  int trapIndex = 0;
  int packIndex = 0;
};
struct OnTrapLabTrapItemClick {
  int trapIndex = 0;
  int key = 0;
};
struct ChangeTrapLabTrapType {
  int key = 0;
};
struct OnVIPSelectPackClick {
  int packIndex = 0;
};

}  // namespace UIEvent

}  // namespace game
