/*
 * Fills the details of a shop chest from the isRare flag alone, which picks the title, the
 * contents text and the picture, while the general info text is the same for both.
 */
#include "ui/ingame/chests/ChestDetail.h"

#include "ui/binding/Bindings.h"
#include "ui/ingame/chests/ChestView.h"

namespace game {

REGISTER_CLASS(ChestDetail)

void ChestDetail::Init() {
  const bool isRare = UIParameters().isRare;
  SetTextAndFont(*m_Tile, isRare ? "shop_rarechest" : "shop_nomalchest");
  SetTextAndFont(*m_Detail0, "shop_chestinfo");
  SetTextAndFont(*m_Detail1, isRare ? "Rchest_Contents" : "Nchest_Contents");
  icon->SetSprite(ChestView::ChestSprite(isRare ? ChestType::ShopRare : ChestType::ShopNormal));
}

}  // namespace game
