// What ProfilerManager reports of items, the shop, ads and the trap lab.
#include "analytics/Reporting.h"
#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/events/ADEvent.h"
#include "core/events/LuckySpinnerEvent.h"
#include "core/events/TrapEnhanceEvent.h"
#include "core/events/TrapLabEvent.h"
#include "core/events/ui/Props.h"
#include "core/events/ui/Shop.h"
#include "savedata/GameDataTool.h"
#include "savedata/PropTypes.h"
#include "shop/ShopManager.h"

namespace game {

using namespace Records;
using namespace Reporting;
using std::to_string;

namespace {

// The shop

void OnInitAccountData() {
  // Sends what the player owns once the save is loaded. Props he has none of are left out: two of
  // 3001 and none of 3002 give "3001_2,". Coins go in a field of their own.
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  std::string props;
  for (const std::vector<int>* ids : {&economy.PreSelectPropID, &economy.InGamePropID})
    for (const int id : *ids)
      if (const int count = GameDataTool::GetROIItemCount(id)) props += Counted(id, count);
  Send(InitArchiveSampleRequest, GameDataTool::GetCoin(), props);
}

// Lists the whole item table, so unlike in OnInitAccountData an item with a count of 0 appears
// too, as "3002_0,". The list keeps the comma after its last entry, since Counted puts one behind
// each.
void SendEnterShop(const std::string& entrance) {
  std::string items;
  for (const ROIItemConfig& item : CfgManager::GetTable<ROIItemConfigTable>())
    items += Counted(item.ID, GameDataTool::GetROIItemCount(item.ID));
  Send(EnterShopSampleRequest, entrance, GameDataTool::GetCoin(), items);
}

void OnBuyProp(const UIEvent::OnBuyAtPropView& event) {
  Send(BuyPayPropSampleRequest, to_string(event.ID), LevelID(), DiffType(), event.IsSuccess, event.IsSuccess);
  // OnPayCompleted sends the same name, so this milestone counts props bought with the game's own
  // means together with real payments.
  ProfilerManager::SendMilestoneEvent("purchase");  // the attempt counts
}

void OnLuckySpinnerReward(const LuckySpinnerEvent::GetReward& event) {
  // Rewards[0] is read below, so an empty list has to leave here. The record has room for one
  // reward: x is its item, y its count.
  if (event.Rewards.empty()) return;
  // 0 and 1 are matched by value; whatever else CostType holds is reported as "ten_coins".
  const char* paidBy = event.CostType == 0 ? "ad" : event.CostType == 1 ? "coins" : "ten_coins";
  Send(LuckySpinnerSampleRequest, to_string(event.Rewards[0].x), event.Rewards[0].y, paidBy);
}

void OnBuyTrapAndItemPack(const UIEvent::OnBuyTrapsAndItemsPack& event) {
  // The pairs are split into two lists of the same order, so that the n-th count belongs to the
  // n-th id: (3001, 2) and (3002, 1) are sent as "3001_3002" and "2_1".
  std::vector<int> ids, counts;
  for (const Int2 item : event.items) {
    ids.push_back(item.x);
    counts.push_back(item.y);
  }
  Send(GainTrapAndItemPackRequest, event.packID, event.priceKey, Joined(event.traps), Joined(ids),
       Joined(counts));
}

// These handlers need nothing of ProfilerManager's state; the ones that do are registered in
// RegisterEconomyEvents.
void RegisterShopEvents() {
  Hear<ArchiveEvent::Load>(&OnInitAccountData);
  Hear<UIEvent::OnClickPropView>([](const auto& event) {
    // The click is reported with the shop's answer, at that moment, to whether one piece could be
    // bought.
    Send(ClickPayPropSampleRequest, to_string(event.ID), LevelID(), DiffType(),
         ShopManager::Instance().CheckBuyValidity(event.ID, 1));
  });
  Hear<UIEvent::OnBuyAtPropView>(&OnBuyProp);
  Hear<UIEvent::OnBuyPropInShop>([](const auto& event) {
    Send(ClickPayProductRequest, to_string(event.propID), GameDataTool::GetCoin());
  });
  Hear<IAPEvent::OnPiggybankUsed>([](const auto& event) {
    // The furthest level passed, not the running one. It is written "2_5" where LevelID writes
    // "2-5", and is "0_0" as long as none was passed.
    Send(UsePiggybankSampleRequest, FurthestLevel().chapterAndLevel, event.RewardCoin,
         GameDataTool::GetCoin());
  });
  Hear<LuckySpinnerEvent::GetReward>(&OnLuckySpinnerReward);
  Hear<UIEvent::OnBuyMoneySalePack>([](const auto& event) {
    Send(GainMoneySalePackRequest, event.packID, event.priceKey, Joined(event.itemsID),
         Joined(event.itemsCount));
  });
  Hear<UIEvent::OnBuyDiamondSalePack>([](const auto& event) {
    Send(GainDiamondSalePackRequest, event.packID, event.price, Joined(event.itemsID),
         Joined(event.itemsCount));
  });
  Hear<UIEvent::OnBuyDailyPick>(
      [](const auto& event) { Send(GainDailyPickRequest, event.itemID, event.itemCount); });
  Hear<UIEvent::OnBuyTrapsAndItemsPack>(&OnBuyTrapAndItemPack);
}

// Ads

void OnAdRewarded() {
  constexpr std::pair<int, const char*> kMilestones[] = {
      {3, "rewarded_3"}, {6, "rewarded_6"}, {9, "rewarded_9"}};
  // Compared for equality, so each name goes out when the count is exactly 3, 6 or 9, and a count
  // of 4 sends nothing. The count is taken as it stands when the event arrives; whether this ad is
  // already in it depends on the order in which the sender works.
  for (const auto& [watched, name] : kMilestones)
    if (watched == GameDataTool::GetAdWatchTimes()) ProfilerManager::SendMilestoneEvent(name);
}

// TEvent can't be deduced and must be named in the call. The handler keeps a copy of the record,
// so it doesn't depend on how long the argument lives.
template <class TEvent>
void ReportAdType(const Record<Str>& record) {
  Hear<TEvent>([record](const TEvent& event) { Send(record, event.AD_Type); });
}

void RegisterAdEvents() {
  Hear<ADEvent::ADLoadingEvent>([](const auto& event) {
    // A division of whole numbers, which drops the rest: 2750 is sent as 2 and 999 as 0.
    Send(AdLoadingTimeSampleRequest, event.AD_Type, event.Loading_Result, event.Error_Code,
         static_cast<int>(event.Loading_Time) / 1000);
  });
  Hear<ADEvent::ADClickEvent>([](const auto& event) {
    Send(AdShowSampleRequest, event.ADClick_Result, event.AD_Type, to_string(event.AD_Start_Time),
         to_string(event.AD_End_Time), event.AD_Position);
  });
  Hear<ADEvent::ADShowFailEvent>(
      [](const auto& event) { Send(AdShowFailSampleRequest, event.AD_Type, to_string(event.Error_Code)); });
  Hear<ADEvent::OnAdRewarded>(&OnAdRewarded);
  ReportAdType<ADEvent::ADRequestEvent>(AdRequestSampleRequest);
  ReportAdType<ADEvent::ADTryToShowEvent>(AdTryShowSampleRequest);
  ReportAdType<ADEvent::ADShowEvent>(AdReadyShowSampleRequest);
  ReportAdType<ADEvent::ADNoReadyEvent>(AdNotReadyShowSampleRequest);
}

// The trap lab

void OnGetTrapPack(const TrapLabEvent::OnGetTrapPackIncludeTryUse& event) {
  const std::string pack = to_string(event.trapPackID), paidBy = to_string(event.payType);
  // Within a level the pack is reported with that level and its mode.
  if (!event.isOutGameBuy) return Send(GetTryUseTrapPackViewRequest, pack, DiffType(), LevelID(), paidBy);
  // Bought outside a level there is no running one to name, so the furthest level passed and its
  // best mode take its place. If no mode is known the field is sent empty; it isn't left out, as
  // Put does that only with a missing value.
  const PassedLevel passed = FurthestLevel();
  Send(GetTryUseTrapPackViewRequest, pack,
       passed.bestMode ? ProfilerManager::ModeToString(*passed.bestMode) : "", passed.chapterAndLevel,
       paidBy);
}

void RegisterLabEvents() {
  Hear<TrapLabEvent::TrapLab_Enter>(
      [](const auto& event) { Send(EnterTrapLabSampleRequest, event.entrance, GameDataTool::GetCoin()); });
  Hear<TrapLabEvent::TrapLab_UnLock>([](const auto& event) {
    Send(UnlockTrapSampleRequest, event.trap_id, event.pay_type, event.coin_num);
  });
  Hear<TrapLabEvent::OnShowTryUseTrapPack>([](const auto& event) {
    Send(ShowTrapPackTryUseViewRequest, to_string(event.trapPackID), DiffType(), LevelID());
  });
  Hear<TrapLabEvent::OnGetTrapPackIncludeTryUse>(&OnGetTrapPack);
  Hear<TrapEnhanceEvent::TrapGrowth>([](const auto& event) {
    Send(TrapGrowthRequest, to_string(event.trapID), event.trapLevel, to_string(event.matID), event.matNum);
  });
  Hear<TrapEnhanceEvent::TrapPoint>([](const auto& event) {
    Send(TrapStrengthPointRequest, to_string(event.trapID), event.trapLevel, event.enhancenProp,
         Joined(event.skills));
  });
  Hear<TrapEnhanceEvent::TrapSkillRefresh>([](const auto& event) {
    Send(TrapSkillRefreshRequest, to_string(event.trapID), event.trapLevel, Joined(event.lockSkills),
         Joined(event.skills), to_string(event.matID), event.matNum, event.coinNum);
  });
  Hear<TrapEnhanceEvent::TrapSkillChoice>([](const auto& event) {
    Send(TrapSkillChoiceRequest, to_string(event.trapID), event.trapLevel, Joined(event.skills),
         to_string(event.choiceSkill));
  });
}

}  // namespace

// Only the handlers here that read or change members are bound to the instance; the rest comes
// from the three functions at the end.
void ProfilerManager::RegisterEconomyEvents() {
  Hear<ArchiveEvent::OnROIItemCountChanged>({this, &ProfilerManager::OnROIItemCountChanged});
  Hear<IAPEvent::OnPayCompleted>({this, &ProfilerManager::OnPayCompleted});
  Hear<UIEvent::OnOpenShopView>([this](const UIEvent::OnOpenShopView& event) {
    // Kept for OnPayCompleted, which reports it as the entrance that led to a payment. It stays
    // until the shop is opened again, and before the first opening it is missing, so Put leaves
    // the field out.
    m_enterShopFlag = event.FromFlag;
    SendEnterShop(event.FromFlag);
  });
  RegisterShopEvents();
  RegisterAdEvents();
  RegisterLabEvents();
}

void ProfilerManager::OnROIItemCountChanged(const ArchiveEvent::OnROIItemCountChanged& event) {
  // Losses go first, whatever their purpose, because OnItemSpent counts used props even when the
  // purpose is Null. The sign is turned: a change of -3 arrives there as a count of 3.
  if (event.DeltaCount < 0) return OnItemSpent(event.ID, -event.DeltaCount, event.CostForType);
  // A gain without a stated origin is not reported.
  if (event.DeltaCount == 0 || event.ComeFromType == PropComeFromType::Null) return;
  // Coins have a record of their own, which needs no item ID.
  if (event.ID == m_coinID) return Send(GainCoinsSampleRequest, event.DeltaCount, ToText(event.ComeFromType));
  Send(GainItemsSampleRequest, to_string(event.ID), event.DeltaCount, ToText(event.ComeFromType));
}

// One loss can send two records, its cost and the use of a prop. Two pieces of prop 3001 spent in
// level 2-5 add 2 to the count of the level, send a cost whose purpose is "level_2-5_" and the
// mode, and then a use.
void ProfilerManager::OnItemSpent(int id, int count, PropCostForType purpose) {
  const bool isProp = m_ingameROIItemID.contains(id);
  // SendLevelResult lists these sums. They grow between LevelInit and LevelClear only, so a prop
  // spent elsewhere doesn't get into a level's result.
  if (isProp && m_isInGaming) m_roiItemComsumeCount[id] += count;
  // A Null purpose matches neither branch, so no cost is sent, though a prop's use still is.
  if (purpose != PropCostForType::Null && id == m_coinID) {
    Send(CostCoinsSampleRequest, count, ToText(purpose));
  } else if (purpose != PropCostForType::Null) {
    const bool isInLevel = purpose == PropCostForType::InGame;
    Send(CostItemsSampleRequest, to_string(id), count,
         isInLevel ? "level_" + LevelID() + "_" + DiffType() : ToText(purpose));
  }
  // Sent once for each change, without the count: two pieces spent together make one record.
  if (isProp) Send(UsePayPropSampleRequest, to_string(id), LevelID(), DiffType());
}

void ProfilerManager::OnPayCompleted(const IAPEvent::OnPayCompleted& event) {
  Send(PaymentSampleRequest, event.OrderID, event.Cost, m_enterShopFlag, event.ItemID, event.ItemCount,
       event.CostType, event.IsDoubleReward);
  SendMilestoneEvent("purchase");
}

}  // namespace game
