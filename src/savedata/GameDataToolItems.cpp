// The facade's operations on items, energy, purchases and cool-downs.
#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/ItemTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/events/ArchiveEvent.h"
#include "engine/scene/Time.h"
#include "online/NotificationManager.h"
#include "online/ServerManager.h"
#include "savedata/ChestType.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/RunningLevel.h"
#include "savedata/ValueOf.h"

namespace game {

namespace {

// Reads and changes the player's stored items, energy, purchase counts, cool-down points, VIP
// state and gift requests, nearly all of it in the ROIData part of the saved data. Coins, energy
// and deposits are ordinary item counts under ids from ROIGlobalConfig, so their gains and costs
// go through ModifyROIItemCount, which clamps the count and then dispatches an event. Times come
// in as UTC seconds and are turned to local time for comparing. Several of the reading methods
// also write: they reset an outdated purchase count, pull back a point that lies ahead, or drop an
// expired VIP flag. Requests for mails and codes are the only changes here that save at once.
constexpr int64_t kDay = 86400, kHour = 3600;

// Changes a count, never below 0 and never beyond what an int holds. False when there is nothing to take
// from.
bool ChangeCount(OrderedMap<int, int>& counts, int id, int delta) {
  // Taking from an id without an entry changes nothing and creates no entry, so the callers send
  // no event.
  if (delta < 0 && !counts.Contains(id)) return false;
  constexpr int64_t kMost = std::numeric_limits<int>::max();
  // The sum is formed in 64 bits, so it can't overflow before it is clamped. A count of 3 with a
  // delta of -5 becomes 0 and still returns true.
  counts[id] = static_cast<int>(std::clamp(int64_t{counts[id]} + delta, int64_t{0}, kMost));
  return true;
}

// Seconds on the wall clock of the device, so that times compare by its calendar.
int64_t WallSeconds(int64_t utc) { return utc + Time::ZoneOffset(utc); }
// Number of the local calendar day. Floor keeps times before 1970 in the right day: -1 second
// gives day -1, where plain integer division would give 0.
int64_t WallDay(int64_t utc) {
  return static_cast<int64_t>(std::floor(static_cast<double>(WallSeconds(utc)) / kDay));
}

}  // namespace

// Items

void GameDataTool::ModifyROIItemCount(int id, int deltaCount, PropComeFromType fromType,
                                      PropCostForType costForType) {
  if (deltaCount == 0) return;
  // Both bounds are exclusive. Ids between them are kept in a store of their own, together with a
  // history.
  if (id > ConstantContainer::BREAK_TOOL_BASE_INDEX_OFFSET &&
      id < ConstantContainer::BREAK_TOOL_BASE_INDEX_UPLIMIT) {
    ModifyBreakUpToolFinally(id, deltaCount, fromType, costForType);
    return;
  }
  // The event carries the requested delta, which can be larger than the real change when the count
  // was clamped at 0.
  if (ChangeCount(Data().ROIData.ItemsCountMap, id, deltaCount))
    EventManager_::Instance().DispatchEvent(
        ArchiveEvent::OnROIItemCountChanged{id, deltaCount, fromType, costForType});
}

// Gives 0 while no data is loaded, so this can be asked early; the methods that change counts go
// straight to Data().
int GameDataTool::GetROIItemCount(int id) {
  return HasData() ? ValueOf(Data().ROIData.ItemsCountMap, id) : 0;
}

// Owning at least one unlocks a prop whatever the level. An id without a config record, or with an
// UnlockLevel of -1, is never locked.
bool GameDataTool::IsPropLocked(int id) {
  const ROIItemConfig* prop = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(id);
  return prop && prop->UnlockLevel != -1 && GetROIItemCount(id) <= 0 &&
         !IsLevelPassed(prop->UnlockLevel, false);
}

// Sets the count directly and sends no OnROIItemCountChanged, unlike ModifyROIItemCount.
void GameDataTool::ClearROIItemCount(int id) { Data().ROIData.ItemsCountMap[id] = 0; }

// Only gains enter the history, so it keeps the total ever received while BreakToolStore goes down
// with use. Gaining 5 and using 2 leaves 3 in the store and adds 5 to the history.
void GameDataTool::ModifyBreakUpToolFinally(int id, int deltaCount, PropComeFromType fromType,
                                            PropCostForType costForType) {
  if (!ChangeCount(Data().ROIData.BreakToolStore, id, deltaCount)) return;
  // The history is right before anybody hears of the gain.
  if (deltaCount >= 0) ChangeCount(Data().ROIData.BreakToolsHistoryStore, id, deltaCount);
  EventManager_::Instance().DispatchEvent(
      ArchiveEvent::OnROIItemCountChanged{id, deltaCount, fromType, costForType});
}

int GameDataTool::GetEnergy() { return GetROIItemCount(ROIGlobalConfig::Get().EnergyItemID); }

void GameDataTool::AddEnergy(int point, PropComeFromType fromType) {
  if (point <= 0) return;
  ModifyROIItemCount(ROIGlobalConfig::Get().EnergyItemID, point, fromType, PropCostForType::Null);
  // Must follow the change, because the notification is worked out from the new energy.
  NotificationManager::Instance().UpdateFullEnergyNotification(GetEnergy());
}

// Doesn't refuse a cost that is too high: paying 5 with 3 left ends at 0. Callers that must refuse
// have to ask CheckEnergyEnough first.
void GameDataTool::CostEnergy(int point, PropCostForType costForType) {
  if (point <= 0) return;
  ModifyROIItemCount(ROIGlobalConfig::Get().EnergyItemID, -point, PropComeFromType::Null, costForType);
  NotificationManager::Instance().UpdateFullEnergyNotification(GetEnergy());
}

bool GameDataTool::CheckEnergyEnough() {
  const ROIGlobalConfig& config = ROIGlobalConfig::Get();
  switch (RunningLevel::Get().CurrentLevelMode) {
    case LevelMode::Easy:
      return GetEnergy() >= config.EasyLevelEnergyCost;
    case LevelMode::Normal:
      return GetEnergy() >= config.NormalLevelEnergyCost;
    case LevelMode::Hard:
      return GetEnergy() >= config.HardLevelEnergyCost;
  }
  // A level mode without a case above needs no energy.
  return true;
}

int64_t GameDataTool::GetLastAddEnergyTime() { return Data().ROIData.LastAddEnergyTimestamp; }
void GameDataTool::SetAddEnergyTime(int64_t timestamp) { Data().ROIData.LastAddEnergyTimestamp = timestamp; }

void GameDataTool::AddCoin(int point, PropComeFromType fromType) {
  if (point > 0)
    ModifyROIItemCount(ROIGlobalConfig::Get().CoinItemID, point, fromType, PropCostForType::Null);
}
void GameDataTool::CostCoin(int point, PropCostForType costForType) {
  // Callers pass the cost as a positive number; the sign is turned here. As with energy, a cost
  // above the balance ends at 0.
  if (point > 0)
    ModifyROIItemCount(ROIGlobalConfig::Get().CoinItemID, -point, PropComeFromType::Null, costForType);
}
void GameDataTool::AddDeposite(int point) {
  if (point > 0)
    ModifyROIItemCount(ROIGlobalConfig::Get().DepositeItemID, point, PropComeFromType::Null,
                       PropCostForType::Null);
}
void GameDataTool::CostAllDeposite() { ClearROIItemCount(ROIGlobalConfig::Get().DepositeItemID); }

// Purchases in their refresh period

int GameDataTool::GetROIItemBuyTimes(int id, int64_t utc, RefreshType refreshType) {
  // With a count of 0 there is nothing to reset, so the refresh is skipped. Otherwise the refresh
  // may write, and its result says that the count just read is outdated.
  const int count = ValueOf(Data().ROIData.ItemBuyTimes, id);
  return count == 0 || RefreshBuyTimes(id, utc, refreshType) ? 0 : count;
}

// Compares calendar periods, not elapsed time: a purchase at 23:59 is outdated for
// RefreshType::Day two minutes later. Returns true when the count was reset. The time of the last
// purchase is left alone, and a refresh type not listed below never resets.
bool GameDataTool::RefreshBuyTimes(int id, int64_t utc, RefreshType refreshType) {
  const LocalTime last = GameFunction::ToLocalDate(ValueOf(Data().ROIData.LastItemBuyTimestamp, id));
  const LocalTime now = GameFunction::ToLocalDate(utc);
  const bool sameMonth = last.year == now.year && last.month == now.month;
  const bool hasPassed = refreshType == RefreshType::Day     ? !sameMonth || last.day != now.day
                         : refreshType == RefreshType::Week  ? !GameFunction::IsSameWeek(last, now, 1)
                         : refreshType == RefreshType::Month ? !sameMonth
                                                             : false;
  if (hasPassed) Data().ROIData.ItemBuyTimes[id] = 0;
  return hasPassed;
}

void GameDataTool::SetBuyTimes(int id, int deltaCount, int64_t utc, RefreshType refreshType) {
  // Must come before the new timestamp is stored, or the old count would look current. With 3
  // bought yesterday and 1 now, the count becomes 1, not 4.
  RefreshBuyTimes(id, utc, refreshType);
  Data().ROIData.ItemBuyTimes[id] += deltaCount;
  Data().ROIData.LastItemBuyTimestamp[id] = utc;
}

void GameDataTool::ClearBuyTimesInfo(int id) {
  Data().ROIData.ItemBuyTimes.Remove(id);
  Data().ROIData.LastItemBuyTimestamp.Remove(id);
}

// Named cool-down points; one that was never set counts as 1970

namespace {
// One that is still to come was set while the clock was ahead: what waits for it begins to wait now.
int64_t PointTime(GameData& data, const std::string& id, int64_t utc) {
  const int64_t time = ValueOf(data.ROIData.PointTimestamp, id);
  // Writes the corrected time back, so that later calls measure from this moment. A stored 500
  // asked about at 300 becomes 300; without this the wait would also include the 200 seconds
  // ahead.
  if (time > utc) data.ROIData.PointTimestamp[id] = utc;
  return std::min(time, utc);
}
}  // namespace

void GameDataTool::SetPointTimestamp(const std::string& id, int64_t utc) {
  Data().ROIData.PointTimestamp[id] = utc;
}

// Counts midnights, not spans of 24 hours: a point set at 23:50 passes a dayGap of 1 at 00:10.
bool GameDataTool::CheckPointColdDown(const std::string& id, int64_t utc, int dayGap) {
  return WallDay(utc) - WallDay(PointTime(Data(), id, utc)) >= dayGap;
}
bool GameDataTool::CheckPointColdDown(const std::string& id, int64_t utc) {
  return WallSeconds(utc) > WallSeconds(PointTime(Data(), id, utc));
}

// Asks whether the clock hour has changed, not whether 60 minutes have passed: 10:59 to 11:01
// counts, 10:01 to 10:59 doesn't. The day is compared too, so that the same hour on the next day
// counts. The stored time is read directly, without PointTime's correction.
bool GameDataTool::CheckPointColdDownHour(const std::string& id, int64_t utc) {
  // One zone offset for both, so that a change of the clocks between them doesn't count.
  const int64_t offset = Time::ZoneOffset(utc);
  const auto date = [&](int64_t time) { return GameFunction::GetDateByTimeStamp(time + offset); };
  const LocalTime last = date(ValueOf(Data().ROIData.PointTimestamp, id)), now = date(utc);
  return last.hour != now.hour || last.day != now.day;
}

// Returns the seconds that have passed since the point, not those left. GetResetTimeSeconds turns
// them into a remainder.
int64_t GameDataTool::GetPointColdDownRestSeconds(const std::string& id, int64_t utc) {
  return WallSeconds(utc) - WallSeconds(PointTime(Data(), id, utc));
}
bool GameDataTool::CheckPointColdDownBySeconds(const std::string& id, int64_t utc, int64_t seconds) {
  return GetPointColdDownRestSeconds(id, utc) >= seconds;
}
// Seconds left of a wait of the given hours: with 24 hours and 80000 seconds passed, 86400 - 80000
// = 6400. Goes negative once the wait is over.
int64_t GameDataTool::GetResetTimeSeconds(const std::string& id, int64_t utc, int hour) {
  return hour * kHour - GetPointColdDownRestSeconds(id, utc);
}
// Drops every named point at once, so each counts as never set afterwards.
void GameDataTool::ClearActionTimestamp() { Data().ROIData.PointTimestamp.clear(); }

// Month VIP and bought features

void GameDataTool::SetVipTime(int64_t curTimeStamp, int days) {
  ROIData& data = Data().ROIData;
  // Counts from curTimeStamp and replaces the old expiry; days left over from before are not
  // added.
  data.VipExpirationDateTimestamp = curTimeStamp + days * kDay;
  // Judged by server time, not by curTimeStamp. The flag is only raised here; CheckMonthVip lowers
  // it.
  if (ServerManager::Instance().ServerTimestamp < data.VipExpirationDateTimestamp) data.HasMonthVip = true;
}

// The flag falls only when somebody asks here after the expiry, so read VIP state through this
// method rather than from HasMonthVip. At the exact second of expiry it is kept.
bool GameDataTool::CheckMonthVip() {
  ROIData& data = Data().ROIData;
  if (data.VipExpirationDateTimestamp < ServerManager::Instance().ServerTimestamp) data.HasMonthVip = false;
  return data.HasMonthVip;
}

int64_t GameDataTool::GetVipTime() { return Data().ROIData.VipExpirationDateTimestamp; }
bool GameDataTool::CheckIsGetVIPPack() { return Data().ROIData.IsGetVIPPack; }
void GameDataTool::SetGetVIPPackState(bool isGet) { Data().ROIData.IsGetVIPPack = isGet; }
bool GameDataTool::GetRemoveInsADStatus() { return Data().ROIData.IsRemoveInsAD; }
void GameDataTool::SetRemoveInsAdStatus(bool isGet) { Data().ROIData.IsRemoveInsAD = isGet; }
void GameDataTool::SetTreasurePass(bool isGive) { Data().ROIData.HasTreasurePass = isGive; }
bool GameDataTool::CheckTreasurePass() { return Data().ROIData.HasTreasurePass; }
bool GameDataTool::GetTreasurePassNoVIP() { return Data().ROIData.HasTreasurePass; }
void GameDataTool::AddTreasurePassTryUseCount() { ++Data().ROIData.TreasurePassTryUseCount; }
int GameDataTool::GetTreasurePassTryUseCount() { return Data().ROIData.TreasurePassTryUseCount; }
bool GameDataTool::CheckCoinPackPurchased(const std::string& id) {
  return Data().ROIData.CoinPackPurchasedRecord.Contains(id);
}
void GameDataTool::SetCoinPackPurchased(const std::string& id) {
  Data().ROIData.CoinPackPurchasedRecord.Add(id);
}
void GameDataTool::ClearCoinPackPurchased() { Data().ROIData.CoinPackPurchasedRecord.clear(); }
bool GameDataTool::CheckBoughtGiftTrap() { return Data().ROIData.BoughtGiftTrapPack; }
void GameDataTool::SetBoughtGiftTrap(bool isBought) { Data().ROIData.BoughtGiftTrapPack = isBought; }

// Sale packs whose purchase is under way

void GameDataTool::AddBoughtMoneyPick(const Money_pick& moneyPick) {
  // A pick with id 0 is not recorded.
  if (moneyPick.id != 0) Data().ROIData.lastBoughtSalePacks.push_back(moneyPick);
}
// The list works as a stack: this copies the newest pick without removing it, and
// RemoveLastBoughtMoneyPick takes it off. An empty list gives a default Money_pick.
Money_pick GameDataTool::GetLastBoughtMoneyPick() {
  const auto& packs = Data().ROIData.lastBoughtSalePacks;
  return packs.empty() ? Money_pick() : packs.back();
}
void GameDataTool::RemoveLastBoughtMoneyPick() {
  auto& packs = Data().ROIData.lastBoughtSalePacks;
  if (!packs.empty()) packs.pop_back();
}

// Single values

void GameDataTool::SetDailyPick(std::vector<DailyPickConfig> picks) {
  Data().ROIData.DailyPiacks = std::move(picks);
}
// Refers to the stored list itself, so the next SetDailyPick changes what the caller sees.
const std::vector<DailyPickConfig>& GameDataTool::GetDailyPick() { return Data().ROIData.DailyPiacks; }
int GameDataTool::GetBreakToolDailyPick(int key) {
  // -1 stands for a key without an entry.
  return ValueOf(Data().ROIData.DailyPickBreakTool, key, -1);
}

bool GameDataTool::GetChallengeReward(ChestType& box) {
  // Stored as the chest type plus one, so that 0 can mean no reward. A stored 3 gives the type
  // with value 2. With no reward box is still set, to LevelNormal, so callers must go by the
  // result.
  const int stored = Data().ROIData.challengeRewardBox;
  box = stored < 1 ? ChestType::LevelNormal : ChestType(stored - 1);
  return stored >= 1;
}
void GameDataTool::SetChallengeReward(ChestType box) {
  Data().ROIData.challengeRewardBox = static_cast<int>(box) + 1;
}
void GameDataTool::ClearChallengeReward() { Data().ROIData.challengeRewardBox = 0; }

int GameDataTool::GetNewPlayerSignInDays() { return Data().ROIData.newPlayerSignInDays; }
void GameDataTool::UpdateNewPlayerSignInDays() { ++Data().ROIData.newPlayerSignInDays; }
// Starts again at 1, not 0.
void GameDataTool::ClearNewPlayerSignInDays() { Data().ROIData.newPlayerSignInDays = 1; }
bool GameDataTool::HasGetAllNewPlayerRewards() { return Data().ROIData.newPlayerSignInDays < 8; }
bool GameDataTool::CheckFirstAd() { return Data().ROIData.FirstAd; }
void GameDataTool::SetFirstAd(bool isGet) { Data().ROIData.FirstAd = isGet; }
bool GameDataTool::CheckIsComment() { return Data().ROIData.IsComment; }
void GameDataTool::SetGetIsComment(bool isGet) { Data().ROIData.IsComment = isGet; }
void GameDataTool::AddAdWatchTimes() { ++Data().ROIData.WatchAdTimes; }
int GameDataTool::GetAdWatchTimes() { return Data().ROIData.WatchAdTimes; }
void GameDataTool::SeHasLogged() { Data().ROIData.IsLogged = true; }
bool GameDataTool::CheckIsHasLogged() { return Data().ROIData.IsLogged; }
void GameDataTool::SetFirstNameChangeSymbol(bool value) { Data().ROIData.ChangeNameNeedCoin = value; }
bool GameDataTool::GetChangeNameNeedCoinSymbol() { return Data().ROIData.ChangeNameNeedCoin; }
void GameDataTool::SetFirstFlagChangeSymbol(bool value) { Data().ROIData.ChangeFlagNeedCoin = value; }
bool GameDataTool::GetChangeFlagNeedCoinSymbol() { return Data().ROIData.ChangeFlagNeedCoin; }
void GameDataTool::SaveTurnTableList(std::vector<TurnTableStruct> list) {
  Data().ROIData.TurnTableCacheList = std::move(list);
}
const std::vector<TurnTableStruct>& GameDataTool::GetTurnTableList() {
  return Data().ROIData.TurnTableCacheList;
}
void GameDataTool::SaveTurnTableVersion(int version) { Data().ROIData.TurnTableVersion = version; }
int GameDataTool::GetTurnTableVersion() { return Data().ROIData.TurnTableVersion; }

// Gifts of mails and codes

bool GameDataTool::AskForMails(const std::vector<int>& mailIDs) {
  // Ids are recorded and saved before the caller goes on, so true means that the request is in the
  // save.
  auto& asked = Data().ROIData.AskedMails;
  std::vector<int> added;
  for (const int id : mailIDs)
    if (asked.Add(id)) added.push_back(id);
  if (added.empty()) return true;
  Save(false);
  if (!IsUnsaved()) return true;
  // Puts memory back in line with the save, so that a later call tries these ids again instead of
  // taking them as asked.
  for (const int id : added) asked.Remove(id);
  return false;
}
bool GameDataTool::IsMailAsked(int mailID) { return Data().ROIData.AskedMails.Contains(mailID); }
void GameDataTool::EndMail(int mailID) { Data().ROIData.AskedMails.Remove(mailID); }

// Follows the same steps as AskForMails for one code. A code already asked for returns true
// without saving again. Codes already received are not looked at; HasCodeCome tells about those.
bool GameDataTool::AskForCode(const std::string& code) {
  auto& asked = Data().ROIData.AskedCodes;
  if (!asked.Add(code)) return true;
  Save(false);
  if (!IsUnsaved()) return true;
  asked.Remove(code);
  return false;
}
std::vector<std::string> GameDataTool::GetAskedCodes() {
  const auto& codes = Data().ROIData.AskedCodes;
  // A copy, so the caller can call EndCode while going through it.
  return {codes.begin(), codes.end()};
}
// The code stops being asked for either way, but is remembered as received only if hasCome.
// Otherwise AskForCode treats it as new.
void GameDataTool::EndCode(const std::string& code, bool hasCome) {
  Data().ROIData.AskedCodes.Remove(code);
  if (hasCome) Data().ROIData.ReceivedCodes.Add(code);
}
bool GameDataTool::HasCodeCome(const std::string& code) {
  return Data().ROIData.ReceivedCodes.Contains(code);
}

}  // namespace game
