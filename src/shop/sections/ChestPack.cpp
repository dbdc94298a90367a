/*
 * Fills the section with one card for each kind of chest, at the price ChestManager gives.
 */
#include "shop/sections/ChestPack.h"

#include "core/UIViewName.h"
#include "shop/ShopHelper.h"
#include "shop/chests/ChestManager.h"
#include "shop/sections/ChestItem.h"

namespace game {

REGISTER_CLASS(ChestPack)

void ChestPack::Init() {
  const ChestManager& chests = ChestManager::Instance();
  for (const bool isRare : {false, true}) {
    const ChestItem::Params chest{isRare, isRare ? chests.RarePrice() : chests.NormalPrice()};
    // The flag doubles as the index into chestPos: false is 0, true is 1.
    ShopHelper::Place(itemViews.Open(UIViewName::ChestItem, m_chestRoot, chest), chestPos, isRare);
  }
}

}  // namespace game
