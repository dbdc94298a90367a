#include "shop/sections/CoinItemPack.h"

#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/Store.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(CoinItemPack)

void CoinItemPack::InitOnce() { m_buy->OnPress({this, &CoinItemPack::OnBuyBtnClick}); }

void CoinItemPack::Init() {
  const Params& pack = UIParameters();
  m_icon->SetSprite(UISpriteResources::LoadSprite("CoinPack", Format("CoinPackV2_{0}", pack.ItemType)));
  m_num->SetText(ToText(pack.ItemCount));
  m_buy->Offer(pack.priceKey, false);
  SetSpecialItem();
}

void CoinItemPack::SetSpecialItem() {
  const int place = UIParameters().ItemType;
  rec->SetActive(place == 2 || place == 5);
  ShopHelper::Say(recTxt, place == 2 ? "Diamond_Popular" : "Diamond_Best");
}

void CoinItemPack::OnBuyBtnClick() {
  Store::Buy(UIParameters().priceKey, [coins = UIParameters().ItemCount] {
    UIUtilities::GetItemAndShow({{ShopManager::Instance().CoinID, coins}}, PropComeFromType::Shop);
    UIUtilities::SaveAsyncAndTip();
  });
}

}  // namespace game
