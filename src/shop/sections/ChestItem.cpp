/*
 * Shows one of two chests with its picture, name and coin price, and hands a click over to
 * BuyCheckView. Look serves both the card and that popup, so the two show the same chest.
 */
#include "shop/sections/ChestItem.h"

#include "shop/Purchase.h"
#include "shop/dialogs/BuyCheckView.h"
#include "ui/UIManager.h"
#include "ui/ingame/chests/ChestDetail.h"

namespace game {

REGISTER_CLASS(ChestItem)

void ChestItem::Init() {
  m_picture->SetSprite(Look().Icon());
  ShopHelper::Say(m_title, Look().nameKey);
  m_buy->SetCoins(UIParameters().price);
}

ItemLook ChestItem::Look() const {
  if (UIParameters().isRare) return {"Prop", "box_pic_shenqi1", "shop_rarechest"};
  return {"Prop", "box_pic_shishi1", "shop_nomalchest"};
}

void ChestItem::OnBuyBtnClick() {
  const int chest = UIParameters().isRare ? ShopHelper::kRareChest : ShopHelper::kNormalChest;
  const Purchase purchase{
      .coins = UIParameters().price, .purpose = PropCostForType::Chest, .goods = {{chest, 1}}};
  // The callback holds its own copy of the purchase and doesn't use this view.
  BuyCheckView::Ask(chest, Look(), 0, purchase.coins, [purchase] { purchase.Do(); });
}

void ChestItem::ShowChestDetail() { UIManager::OpenView<ChestDetail>({UIParameters().isRare}); }

}  // namespace game
