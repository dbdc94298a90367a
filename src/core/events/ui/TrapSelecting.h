// The choice of traps before a level.
#pragma once

#include "core/Signal.h"

namespace game {

class TrapinfoConfigBase;

namespace UIEvent {

struct TrapSelectingView_ShowTrapInfo {
  const TrapinfoConfigBase* trapinfoConfig = nullptr;
};
struct TrapSelectingView_SkipSelecting : Signal {};
struct StartGame : Signal {};
struct Rush : Signal {};

}  // namespace UIEvent

}  // namespace game
