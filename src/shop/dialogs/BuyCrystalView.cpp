/*
 * Fills the coin confirmation for a pack of material, putting its name and number into the
 * description.
 */
#include "shop/dialogs/BuyCrystalView.h"

#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(BuyCrystalView)

void BuyCrystalView::Init() {
  const Params& given = UIParameters();
  ShowOffer({.look = {given.atlas, given.spriteName, given.TitleKey},
             .number = given.number,
             .price = given.price,
             .description = I18NVM::TextOf(given.contentKey, given.name, given.number),
             .success = given.success});
}

// The popup stays open, so the player can still close it themselves.
void BuyCrystalView::BuyFail() { UIUtilities::ShowTip("Pop_CoinNotEnough_title"); }

}  // namespace game
