#pragma once

#include <string>

#include "shop/ShopHelper.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// What the popups share that ask before coins are spent. They only check the coins: taking them and granting
// the goods is up to whoever has opened them.
class CoinConfirmation : public DimmingView {
 public:
 protected:
  struct Offer {
    ItemLook look;
    int number = 0;
    float price = 0;
    std::string description;
    Action success;
  };
  void ShowOffer(Offer offer);
  // The player has fewer coins than it costs.
  virtual void BuyFail() = 0;

  Widget<SceneObject> m_textRoot{this, "Image/ItemBg/Text"};

 private:
  void Buy();

  PoppingPart m_root{this, "Image", 0.25f, 0.25f, TweenMode::Smooth};
  Widget<Button> m_buy{this, "Image/Button", {this, &CoinConfirmation::Buy}};
  Widget<Text> m_title{this, "Image/Name"}, m_number{this, "Image/ItemBg/Text/Num"};
  Widget<Text> m_price{this, "Image/Button/Text (TMP)"}, m_content{this, "Image/Content"};
  Widget<Image> m_item{this, "Image/ItemBg/Item"};
  Offer m_offer;
};

}  // namespace game
