// How the shop learns from the server what it sells.
#include "config/ROIGlobalConfig.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/StrengthHelper.h"

namespace game {

namespace {

using GlobalText = std::optional<std::string>;

// An absent text counts as 0. One that ParseInt rejects throws, which ends TakeGlobalData at that
// value.
int ReadGlobalNumber(const GlobalText& text) {
  int number = 0;
  if (text && !ParseInt(*text, number))
    throw std::runtime_error(Format("[Shop] the global value '{0}' is no number", *text));
  return number;
}

// An absent or empty text leaves the promotion at its defaults; only a text with content goes
// through FromJson.
PromotionData ReadPromotion(const GlobalText& text) {
  PromotionData promotion;
  if (text && !text->empty()) FromJson(*text, promotion);
  return promotion;
}

// The server has three places for items; those that it doesn't use have the count 0.
template <class TPick, class TEntry>
TPick ReadSalePack(const TEntry& entry) {
  TPick pick{.des = entry.des, .discount = entry.discount, .id = entry.id};
  // Both lists grow together, so that an item and its count share an index. Counts of 5, 0 and 2
  // give two entries, for the first and the third item.
  for (const auto& [item, count] : {Int2{entry.item1, entry.item1_num}, Int2{entry.item2, entry.item2_num},
                                    Int2{entry.item3, entry.item3_num}}) {
    if (count <= 0) continue;
    pick.items.push_back(item);
    pick.itemsCount.push_back(ShopHelper::SoundCount(item, count));
  }
  return pick;
}

}  // namespace

// Empties the catalogue and asks for it again. The answers aren't waited for, so they may come in
// any order after this has returned.
void ShopManager::FillItemInfo() {
  // A load still running from an earlier fill sees that this number differs from its own and
  // stops, while those started below take the new one as theirs.
  ++m_fill;
  m_commonPackId.clear();
  m_itemsConfig.clear();
  m_moneyPick.clear();
  m_diamondPick.clear();
  m_dailyPick.clear();
  m_dailyPickDic.clear();
  LoadGlobalData();
  Load<ShopItemConfigGetRequest>(&ShopManager::LoadItemConfig);
  Load<ShopPackageConfigGetRequest>(&ShopManager::LoadPackageConfig);
  Load<ShopSalePackConfigDataRequest>(&ShopManager::LoadSalePackAndDailyPickConfig);
}

// Repeats one request until it succeeds, then hands the answer to the given method, whose
// parameter also settles TResponse. The attempts have no limit: a newer fill is what stops a load
// that keeps failing.
template <class TRequest, class TResponse>
Task<> ShopManager::Load(void (ShopManager::*take)(const TResponse&)) {
  for (const int fill = m_fill; fill == m_fill;) {
    auto call = ServerManager::Instance().SendJsonAsync<TResponse>(TRequest()).OrNone();
    const ServerAnswer<TResponse> answer = co_await call;
    // A newer fill has emptied the lists while this answer was under way. Taking it as well would
    // append the sale packs twice and make LoadItemConfig stop at ids it already has.
    if (fill != m_fill) co_return;
    if (answer.success && answer.respond.code == ServerError::SUCCESS) {
      (this->*take)(answer.respond);
      co_return;
    }
    // After the pause the loop condition compares the fills again, so an outdated load sends no
    // further request.
    co_await RealSeconds(kRetrySeconds);
  }
}

Task<> ShopManager::LoadGlobalData() { return Load<GlobalDataRequest>(&ShopManager::TakeGlobalData); }

// A text that can't be read ends this; the values before it stay.
void ShopManager::TakeGlobalData(const GlobalDataResponse& response) {
  const GlobalValues& texts = response.data;
  // A fresh record takes the place of the old one before the first text is read, and data refers
  // to it directly. If a text throws, the fields after it hold their defaults, not the values of
  // the previous answer.
  CachedGlobalData& data = GlobalData.emplace(CachedGlobalData());
  data.turnTablePrice = ReadGlobalNumber(texts.GID10000);
  data.turnTableTenDrawPrice = ReadGlobalNumber(texts.GID10010);
  data.gamingAdLimit = ReadGlobalNumber(texts.GID2);
  data.gamingAdCold = ReadGlobalNumber(texts.GID3);
  data.guozaiFactor = ReadGlobalNumber(texts.GID4);
  data.diciFactor = ReadGlobalNumber(texts.GID5);
  data.zhadanFactor = ReadGlobalNumber(texts.GID6);
  data.jinbiFactor = ReadGlobalNumber(texts.GID7);
  data.ganbingFactor = ReadGlobalNumber(texts.GID8);
  data.dangongFactor = ReadGlobalNumber(texts.GID9);
  data.gameAdCoins = ReadGlobalNumber(texts.GID71);
  data.challengeCandyScoreFactor = ReadGlobalNumber(texts.GID151);
  data.treasurePassPrice = ReadGlobalNumber(texts.GID10001);
  data.treasurePassTryLimit = ReadGlobalNumber(texts.GID10002);
  data.shopPromotionData = ReadPromotion(texts.GID1011);
  data.trapPromotionData = ReadPromotion(texts.GID1012);
  data.shopPromDayGap = ReadGlobalNumber(texts.GID1001);
  data.trapPromDayGap = ReadGlobalNumber(texts.GID1002);
  // The item count belongs to the saved data, so it is left alone while there is none.
  if (GameDataTool::HasData())
    GameDataTool::ModifyROIItemCount(ROIGlobalConfig::Get().GamingAdID, data.gamingAdLimit,
                                     PropComeFromType::Ad, PropCostForType::Null);
  LoadFactor();
}

void ShopManager::LoadItemConfig(const ShopItemConfigGetResponse& response) {
  for (const auto& item : response.data) {
    // Items and packs share m_itemsConfig, so an id may not occur in both, whichever answer comes
    // first. A double ends the method: the entries before it stay, but OnLoadConfig isn't called.
    if (m_itemsConfig.Contains(item.id)) return Log::Error("[Shop] the item {0} is sold twice", item.id);
    m_itemsConfig[item.id] = {.Price = item.price,
                              .IncreasePrice = item.price_add,
                              .BuyLimit = -1,
                              .Raward = {{item.id, ShopHelper::SoundCount(item.id, item.reward_num)}},
                              .IsGameCoin = true,
                              .RefreshType = RefreshType::Day,
                              .ShopItemID = ToText(StrengthHelper::ReplaceEnergyCrystal(item.id)),
                              .RewardNum = item.reward_num};
  }
  m_isLoadItemConfig = true;
  OnLoadConfig();
}

void ShopManager::LoadPackageConfig(const ShopPackageConfigGetResponse& response) {
  for (const auto& entry : response.data) {
    ItemConig pack{.OriginPrice = entry.price,
                   .BuyLimit = entry.daily_limit,
                   .FreeGiving = entry.reward_num,
                   .ShopItemID = entry.goods_id};
    for (const auto& item : entry.item_list) {
      const int id = StrengthHelper::ReplaceEnergyCrystal(item.id);
      pack.Raward.push_back({id, ShopHelper::SoundCount(id, item.count)});
    }
    // FilePack also writes the period into the pack, so it has to run before the pack is moved
    // into the map.
    const int key = FilePack(entry.type, entry.id, pack);
    if (m_itemsConfig.Contains(key)) return Log::Error("Item Pack Data Load Error...");
    m_itemsConfig[key] = std::move(pack);
    if (entry.type == 0) m_commonPackId.push_back(key);
  }
  m_isLoadPackageConfig = true;
  OnLoadConfig();
}

// Gives the pack its period, and tells the key under which it is kept and its purchases are counted.
int ShopManager::FilePack(int type, int id, ItemConig& pack) {
  // Two types share each period. Type 5, for example, gets the daily period and the key
  // DayPacketID2, which m_dayPacketID then remembers; if types 1 and 5 both come, the later one is
  // remembered.
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  pack.RefreshType = RefreshType::Day;
  switch (type) {
    case 0:
      return id;
    case 1:
    case 5:
      return m_dayPacketID = type == 1 ? economy.DayPacketID : economy.DayPacketID2;
    case 2:
    case 6:
      pack.RefreshType = RefreshType::Week;
      return m_weekPacketID = type == 2 ? economy.WeekPacketID : economy.WeekPacketID2;
    case 3:
    case 7:
      pack.RefreshType = RefreshType::Month;
      return m_monthPacketID = type == 3 ? economy.MonthPacketID : economy.MonthPacketID2;
    default:
      return -1;
  }
}

void ShopManager::LoadSalePackAndDailyPickConfig(const ShopSalePackConfigDataResponse& response) {
  // ReadSalePack fills what both kinds of pack have in common. The price differs, a key here and
  // an amount for diamonds, so it is written into the element that emplace_back has just stored.
  for (const auto& entry : response.data.money_list)
    m_moneyPick.emplace_back(ReadSalePack<Money_pick>(entry)).priceKey = entry.total_price_key;
  for (const auto& entry : response.data.diamond_list)
    m_diamondPick.emplace_back(ReadSalePack<Diamond_pick>(entry)).total_price = entry.total_price;
  for (const auto& entry : response.data.daily_pick_list) {
    m_dailyPick.push_back({.des = entry.des,
                           .id = entry.id,
                           .item = entry.item,
                           .max = ShopHelper::SoundCount(entry.item, entry.max),
                           .min = ShopHelper::SoundCount(entry.item, entry.min),
                           .unit_price = entry.unit_price});
    // The list keeps the order of the server; in the dictionary a later entry with the same id
    // replaces the earlier one.
    m_dailyPickDic[entry.id] = m_dailyPick.back();
  }
  m_isLoadSalePackConfig = true;
  OnLoadConfig();
}

void ShopManager::OnLoadConfig() {
  // Each of the three answers leads here, and only a call that finds all three flags set goes on,
  // so their order doesn't matter.
  if (!m_isLoadItemConfig || !m_isLoadPackageConfig || !m_isLoadSalePackConfig) return;
  // The exchanges below read and change what the player owns, which needs saved data.
  if (!GameDataTool::HasData()) return;
  StrengthHelper::PayForRemoveAd();
  StrengthHelper::ChangeEnergyToBreakTool();
  StrengthHelper::TranslateToNewEnhanceItem();
  StrengthHelper::OpenKeptChests();
}

}  // namespace game
