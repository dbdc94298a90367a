// The cells in which chests show what was in them.
#pragma once

#include "shop/chests/ChestRewards.h"
#include "ui/UIView.h"

namespace game {

struct ChestItemParams {
  int itemID = 0;
  int count = 0;  // below 0: none is shown
  ChestRewardsType rewardsType = ChestRewardsType::Prop;
  Action OnClick;
};

class ChestPanelItem : public UIView<ChestItemParams> {
 public:
  void Init() override;
  // Alone in the middle, with its animation and what it is good for, or still and among the others.
  void Present(bool isAlone);
  void PlaySparkEffect();
  // Counts up from the number that it shows.
  void RollCountBy(int more);

 protected:
  void ShowCount();

  Widget<Image> icon{this, "Icon"};
  Widget<Text> numCount{this, "Count"}, itemName{this, "Name"};
  Widget<Text> m_use{this, "Use"};
  Widget<ParticleSystem> sparkEffect{this, "Spark"};

 private:
  int m_shownCount = 0;
};

// The screwdriver of a trap.
class ChestPanelBreakTool : public ChestPanelItem {
 public:
  void Init() override;
};

// One more draw, for an ad.
class ChestExtraItem : public ChestPanelItem {
 public:
  void InitOnce() override;

 private:
  Widget<Button> btn{this, "Icon"};
};

}  // namespace game
