/*
 * Shows a prop with its icon, name and price, and leads to the popup that sells it. A click
 * charges nothing here: it checks that one can be bought and passes the id on to BuyPropView. The
 * record comes as a pointer that may be null, so the methods that read it check it first.
 */
#include "shop/spare/PropItemPack.h"

#include "config/ItemTables.h"
#include "core/EventManager_.h"
#include "core/events/ui/Shop.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/props/BuyPropView.h"

namespace game {

REGISTER_CLASS(PropItemPack)

void PropItemPack::InitOnce() {
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &PropItemPack::OnPressDown});
}

void PropItemPack::Init() {
  const ROIItemConfig* prop = UIParameters().cfg;
  // Without a record the icon, name and price are left untouched.
  if (!prop) return;
  m_icon->SetSprite(ItemLook::Of(prop->ID).Icon());
  ShopHelper::Say(m_name, prop->NameKey);
  m_buy->SetCoins(ShopManager::Instance().GetItemPrice(prop->ID, 1));
}

void PropItemPack::OnPressDown() {
  if (const ROIItemConfig* prop = UIParameters().cfg)
    LongPressTipHelper::Open(*m_tipArea, I18NVM::TextOf(prop->DescriptionKey, prop->Param),
                             I18NVM::TextOf(prop->NameKey));
}

void PropItemPack::OnBuyBtnClick() {
  const ROIItemConfig* prop = UIParameters().cfg;
  // The count of 1 matches the one the price was asked for. The null test must stay first, as the
  // second test reads the id.
  if (!prop || !ShopManager::Instance().CheckBuyValidity(prop->ID, 1))
    return UIUtilities::ShowTip("Pop_CoinNotEnough_title");
  UIManager::OpenView<BuyPropView>({.FromUIName = ViewName(),
                                    .ID = prop->ID,
                                    .TitleKey = "Prop_BuyProp",
                                    .isCoinHideAddBtn = true,
                                    .isKeep = true,
                                    .isInShop = true});
  // This is sent right after the popup is opened, not from a callback of the purchase.
  EventManager_::Instance().DispatchEvent(UIEvent::OnBuyPropInShop{prop->ID});
}

}  // namespace game
