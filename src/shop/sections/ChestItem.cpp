#include "shop/sections/ChestItem.h"

#include "core/UIViewName.h"
#include "savedata/ChestType.h"
#include "savedata/GameDataTool.h"
#include "shop/chests/ChestManager.h"
#include "shop/dialogs/BuyCheckView.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/chests/ChestDetail.h"

namespace game {

REGISTER_CLASS(ChestItem)

void ChestItem::InitOnce() {
  m_buy->OnPress({this, &ChestItem::OnBuyBtnClick});
  OnClick(m_detail, {this, &ChestItem::ShowChestDetail});
}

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
  const Params chest = UIParameters();
  BuyCheckView::Ask(chest.isRare ? ShopHelper::kRareChest : ShopHelper::kNormalChest, Look(), 0, chest.price,
                    [chest] {
                      GameDataTool::CostCoin(chest.price, PropCostForType::Chest);
                      ChestManager::Instance().OpenMultipleChest(
                          chest.isRare ? ChestType::ShopRare : ChestType::ShopNormal, 1);
                    });
}

void ChestItem::ShowChestDetail() {
  UIManager::OpenView(UIViewName::ChestDetail, ChestDetail::Params{UIParameters().isRare});
}

}  // namespace game
