#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// How far a new player has come with the gifts for each day.
class NewPlayerRewardsVM : public ViewModelBase {
 public:
  static constexpr int totalDays = 7;

  TBindableValue<int> SignInDays;          // the present day, from 1 on
  TBindableValue<bool> ToDayIsGet;         // its gift has been taken
  std::vector<Int2> NewPlayerRewardsList;  // of each day: item and count

  void updateInfo();
};

}  // namespace game
