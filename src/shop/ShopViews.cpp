/*
 * Registers two views of the shop through REGISTER_CLASS, nothing more.
 */
#include "shop/PiggybankView.h"
#include "shop/ShopPanelV2.h"

namespace game {

REGISTER_CLASS(PiggybankView)
REGISTER_CLASS(ShopPanelV2)

}  // namespace game
