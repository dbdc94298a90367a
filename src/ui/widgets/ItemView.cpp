#include "ui/widgets/ItemView.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "engine/base/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(ItemView)

void ItemView::Init() {
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(UIParameters().item_id);
  if (item && item->Icon.size() == 2)
    m_icon->SetSprite(UISpriteResources::LoadSprite(item->Icon[0], item->Icon[1]));
  Refresh();
}

void ItemView::Refresh() { m_Num->SetText(ToText(GameDataTool::GetROIItemCount(UIParameters().item_id))); }

}  // namespace game
