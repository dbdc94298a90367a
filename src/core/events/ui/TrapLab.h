// Traps that grow in the lab.
#pragma once

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct LocateTrapOverviewTrap {
  int trapID = 0;
};
struct OnTrapEnhanceLevelUp {
  bool isBreakUp = false;
};
struct OnTrapBreakFreshShow : Signal {};
struct OnTrapPropertyChange : Signal {};
struct OnFinishTrapSkillSelect : Signal {};

}  // namespace UIEvent

}  // namespace game
