/*
 * Rebuilds a grid of prop cards from the item table, two rows of three with the ids 2001 to 2006.
 */
#include "shop/spare/PropPack.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "core/UIViewName.h"
#include "engine/interface/UIRect.h"
#include "shop/ShopHelper.h"
#include "shop/spare/PropItemPack.h"

namespace game {

REGISTER_CLASS(PropPack)

void PropPack::SetVM() {
  constexpr int kFirstProp = 2001, kProps = 6, kPerRow = 3;
  m_PropItemPacks.Close();
  for (int i = 0; i < kProps; ++i) {
    const PropItemPack::Params prop{CfgManager::GetTable<ROIItemConfigTable>().GetRecord(kFirstProp + i)};
    const int row = i / kPerRow, column = i % kPerRow;
    // Each row is 340 lower and 20 further left. Card 4 is in row 1, column 1, so x is -320 + 330
    // - 20 = -10 and y is 110 - 340 = -230.
    if (const IUIView* card = m_PropItemPacks.Open(UIViewName::PropItemPack, m_content, prop))
      ShopHelper::RectOf(*card).SetAnchoredPosition({-320.0f + column * 330 - row * 20, 110.0f - row * 340});
  }
}

}  // namespace game
