/*
 * Shows an item's icon and how many the player has. The icon is set in Init, while Refresh reads
 * the count again and has to be called after it changes.
 */
#include "ui/widgets/ItemView.h"

#include "engine/base/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(ItemView)

void ItemView::Init() {
  m_icon->SetSprite(UISpriteResources::ItemIcon(UIParameters().item_id));
  Refresh();
}

void ItemView::Refresh() { m_Num->SetText(ToText(GameDataTool::GetROIItemCount(UIParameters().item_id))); }

}  // namespace game
