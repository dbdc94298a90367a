// Props and second chances in a level.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

namespace UIEvent {

// One answers.
struct GetCoinViewPos {
  struct Result {
    Vec3 Pos;
  };
};
struct OnClickPropView {
  int ID = 0;
};
struct OnBuyAtPropView {
  std::string Name;
  int ID = 0;
  bool IsSuccess = false;
};
struct OnUseRevive {
  int Type = 0;
};
struct OnInGameAdsPropPopup {};
struct OnGetInGameAdsProp {};

}  // namespace UIEvent

}  // namespace game
