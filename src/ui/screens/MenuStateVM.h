#pragma once

#include "ui/binding/ViewModelBase.h"

namespace game {

// Which features of the menu the player has reached.
class MenuStateVM : public ViewModelBase {
 public:
  TBindableValue<bool> TrapLabUnlock, CandyRewardUnlock, PiggyUnlock, TurnTableUnlock, ChallengeUnlock;
  TBindableValue<bool> ShowNewPlayerRewards;

  void RefreBtnState();
};

}  // namespace game
