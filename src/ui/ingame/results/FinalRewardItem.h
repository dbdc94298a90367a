#pragma once

#include "ui/UIView.h"

namespace game {

struct FinalRewardItemParams {
  int item_id = 0;
  int item_count = 0;
  bool isHideName = false;
};

// One reward: its picture, its name and how many.
class FinalRewardItem : public UIView<FinalRewardItemParams> {
 public:
  // The number rolls there.
  void ChangeCount(int count, float scrollTime);

  void Init() override;

 private:
  Widget<Image> icon{this, "Icon"};
  Widget<Text> txt{this, "Count"}, itemName{this, "Name"};
  int num = 0;
};

}  // namespace game
