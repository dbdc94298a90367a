/*
 * Places one section on the wheel and draws its reward.
 */
#include "shop/wheel/TableItem.h"

#include "core/GameTypes.h"
#include "shop/ShopHelper.h"
#include "shop/wheel/TurnTableManager.h"

namespace game {

REGISTER_CLASS(TableItem)

void TableItem::Init() {
  GetTransform().SetLocalEulerAngles({0, 0, UIParameters().angleZ});
  const std::vector<TurnTableStruct> rewards =
      TurnTableManager::Instance().GetItemData(UIParameters().index).item_Reward;
  const bool isSingle = rewards.size() == 1;
  // GetItemData gives no rewards for a slot beyond the table, so with six sections slots 6 and 7
  // stay without an icon.
  m_item->Owner().SetActive(!rewards.empty());
  m_item->SetSprite((isSingle ? ItemLook::Of(rewards[0].x) : ItemLook{"Email", "mail_gift_close"}).Icon());
  // A single thing shows its count from 2 upwards.
  m_num->Owner().SetActive(isSingle && rewards[0].y > 1);
  if (isSingle) m_num->SetText(ToText(rewards[0].y));
}

}  // namespace game
