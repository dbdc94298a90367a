/*
 * Loads the shop's offers, with an empty set for a missing resource, so that Load's callers
 * needn't check for null.
 */
#include "gameserver/service/ShopOffers.h"

namespace game {

REGISTER_ASSET(ShopOffers)

std::shared_ptr<const ShopOffers> ShopOffers::Load() {
  const auto offers = Assets::LoadBuiltIn<ShopOffers>("Server/Shop");
  return offers ? offers : std::make_shared<ShopOffers>();
}

}  // namespace game
