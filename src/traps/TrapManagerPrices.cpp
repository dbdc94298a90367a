// What traps cost, how many may be placed, and selling them all.
#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/scene/Wait.h"
#include "savedata/AchievementManager.h"
#include "savedata/RunningLevel.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "traps/building/TemporaryTrapWall.h"

namespace game {

namespace {

// Works out trap prices from configured price, number placed and active factors, and keeps the
// per-kind counts those prices and limits depend on. Placing a trap stores a purchase under its
// instance id. Upgrading moves that record to the new trap, and destroying erases it. Upgrade and
// sale prices read the record back, so they follow the count at placement and the coins spent, not
// today's count. Selling everything works on copies of the trap list, at once or as a timed
// routine that reports through events.
constexpr int kSpringBoardKind = 3, kFistKind = 6;
constexpr int kLevelStep = 100;  // from an id to that of the next level
// After a level, so many traps are sold one by one, and the rest at once.
constexpr int kSoldOneByOne = 10;
constexpr float kSecondsForEachSale = 0.3f;

// A factor such as 0.6 is a little more than that as a float. That costs no coin.
int PriceRoundedUp(float factor, float price) {
  // As floats, 0.6 * 100 lands just above 60, and ceil alone would make it 61. The cap matters for
  // the unlimited coins of TrapPurchase: a float beyond the int range can't be cast.
  constexpr float kTolerance = 0.001f, kMost = 1e9f;  // what has no limit still has to fit
  return static_cast<int>(std::min(std::ceil(factor * price - kTolerance), kMost));
}

// When the player has placed so many of its kind before.
int RaisedPrice(int id, int count) {
  const auto config = TrapInfoConfigManager::Instance().GetConfig(id, true);
  const auto baseConfig = TrapInfoConfigManager::Instance().GetBaseConfig(id);
  if (!config || !baseConfig) return 0;
  float rate = baseConfig->PriceIncreaseRate;
  // A rate of exactly 1 stands for the global factor, while one near zero or below means no rise.
  // With rate 1.5, price 50 and count 2, the result is 2.25 * 50 = 112.5, rounded down to 112.
  if (rate == 1) rate = GlobalSetting::Get().TrapPriceIncreaseFactor;
  if (rate <= 0.001f) rate = 1;
  const auto factor = static_cast<float>(std::pow(static_cast<double>(rate), count));
  return static_cast<int>(std::min(std::floor(factor * static_cast<float>(config->Price)), 1e8f));
}

void TellRecycling(const LevelLogicEvent::OnSettleRecycleTrapReward& event) {
  EventManager_::Instance().DispatchEvent(event);
}

}  // namespace

// Counting

void TrapManager::MarkTrapPlace(TrapBase& trap) {
  const int kind = trap.BaseID();
  // Ask for the price before RemovePriceFactorOnce, or the one-time factor would be lost. The
  // upgrades are added after it, so they don't get that factor. The manual count rises last, so
  // countBefore leaves this trap out.
  int price = GetTrapPrice(kind);
  ReduceTrapNum(kind);
  RemovePriceFactorOnce(kind);
  price += PriceOfUpgrades(trap.ID());
  const bool isCounted = m_purchases.contains(trap.InstanceId());
  // A preset trap without a record gets none, and PurchaseOf then answers with no coin limit.
  if (isCounted || !trap.IsPreset)
    m_purchases[trap.InstanceId()] = {GetCurrentManualPlacedTrapCount(kind), price};
  if (isCounted) return;
  if (!trap.IsPreset) ++m_trapRealManualPlacedCount[kind];
  if (trap.Info->PlaceCD != 0) m_trapCDTimer[kind] = trap.Info->PlaceCD;
  UpdateAchievement(kind, 1);
}

// No count changes: the new one only takes over the old one's step of the price.
void TrapManager::MarkTrapUpgrade(TrapBase& oldTrap, TrapBase& newTrap, int price) {
  // This has to run before MarkTrapDestroy for the old trap, which erases the record. Moving the
  // node keeps countBefore and adds the coins: 100 paid and 60 for the upgrade make 160.
  auto purchase = m_purchases.extract(oldTrap.InstanceId());
  if (!purchase) return;
  purchase.mapped().coins += price;
  purchase.key() = newTrap.InstanceId();
  m_purchases.insert(std::move(purchase));
}

void TrapManager::MarkTrapDestroy(TrapBase& trap) {
  std::erase(m_trapList, &trap);
  m_purchases.erase(trap.InstanceId());
  // The list and the purchase are cleared in any case, but the counts only for a placed trap that
  // really goes. One that is being upgraded leaves its place in them to its successor.
  if (!m_isInit || !trap.IsPlaced || trap.IsToUpgrade) return;
  const int kind = trap.BaseID();
  IncreaseTrapNum(kind);
  if (int& count = m_trapRealManualPlacedCount[kind]; count > 0) --count;
  UpdateAchievement(kind, -1);
}

void TrapManager::ReduceTrapNum(int baseID) {
  // GetTrapRemainder stores the limit on first use, so the entry exists here. An unlimited kind
  // answers -1 and isn't counted.
  if (GetTrapRemainder(baseID) > 0) --m_trapRemainBackupNum[baseID];
}

void TrapManager::IncreaseTrapNum(int baseID) {
  const auto left = m_trapRemainBackupNum.find(baseID);
  if (left != m_trapRemainBackupNum.end() && left->second < GetTrapLimitation(baseID)) ++left->second;
}

void TrapManager::UpdateAchievement(int baseID, int delta) {
  const int count = m_achievementCounts[baseID] += delta;
  // The count falls when traps go, so it takes six springboards standing together, not six placed
  // over time. A removal never unlocks anything.
  if (delta < 0) return;
  if (baseID == kSpringBoardKind && count > 5)
    AchievementManager::Instance().UnlockAchivement(AchievementType::SPRING_IN_SKY);
  if (baseID == kFistKind && count > 4)
    AchievementManager::Instance().UnlockAchivement(AchievementType::FIST_PARTY);
}

int TrapManager::GetCurrentManualPlacedTrapCount(int id) const {
  const auto count = m_trapRealManualPlacedCount.find(GetBaseID(id));
  return count == m_trapRealManualPlacedCount.end() ? 0 : count->second;
}

// Limits

int TrapManager::GetTrapLimitation(int trapID) const {
  // A limit set by a power goes before the table. Otherwise the row of this stage counts, then the
  // one under stage -1, and without either there is no limit.
  const float byPower = GetAdditionalTrapValue(TrapAdditionalRelative::TrapLimit, GetBaseID(trapID), -1);
  if (static_cast<int>(byPower) != -1) return static_cast<int>(byPower);
  const auto limits = CfgManager::GetTable<TrapLimitationInfoTable>();
  const TrapLimitationInfo* row = limits.GetRecord(RunningLevel::Get().StageID, trapID);
  if (!row) row = limits.GetRecord(-1, trapID);
  return row ? row->Limitation : -1;
}

int TrapManager::GetTrapRemainder(int trapID) {
  if (const auto left = m_trapRemainBackupNum.find(trapID); left != m_trapRemainBackupNum.end())
    return left->second;
  const int limit = GetTrapLimitation(trapID);
  // Only a real limit is stored, to be counted down from then on. Without one, each call looks it
  // up again.
  if (limit != -1) m_trapRemainBackupNum[trapID] = limit;
  return limit;
}

float TrapManager::GetPlaceCDRemainderTime(int id) const {
  const auto timer = m_trapCDTimer.find(GetBaseID(id));
  return timer == m_trapCDTimer.end() ? 0 : timer->second;
}

// Prices

float TrapManager::TrapSell() { return GlobalSetting::Get().TrapSell; }

float TrapManager::GetPriceFactor(int trapID) {
  using enum TrapAdditionalRelative;
  if (!m_isInit) return 1;
  const int kind = GetBaseID(trapID);
  float factor = GetAdditionalTrapValue(TrapCoinFactor_Once, kind, 1);
  if (CheckAdditionalTrap(RushHour, kind)) {
    // Without a threshold of its own, the power works as soon as any health is missing.
    const int threshold =
        GetAdditionalCommonValue_int("RushHourThreshold", GlobalInfos::Get(LevelLogicAttribute::MaxHealth));
    if (GlobalInfos::Get(LevelLogicAttribute::CurrentHealth) < threshold)
      factor *= GetAdditionalTrapValue(RushHour, kind, 1);
  }
  // By the whole id: it doesn't hold for higher levels.
  factor *= GetAdditionalTrapValue(TrapCoinFactor, trapID, 1);
  return factor * GlobalPriceBuff.Value();
}

void TrapManager::RemovePriceFactorOnce(int trapID) {
  m_additionalPowerCollector.RemoveWorkingTrap(TrapAdditionalRelative::TrapCoinFactor_Once, trapID);
}

int TrapManager::GetTrapPrice(int id) {
  if (!TrapInfoConfigManager::Instance().GetConfig(id, true)) return -1;
  // The raised price is rounded down first, then the price with the factor is rounded up: 112 *
  // 0.6 = 67.2 costs 68.
  const int price = RaisedPrice(id, GetCurrentManualPlacedTrapCount(id));
  return PriceRoundedUp(GetPriceFactor(id), static_cast<float>(price));
}

TrapPurchase TrapManager::PurchaseOf(const TrapBase& trap) const {
  const auto purchase = m_purchases.find(trap.InstanceId());
  return purchase == m_purchases.end() ? TrapPurchase() : purchase->second;
}

void TrapManager::RecallPurchase(const TrapBase& trap, TrapPurchase purchase) {
  const auto own = m_purchases.find(trap.InstanceId());
  // Only an existing record is replaced, so a trap without one stays without a coin limit.
  if (own != m_purchases.end()) own->second = purchase;
}

int TrapManager::UpgradePrice(int id, int nextID, int countBefore) {
  // Both levels are raised by the same count. At rate 1.5 and count 1, prices 100 and 160 become
  // 150 and 240, a difference of 90. A factor of 0.5 makes that 45, but one of 1.2 leaves it at
  // 90: only reductions reach upgrades.
  const int difference = std::max(RaisedPrice(nextID, countBefore) - RaisedPrice(id, countBefore), 0);
  const float factor = GetPriceFactor(id);
  return factor > 0 && factor < 1 ? PriceRoundedUp(factor, static_cast<float>(difference)) : difference;
}

int TrapManager::GetTrapUpgradePrice(const TrapBase& trap) {
  const int nextID = trap.Info->BaseInfo.NextLevelID;
  return nextID > 0 ? UpgradePrice(trap.ID(), nextID, PurchaseOf(trap).countBefore) : 0;
}

bool TrapManager::IsPriceRaised(int id) const {
  return RaisedPrice(id, GetCurrentManualPlacedTrapCount(id)) > RaisedPrice(id, 0);
}

bool TrapManager::IsUpgradePriceRaised(const TrapBase& trap) {
  const int nextID = trap.Info->BaseInfo.NextLevelID;
  // Both sides carry the same factor, so only the count can make the difference.
  return nextID > 0 && GetTrapUpgradePrice(trap) > UpgradePrice(trap.ID(), nextID, 0);
}

// Of the next one, up to that level: when a level goes on, traps are placed as they had grown.
int TrapManager::PriceOfUpgrades(int id) {
  const int count = GetCurrentManualPlacedTrapCount(id);
  int price = 0;
  // For id 203 this adds the steps 3 to 103 and 103 to 203. An id of the lowest level adds
  // nothing.
  for (int level = GetBaseID(id); level < id; level += kLevelStep)
    price += UpgradePrice(level, level + kLevelStep, count);
  return price;
}

int TrapManager::GetTrapSellPrice(const TrapBase& trap) {
  const auto [countBefore, coins] = PurchaseOf(trap);
  const auto price = static_cast<float>(RaisedPrice(trap.ID(), countBefore));
  // With a share of 0.5, a factor of 1, a raised price of 240 and 100 coins spent, the first side
  // gives 120 and the second 50, so 50 is paid.
  return std::min(PriceRoundedUp(GetPriceFactor(trap.ID()), TrapSell() * price),
                  PriceRoundedUp(TrapSell(), static_cast<float>(coins)));
}

int TrapManager::GetFinalPrice(const TrapBase& trap) {
  const int price = PriceRoundedUp(GetPriceFactor(trap.ID()), static_cast<float>(trap.Info->Price));
  return std::min(price, PurchaseOf(trap).coins);
}

// The end

int TrapManager::BulkPrice(const TrapBase& trap) {
  return static_cast<int>(std::floor(TrapSell() * static_cast<float>(trap.GetFinalPrice())));
}

void TrapManager::SellAllTrap() {
  // MarkTrapDestroy erases from m_trapList, which would break a loop over the list itself. A trap
  // may also be gone by its turn, hence the check.
  for (const auto& trap : std::vector(m_trapList))
    if (trap) trap->Sell(BulkPrice(*trap));
  m_trapList.clear();
}

void TrapManager::SellAllTrapOnSettle() { StartRoutine(RecycleTraps()); }

Routine TrapManager::RecycleTraps() {
  using enum LevelLogicEvent::OnSettleRecycleTrapReward::Operation;
  std::vector<Ref<TrapBase>> traps = m_trapList;
  // A wall that goes pays for the traps that are still on it, and these are in the total already.
  std::ranges::stable_partition(traps,
                                [](const auto& trap) { return !trap->template As<TemporaryTrapWall>(); });
  int total = 0;
  // The whole sum is announced before the first sale, while all traps still stand.
  for (const auto& trap : traps) total += BulkPrice(*trap);
  TellRecycling({.operation = Begin, .coinReward = total, .trapCount = static_cast<int>(traps.size())});

  int sold = 0;
  for (const auto& trap : traps) {
    if (!trap || trap->IsDestroy()) continue;
    TellRecycling({.operation = OneSold, .coinsPos = trap->SellOnSettle().XY()});
    // The first ten sales are each followed by a pause. Traps that are already gone use up none of
    // them.
    if (sold++ < kSoldOneByOne) co_await RealSeconds(kSecondsForEachSale);
  }
  co_await RealSeconds(0.2);
  TellRecycling({.operation = AllSold});
  m_trapList.clear();
}

float TrapManager::GetSettleTime() const {
  // Ask before the sale starts, as it goes by the current list. Three traps give 0.9 + 2.1 = 3
  // seconds, and 25 give 3 + 2.1 = 5.1.
  const int waits = std::min(static_cast<int>(m_trapList.size()), kSoldOneByOne);
  return static_cast<float>(waits) * kSecondsForEachSale + 2.1f;
}

}  // namespace game
