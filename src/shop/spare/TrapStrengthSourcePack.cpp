/*
 * Shows one row of the package table and sells its goods for coins. Init looks the row up and
 * keeps it in m_pack, which stays null for an unknown index; a tap on the button checks the price
 * and the balance, then opens a confirmation view whose success callback makes the purchase.
 */
#include "shop/spare/TrapStrengthSourcePack.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "engine/interface/UIRect.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/dialogs/BuyCrystalView.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapStrengthSourcePack)

void TrapStrengthSourcePack::Init() {
  m_pack = CfgManager::GetTable<TrapEnhancePackageTable>().GetRecord(UIParameters().packIndex);
  if (!m_pack) return;
  // LoadSprite needs two parts; a shorter path gives null instead of an index past its end.
  const auto load = [](const std::vector<std::string>& path) {
    return path.size() < 2 ? nullptr : UISpriteResources::LoadSprite(path[0], path[1]);
  };
  m_buy->SetCoins(m_pack->Price);
  ShopHelper::Say(m_title, m_pack->NameKey);
  m_count->SetText(Format("x{0}", m_pack->Number));
  m_background->SetSprite(load(m_pack->BgName));
  m_icon->SetSprite(load(m_pack->ItemIcon));
  SetState();
}

void TrapStrengthSourcePack::SetState() {
  // A negative index becomes a huge size_t, so the one comparison below turns it away as well as
  // an index past the end. The icon then keeps the position and size it had.
  const auto index = static_cast<size_t>(UIParameters().packIndex);
  if (index >= mSourceParam.size()) return;
  m_icon->GetRect().SetAnchoredPosition(mSourceParam[index].IconPos);
  m_icon->GetRect().SetSize(mSourceParam[index].IconBox);
}

void TrapStrengthSourcePack::OnBuyBtnClick() {
  // A price below 1 means not for sale, so such a row can't be had for nothing.
  if (!m_pack || m_pack->Price < 1) return;
  if (GameDataTool::GetCoin() < m_pack->Price) return UIUtilities::ShowTip("Pop_CoinNotEnough_title");
  const ItemLook look = ItemLook::Of(m_pack->ItemID);
  UIManager::OpenView<BuyCrystalView>({.name = I18NVM::TextOf(look.nameKey),
                                       .TitleKey = "Prop_BuyProp",
                                       .atlas = look.atlas,
                                       .spriteName = look.sprite,
                                       .number = m_pack->Number,
                                       .price = static_cast<float>(m_pack->Price),
                                       .contentKey = "GetStrengthPackItem",
                                       .success = [pack = *m_pack] { Buy(pack); }});
}

// Works on a copy of the row made at the tap, so neither the section nor m_pack has to last until
// the player confirms.
void TrapStrengthSourcePack::Buy(const TrapEnhancePackage& pack) {
  const Purchase purchase{
      .coins = pack.Price, .purpose = PropCostForType::BuyCrystalPack, .goods = {{pack.ItemID, pack.Number}}};
  purchase.Do();
}

}  // namespace game
