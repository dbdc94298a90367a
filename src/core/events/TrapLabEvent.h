// The trap lab.
#pragma once

#include <string>

#include "core/Game.h"

namespace game {

namespace TrapLabEvent {

// Plain records of visits to the trap lab and of traps and packs gained there; the unlocked trap
// is named by a string, whereas packs go by an int.
struct TrapLab_Enter {
  std::string entrance;
};
struct TrapLab_UnLock {
  std::string trap_id;
  int pay_type = 0;
  float coin_num = 0;
};
struct TrapPackHoldingState {
  bool HasAllTrapPack = false;
};
struct BuyTrapPackInGame {
  bool boughtState = false;
};
struct OnShowTryUseTrapPack {
  int trapPackID = 0;
};
struct OnGetTrapPackIncludeTryUse {
  int trapPackID = 0;
  int payType = 0;
  bool isOutGameBuy = false;
};

}  // namespace TrapLabEvent

}  // namespace game
