// What the stand-in server sells, from the built-in resource "Server/Shop".
#pragma once

#include "engine/assets/Assets.h"
#include "online/messages/ShopMessages.h"

namespace game {

class ShopOffers : public DataAsset {
 public:
  GlobalValues global;
  std::vector<ShopItemConfig> items;
  std::vector<ShopPackageConfigGetResponse::Data> packs;
  SalePackConfig sales;
  TurnTable wheel;
  FIELDS(ShopOffers, global, items, packs, sales, wheel)

  // Without the file it sells nothing.
  static std::shared_ptr<const ShopOffers> Load();
};

}  // namespace game
