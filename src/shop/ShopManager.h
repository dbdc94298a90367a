// What the shop sells, as the game server tells it after each login, and purchases for coins.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/TSingleton.h"
#include "engine/base/Math.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Task.h"
#include "online/messages/ShopMessages.h"
#include "savedata/PropTypes.h"
#include "savedata/ShopRecords.h"

namespace game {

// An item for coins, or a pack for money. One that isn't known reads as all zero.
struct ItemConig {
  int OriginPrice = 0;  // of a pack, in cents
  int Price = 0;        // of one unit, in coins
  int IncreasePrice = 0;
  int BuyLimit = 0;          // purchases in a period; -1: as many as the player likes
  std::vector<Int2> Raward;  // what one unit grants: ids with counts
  bool IsGameCoin = false;
  game::RefreshType RefreshType = game::RefreshType::None;
  int FreeGiving = 0;      // coins that come with a pack
  std::string ShopItemID;  // what views know it by
  int RewardNum = 0;
};

struct PromItems {
  int id = 0;
  int count = 0;
  FIELDS(PromItems, id, count)
};
struct PromotionData {
  std::string name, version;
  int64_t startTime = 0, endTime = 0;
  std::vector<PromItems> items;
  FIELDS(PromotionData, name, version, startTime, endTime, items)
};

// Values of the economy that the server may change from day to day.
struct CachedGlobalData {
  int turnTablePrice = 0, turnTableTenDrawPrice = 0;
  int gamingAdLimit = 0, gamingAdCold = 0;
  // The weights of the props that are given for an ad.
  int guozaiFactor = 0, diciFactor = 0, zhadanFactor = 0, jinbiFactor = 0, ganbingFactor = 0,
      dangongFactor = 0;
  PromotionData shopPromotionData, trapPromotionData;
  int shopPromDayGap = 0, trapPromDayGap = 0;
  int treasurePassPrice = 0, treasurePassTryLimit = 0;  // of the card pass
  int gameAdCoins = 0;                                  // for an ad within a level
  int challengeCandyScoreFactor = 0;
};

// A sale pack for coins; Money_pick is one for money.
struct Diamond_pick {
  std::string des;
  float discount = 0;
  int id = 0;
  std::vector<int> items, itemsCount;
  int total_price = 0;
};

// What may be among the day's picks.
struct Daily_pick {
  std::string des;
  int id = 0;
  int item = 0;
  int max = 0, min = 0;
  int unit_price = 0;
};

// A prop with its weight.
struct ADRandomStruct {
  int id = 0;
  int factor = 0;
};

class ShopManager : public TSingleton<ShopManager> {
 public:
  static constexpr float kRetrySeconds = 3;

  int CoinID = 0;
  std::optional<CachedGlobalData> GlobalData;  // none until the server has told it

  void Init();
  // Forgets what is on offer and asks the server anew.
  void FillItemInfo();
  const CachedGlobalData* GetGlobalData() const { return GlobalData ? &*GlobalData : nullptr; }

  // Items and packs

  int GetItemConfigNum() const { return static_cast<int>(m_itemsConfig.size()); }
  // In coins; -1 when it isn't sold.
  int GetItemPrice(int id, int count) const;
  bool CheckBuyValidity(int id, int count) const;
  // Takes the coins and grants the goods, or does neither. It shows nothing.
  bool BuyItem(int id, int count);
  // By their ShopItemID.
  ItemConig GetItemConfig(int id) const;
  ItemConig GetItemConfig(const std::string& key) const;
  // 1: the pack of the day, 2: of the week, 3: of the month.
  ItemConig GetPackageItemListByType(int type) const;
  std::vector<ItemConig> GetPackageItemListByCommon() const;
  int DayPacketID() const { return m_dayPacketID; }
  int WeekPacketID() const { return m_weekPacketID; }
  int MonthPacketID() const { return m_monthPacketID; }
  const std::vector<int>& CommonPackId() const { return m_commonPackId; }

  // Sale packs and daily picks

  const std::vector<Money_pick>& GetMoneyPicksConfig() const { return m_moneyPick; }
  const std::vector<Diamond_pick>& GetDiamondPicksConfig() const { return m_diamondPick; }
  const std::vector<Daily_pick>& GetAllDailyPick() const { return m_dailyPick; }
  // ids: counts by the id of their pick. None when one of them isn't known.
  std::optional<std::vector<DailyPickConfig>> GetSelectDailyPick(const OrderedMap<int, int>& ids) const;
  bool dailyPickContainBreakTool(int key) const;

  // Props for an ad

  int GetTotalADFactor() const;
  // A prop by weight, which makes it rarer from now on; 0 when none is left.
  int RollProp();
  // Two different ones, of which the second may be 0. Empty without global data.
  std::vector<int> GetAllProp();

 private:
  friend class TSingleton<ShopManager>;
  ShopManager() = default;

  void OnLogin() { FillItemInfo(); }
  void OnLogout() { ++m_fill; }
  Task<> LoadGlobalData();
  // Asks until an answer comes or the fill is out of date.
  template <class TRequest, class TResponse>
  Task<> Load(void (ShopManager::*take)(const TResponse&));
  void TakeGlobalData(const GlobalDataResponse& response);
  void LoadItemConfig(const ShopItemConfigGetResponse& response);
  void LoadPackageConfig(const ShopPackageConfigGetResponse& response);
  void LoadSalePackAndDailyPickConfig(const ShopSalePackConfigDataResponse& response);
  int FilePack(int type, int id, ItemConig& pack);
  void OnLoadConfig();
  void LoadFactor();
  ADRandomStruct DelelteOne(size_t index) const;
  ItemConig ConfigUnder(int key) const;

  int m_fill = 0;  // counts them: answers to an older one are dropped
  int m_dayPacketID = 0, m_weekPacketID = 0, m_monthPacketID = 0;
  std::vector<int> m_commonPackId;
  OrderedMap<int, ItemConig> m_itemsConfig;
  std::vector<Money_pick> m_moneyPick;
  std::vector<Diamond_pick> m_diamondPick;
  std::vector<Daily_pick> m_dailyPick;
  OrderedMap<int, Daily_pick> m_dailyPickDic;
  bool m_isLoadItemConfig = false, m_isLoadPackageConfig = false, m_isLoadSalePackConfig = false;
  std::vector<ADRandomStruct> adFactorList;
};

}  // namespace game
