#pragma once

#include <string>

#include "shop/dialogs/CoinConfirmation.h"
#include "ui/UIView.h"

namespace game {

struct BuyCrystalParams {
  std::string name;  // of the material, as the player reads it
  std::string TitleKey;
  std::string atlas, spriteName;
  int number = 0;
  float price = 0;
  std::string contentKey;  // {0} is the name, {1} the number
  Action success;
};

// Asks before a pack of material is bought for coins.
class BuyCrystalView : public UIView<BuyCrystalParams, CoinConfirmation> {
 public:
  void Init() override;

 private:
  void BuyFail() override;
};

}  // namespace game
