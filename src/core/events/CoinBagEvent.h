// The coin bag of a level.
#pragma once

#include "core/Game.h"

namespace game {

namespace CoinBagEvent {

struct CoinBag_Appear {};
struct CoinBag_Click {};
struct CoinBag_Gain {};
struct CoinBag_Create {};

}  // namespace CoinBagEvent

}  // namespace game
