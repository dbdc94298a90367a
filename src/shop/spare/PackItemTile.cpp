/*
 * Shows an item's icon and number, and explains the item in a tip when it is pressed.
 */
#include "shop/spare/PackItemTile.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "shop/ShopHelper.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(PackItemTile)

void PackItemTile::InitOnce() {
  // The handler reads the parameters at the time of the press, not here.
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &PackItemTile::OnPressDown});
}

void PackItemTile::Init() {
  m_icon->SetSprite(ItemLook::Of(UIParameters().ItemType).Icon());
  m_num->SetText(ToText(UIParameters().ItemCount));
}

void PackItemTile::OnPressDown() {
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(UIParameters().ItemType);
  if (!item) return;
  // With a Param of 5 and a count of 1, a day tile puts 5 into the description and another tile
  // puts 1.
  LongPressTipHelper::Open(
      *m_tipArea, I18NVM::TextOf(item->DescriptionKey, isDayTile ? item->Param : UIParameters().ItemCount),
      I18NVM::TextOf(item->NameKey));
}

}  // namespace game
