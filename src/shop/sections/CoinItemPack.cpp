/*
 * Shows a pack of coins and sells it through the store; the coins are granted in the callback
 * handed to Store::Buy.
 */
#include "shop/sections/CoinItemPack.h"

#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/Store.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(CoinItemPack)

void CoinItemPack::Init() {
  const Params& pack = UIParameters();
  m_icon->SetSprite(UISpriteResources::LoadSprite("CoinPack", Format("CoinPackV2_{0}", pack.ItemType)));
  m_num->SetText(ToText(pack.ItemCount));
  m_buy->Offer(pack.priceKey, false);
  SetSpecialItem();
}

void CoinItemPack::SetSpecialItem() {
  const int place = UIParameters().ItemType;
  // Place 2 is marked as popular and place 5 as best. Elsewhere the text is still set, but the
  // object that holds it is hidden.
  rec->SetActive(place == 2 || place == 5);
  ShopHelper::Say(recTxt, place == 2 ? "Diamond_Popular" : "Diamond_Best");
}

void CoinItemPack::OnBuyBtnClick() {
  const Purchase purchase{.goods = {{ShopManager::Instance().CoinID, UIParameters().ItemCount}}};
  Store::Buy(UIParameters().priceKey, [purchase] { purchase.Do(); });
}

}  // namespace game
