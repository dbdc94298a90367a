#pragma once

#include <string>

#include "shop/ShopHelper.h"
#include "shop/dialogs/CoinConfirmation.h"
#include "ui/UIView.h"

namespace game {

struct BuyCheckParams {
  int itemID = 0;
  std::string TitleKey;
  std::string atlas, spriteName;
  int number = 0;  // 0: none is shown
  float price = 0;
  Action success;  // the player has confirmed, and has the coins
  bool isInShop = false;
};

// Asks before an item is bought for coins.
class BuyCheckView : public UIView<BuyCheckParams, CoinConfirmation> {
 public:
  // From the shop's row, in the form that suits the item.
  static void Ask(int itemID, const ItemLook& look, int number, int price, Action success);

  void Init() override;

 protected:
  virtual std::string ContentOf(int itemID) const;

 private:
  void BuyFail() override;
};

// The same for the screwdriver of a trap.
class BuyCheckViewBreakTool : public BuyCheckView {
 public:
  static std::string Describe(int toolID);

 private:
  std::string ContentOf(int itemID) const override { return Describe(itemID); }
};

}  // namespace game
