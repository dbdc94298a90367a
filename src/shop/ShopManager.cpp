// What the shop answers and sells. ShopManagerLoading.cpp fills it.
#include "shop/ShopManager.h"

#include "config/ROIGlobalConfig.h"
#include "core/Chance.h"
#include "core/EventManager_.h"
#include "core/events/AccountEvent.h"
#include "core/events/ArchiveEvent.h"
#include "core/events/ShopEvent.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"

namespace game {

// The shop is filled when the player's archive is loaded, not here. Logging out raises m_fill,
// which puts answers still under way out of date.
void ShopManager::Init() {
  CoinID = ROIGlobalConfig::Get().CoinItemID;
  EventManager_::Instance().AddEventListener<ArchiveEvent::Load>({this, &ShopManager::OnLogin});
  EventManager_::Instance().AddEventListener<AccountEvent::Logout>({this, &ShopManager::OnLogout});
}

// Items and packs

int ShopManager::GetItemPrice(int id, int count) const {
  const ItemConig* item = m_itemsConfig.Find(id);
  // Times never returns less than 0, so -1 can only mean that the item isn't known. Three units at
  // 40 coins cost 120.
  return item ? ShopHelper::Times(item->Price, count) : -1;
}

bool ShopManager::CheckBuyValidity(int id, int count) const {
  const ItemConig* item = m_itemsConfig.Find(id);
  if (count < 1 || !item) return false;
  if (item->BuyLimit != -1) {
    const int64_t bought = GameDataTool::GetROIItemBuyTimes(id, ShopHelper::Now(), item->RefreshType);
    // With a limit of 5 and 3 bought in this period, 2 more pass and 3 are refused. The sum is
    // made in 64 bits, so a huge count can't overflow and slip through.
    if (item->BuyLimit < bought + count) return false;
  }
  return !item->IsGameCoin || GameDataTool::GetCoin() >= GetItemPrice(id, count);
}

bool ShopManager::BuyItem(int id, int count) {
  // Works on a copy of the config, which stays valid for the settle step below whatever happens to
  // the map meanwhile.
  const ItemConig item = ConfigUnder(id);
  Purchase purchase{.coins = GetItemPrice(id, count), .purpose = PropCostForType::BuyProp};
  for (const auto& [reward, number] : item.Raward)
    purchase.goods.push_back({reward, ShopHelper::Times(number, count)});
  // Capturing by reference is fine because Make runs this before BuyItem returns.
  purchase.settle = [&] { GameDataTool::SetBuyTimes(id, count, ShopHelper::Now(), item.RefreshType); };
  // CheckBuyValidity has to come first: it stops unknown ids, whose price is -1, and knows the
  // limit, which Purchase doesn't. Make may still refuse, as when the goods are only traps the
  // player has. The action it returns would show the goods, and is dropped here.
  const bool canBuy = CheckBuyValidity(id, count) && purchase.Make();
  EventManager_::Instance().DispatchEvent(
      ShopEvent::OnTryBuyItem{.ID = id, .Count = count, .IsCoinEnough = canBuy, .IsSuccess = canBuy});
  return canBuy;
}

// The number is compared as text with ShopItemID. It isn't a key of m_itemsConfig; for those there
// is ConfigUnder.
ItemConig ShopManager::GetItemConfig(int id) const { return GetItemConfig(ToText(id)); }

ItemConig ShopManager::GetItemConfig(const std::string& key) const {
  for (const auto& [id, item] : m_itemsConfig)
    if (item.ShopItemID == key) return item;
  return {};
}

ItemConig ShopManager::ConfigUnder(int key) const {
  const ItemConig* item = m_itemsConfig.Find(key);
  return item ? *item : ItemConig();
}

ItemConig ShopManager::GetPackageItemListByType(int type) const {
  const int key = type == 1 ? m_dayPacketID : type == 2 ? m_weekPacketID : type == 3 ? m_monthPacketID : 0;
  // A pack id of 0 stands for no such pack, and a type other than 1 to 3 ends here too. Both give
  // a blank config.
  return key == 0 ? ItemConig() : ConfigUnder(key);
}

std::vector<ItemConig> ShopManager::GetPackageItemListByCommon() const {
  std::vector<ItemConig> packs;
  // A key without a config still adds a blank entry, so the result keeps the length and order of
  // CommonPackId.
  for (const int key : m_commonPackId) packs.push_back(ConfigUnder(key));
  return packs;
}

// Daily picks

std::optional<std::vector<DailyPickConfig>> ShopManager::GetSelectDailyPick(
    const OrderedMap<int, int>& ids) const {
  std::vector<DailyPickConfig> picks;
  for (const auto& [id, count] : ids) {
    const Daily_pick* pick = m_dailyPickDic.Find(id);
    // One unknown id voids the whole choice, so no caller works with part of it. An empty choice
    // gives an empty list, not nullopt.
    if (!pick) return std::nullopt;
    picks.push_back({.id = id, .item = pick->item, .count = count, .unit_price = pick->unit_price});
  }
  return picks;
}

bool ShopManager::dailyPickContainBreakTool(int key) const {
  const Daily_pick* pick = m_dailyPickDic.Find(key);
  return pick && pick->item == StrengthHelper::RandomBreakToolID();
}

// Props for an ad

void ShopManager::LoadFactor() {
  // GlobalData must have been set before this is called. The props are added to adFactorList,
  // which isn't emptied here.
  const CachedGlobalData& data = *GlobalData;
  const ADRandomStruct props[] = {{2003, data.guozaiFactor},  {2002, data.diciFactor},
                                  {2004, data.zhadanFactor},  {2001, data.jinbiFactor},
                                  {2005, data.ganbingFactor}, {2006, data.dangongFactor}};
  for (const auto& [id, factor] : props) adFactorList.push_back({id, ShopHelper::SoundWeight(factor)});
}

int ShopManager::GetTotalADFactor() const {
  int total = 0;
  for (const ADRandomStruct& prop : adFactorList) total += prop.factor;
  return total;
}

ADRandomStruct ShopManager::DelelteOne(size_t index) const {
  // Only works out the lowered entry; RollProp stores it. The weight stops at 0, so it can't turn
  // negative.
  return {adFactorList[index].id, std::max(0, adFactorList[index].factor - 1)};
}

int ShopManager::RollProp() {
  const auto drawn = DrawByWeight(adFactorList, &ADRandomStruct::factor);
  if (drawn == adFactorList.end()) return 0;
  *drawn = DelelteOne(static_cast<size_t>(drawn - adFactorList.begin()));
  return drawn->id;
}

std::vector<int> ShopManager::GetAllProp() {
  if (!GlobalData) return {};
  const int first = RollProp();
  // If only 2003 is left, with a weight of 3, the first roll leaves 2 and the next two draw it
  // again and use them up. The roll after that gives 0, which ends the loop, and the result is
  // 2003 and 0.
  int second = RollProp();
  while (second != 0 && second == first) second = RollProp();  // each roll uses up some weight
  return {first, second};
}

}  // namespace game
