/*
 * Fills one reward of the day's ads from its ADConfigTable row: icon, count and a name for the
 * long-press tip. The press handler is bound once in InitOnce and reads nameKey, which Init sets
 * at each opening.
 */
#include "shop/ads/AdRewardItem.h"

#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "shop/ShopHelper.h"
#include "ui/UIUtilities.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(AdRewardItem)

void AdRewardItem::InitOnce() {
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &AdRewardItem::OnPressDown});
}

void AdRewardItem::Init() {
  const ADConfig* row = CfgManager::GetTable<ADConfigTable>().GetRecord(UIParameters().nowIndex);
  // Without a row, a default ADConfig is shown instead of reading through null.
  const ADConfig reward = row ? *row : ADConfig();
  const ItemLook look = ItemLook::Of(reward.ItemId);
  nameKey = look.nameKey;
  m_item->SetSprite(look.Icon());
  m_num->SetText(UIParameters().isFirst ? ToText(reward.ItemCount)
                                        : UIUtilities::GetFormatXNumberStr(reward.ItemCount));
}

void AdRewardItem::OnPressDown() {
  if (!nameKey.empty()) LongPressTipHelper::Open(*m_tipArea, I18NVM::TextOf(nameKey));
}

}  // namespace game
