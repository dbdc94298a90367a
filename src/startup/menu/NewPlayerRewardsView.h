#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

class NewPlayerRewardsVM;

// The gifts for a new player's first seven days.
class NewPlayerRewardsView : public BlurBackgroundViewBase<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  void OpenCards();

  Widget<Transform> RewardsRoot{this, "Bg/RewardsRoot"};
  Widget<NewPlayerRewardsVM> newPlayerRewardsVM{this, ""};
  ChildViews<> RewardView{this};
};

}  // namespace game
