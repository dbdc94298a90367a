#pragma once

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

// The section that makes the player a VIP for a month: coins and energy at once, a pack of traps once, a
// reward on each day, and no ads between pages. The view's name is "MonthVIP".
class MonthVipPack : public ShopItemBase<> {
 public:
  static constexpr const char* kDailyStamp = "vipDailyCoin";  // of the day's reward

  int showValue = 0;  // how many times its price it is worth
  FIELDS_EXTENDING(MonthVipPack, ShopSection, showValue)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void SetActiveState();
  void SetRewardsText();
  void PurchaseSuccess();
  void OnSelectReward(Action onGetAllTrap);
  void OnGetDayReward();
  static void ShowTip();

  Widget<PriceButton> m_buy{this, "Bg/BuyBtn"},
      m_daily{this, "Bg/GetDailyBtn", {this, &MonthVipPack::OnGetDayReward}};
  Widget<Button> m_getTrap{this, "Bg/GetTrapBtn"}, m_rules{this, "Bg/RuleTip"};
  Widget<SceneObject> m_red{this, "Bg/GetDailyBtn/Red"}, m_getNow{this, "Bg/GetNow"},
      m_activated{this, "Bg/Activated"};
  Widget<SceneObject> m_trapReward{this, "Bg/GetNow/Rewards/NowReward1"}, m_valueShow{this, "Bg/ValueShow"};
  Widget<SceneObject> m_trapLight{this, "Bg/RewardLight/TrapReward"},
      m_coinLight{this, "Bg/RewardLight/DiamReward"};
  Widget<Text> m_time{this, "Bg/TimeCount"}, m_days{this, "Bg/Days"}, m_value{this, "Bg/ValueShow/Text"};
  Widget<Text> m_coins{this, "Bg/GetNow/Rewards/NowReward2/Num"};
  Widget<Transform> m_dailyRewards{this, "Bg/EachDay/Rewards"};
};

}  // namespace game
