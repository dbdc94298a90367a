/*
 * Sells the VIP month for money and hands out what comes with it. A purchase goes from the store
 * to PurchaseSuccess, which grants the coins, the energy and the VIP time and then opens the
 * choice of a pack, unless one was chosen before. What is visible follows from the saved data
 * rather than from fields here, so SetActiveState reads that data afresh whenever it is called.
 */
#include "shop/sections/MonthVipPack.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "shop/dialogs/VIPSelectView.h"
#include "ui/TimeFormatHelper.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/RuleNotice.h"

namespace game {

REGISTER_CLASS(MonthVipPack)

namespace {

// As the table names them, with its random items.
std::vector<Int2> VipDailyRewards() {
  std::vector<Int2> rewards;
  const MonthVipRewards* row = CfgManager::GetTable<MonthVipRewardsTable>().GetRecord(0);
  // Stops at the end of the shorter list, so three ids with two numbers give two rewards. Without
  // a record the result is empty.
  for (size_t i = 0; row && i < std::min(row->Pool.size(), row->Number.size()); ++i)
    rewards.push_back({row->Pool[i], row->Number[i]});
  return rewards;
}

}  // namespace

void MonthVipPack::InitOnce() {
  m_buy->OnPress([this] { Store::Buy(Store::kVip, {this, &MonthVipPack::PurchaseSuccess}); });
  // Nothing was bought on this way in, so there are no coins to show after the choice.
  OnClick(m_getTrap, [this] { OnSelectReward(nullptr); });
  OnClick(m_rules, &ShowTip);
}

void MonthVipPack::Init() {
  SetRewardsText();
  m_buy->Offer(Store::kVip, false);
  SetActiveState();
}

// It follows the clock: the next day's reward can be taken, and a month that has ended can be bought again.
void MonthVipPack::Refresh() {
  SetActiveState();
  // Without VIP the time label has just been hidden, so there is nothing to write.
  if (!GameDataTool::CheckMonthVip()) return;
  ShopHelper::Write(
      m_time, I18NVM::TextOf("Month_VIP_LeftTime") + ": " +
                  TimeFormatHelper::GetTimeRemainOnlyBigUnit(GameDataTool::GetVipTime() - ShopHelper::Now()));
}

void MonthVipPack::SetActiveState() {
  const bool isVip = GameDataTool::CheckMonthVip(), hasChosen = GameDataTool::CheckIsGetVIPPack();
  for (SceneObject* part : {&m_daily->Owner(), &m_time->Owner(), m_activated.Get()}) part->SetActive(isVip);
  for (SceneObject* part : {&m_buy->Owner(), &m_days->Owner(), m_getNow.Get(), m_valueShow.Get()})
    part->SetActive(!isVip);
  // A VIP who left the choice without taking a pack can come back to it here.
  m_getTrap->Owner().SetActive(isVip && !hasChosen);
  m_trapReward->SetActive(!hasChosen);
  m_trapLight->SetActive(!hasChosen);
  m_coinLight->SetActive(hasChosen);
  // This is worked out for everyone, but the red mark sits inside the daily button and so is
  // hidden with it when the player isn't a VIP.
  const bool isDue = ShopHelper::IsNewDay(kDailyStamp);
  m_daily->SetAvailable(isDue);
  m_red->SetActive(isDue);
}

void MonthVipPack::SetRewardsText() {
  ShopHelper::Say(m_days, "Month_VIP_Days", ROIGlobalConfig::Get().VIPDuration);
  ShopHelper::Write(m_coins, UIUtilities::GetFormatXNumberStr(ROIGlobalConfig::Get().VIPBuyCoinReward));
  ShopHelper::Say(m_value, "Vip_Value", showValue);
  ShopHelper::ShowItems(m_dailyRewards, VipDailyRewards());
}

void MonthVipPack::PurchaseSuccess() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const auto activate = [&economy] {
    // Adds only what is lacking: with a maximum of 30 and 12 left, it adds 18.
    GameDataTool::ModifyROIItemCount(economy.EnergyItemID, economy.MaxEnergy - GameDataTool::GetEnergy(),
                                     PropComeFromType::BuyVIP, PropCostForType::Null);
    GameDataTool::SetVipTime(ShopHelper::Now(), economy.VIPDuration);
  };
  const Purchase purchase{.goods = {{economy.CoinItemID, economy.VIPBuyCoinReward}},
                          .source = PropComeFromType::BuyVIP,
                          .settle = activate};
  const Action showCoins = purchase.Make();
  // If the pack was chosen before, the coins are shown at once. Otherwise the action goes to the
  // choice popup, to run after the player has seen what was chosen.
  GameDataTool::CheckIsGetVIPPack() ? showCoins() : OnSelectReward(showCoins);
  SetActiveState();
}

void MonthVipPack::OnSelectReward(Action onGetAllTrap) {
  UIManager::OpenView<VIPSelectView>({.OnGetAllTrap = std::move(onGetAllTrap)});
}

void MonthVipPack::OnGetDayReward() {
  // The stamp is the one SetActiveState checks, which is why the state is set again after Do.
  const Purchase gift{
      .goods = VipDailyRewards(), .source = PropComeFromType::CandyReward, .stamp = kDailyStamp};
  gift.Do();
  SetActiveState();
}

void MonthVipPack::ShowTip() {
  // The ad rate is told with one added, so a rate of 1 puts 2 into the text.
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  UIManager::OpenView<RuleNotice>(
      {"Month_VIP_Name",
       "VIP_Tip_Content",
       {"<sprite=0>", ToText(economy.VIPBuyCoinReward), ToText(economy.AdRewardCoinRate + 1), "<sprite=0>"}});
}

}  // namespace game
