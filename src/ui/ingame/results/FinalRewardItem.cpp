/*
 * Fills one reward from its parameters and the item table; an unknown id leaves no picture and
 * hides the name, but still shows the count.
 */
#include "ui/ingame/results/FinalRewardItem.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(FinalRewardItem)

void FinalRewardItem::Init() {
  const Params& reward = UIParameters();
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(reward.item_id);
  icon->SetSprite(item ? UISpriteResources::ItemIcon(item->ID) : nullptr);
  if (item) SetTextAndFont(itemName, item->NameKey);
  itemName->Owner().SetActive(item && !reward.isHideName);
  num = reward.item_count;
  txt->SetText(ToText(num));
}

void FinalRewardItem::ChangeCount(int count, float scrollTime) {
  // The new count is stored at once: after 5 to 8, a call with 10 rolls from 8, even in mid-roll.
  DoNumberRoll(txt, std::exchange(num, count), count, scrollTime, TweenMode::Smooth).SetIsUnscaleTime(true);
}

}  // namespace game
