#pragma once

#include <vector>

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

struct AdWatchParams {
  bool isFirst = false;  // the player's first ad is still to come, which brings a trap
};

// The section with a reward for each of the day's ads.
class AdWatch : public ShopItemBase<AdWatchParams> {
 public:
  static constexpr int ADWATCH_NUM = 4;  // marks on the bar

  std::vector<Vec2> posList;     // of the rewards
  std::vector<float> fillPoint;  // of the bar, after each ad
  FIELDS_EXTENDING(AdWatch, ShopSection, posList, fillPoint)

  static int WatchedNum();  // today

  void Init() override;
  void Refresh() override;

 private:
  void SetProgressState(int watched);
  void OnWatchBtnClick();
  static void WatchSuccessCallBack();
  static Int2 TakeFirstGift();

  Widget<PriceButton> m_watchBtn{this, "Bg/WatchBtn", {this, &AdWatch::OnWatchBtnClick}};
  Widget<Image> mFill{this, "Bg/Progress/Fill"};
  Widget<Text> m_refreshTime{this, "Bg/Refresh/RefreshTime"};
  Widget<Transform> mItemRoot{this, "Bg/ItemRoot"};
  Widget<SceneObject> rewardState[ADWATCH_NUM]{{this, "Bg/ProgressRoot/State_1/Got"},
                                               {this, "Bg/ProgressRoot/State_2/Got"},
                                               {this, "Bg/ProgressRoot/State_3/Got"},
                                               {this, "Bg/ProgressRoot/State_4/Got"}};
  ChildViews<> adrewards{this};
};

}  // namespace game
