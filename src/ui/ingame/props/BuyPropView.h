/*
 * Declares the offer of a single prop and the view that sells it, with one button for coins and
 * one for an ad. Both buttons work from the same parameters, whose flags decide which counters and
 * buttons appear and whether the view closes after a purchase for coins.
 */
#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"
#include "ui/ingame/props/PropVM.h"

namespace game {

struct BuyPropParams {
  std::string FromUIName;
  int ID = 0;
  std::string TitleKey;
  bool isCoinHideAddBtn = false;
  bool isKeep = false;  // stays open after a purchase
  bool isInShop = false;
  bool isFreeGet = false;  // a few a day can be had for an ad
};

// Sells a prop.
class BuyPropView : public BlurBackgroundViewBase<BuyPropParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void PreClear() override;

 private:
  void Buy();
  void WatchAd();
  // Static, since it can run from the ad's callback when the view is already closed.
  static void GiveFreeProp(int id);

  Widget<PropVM> m_vm{this, ""};
  PoppingPart m_root{this, "Image", 0.25f, 0.25f, TweenMode::Smooth};
  Widget<Transform> m_coinRoot{this, "CoinRoot"}, m_PropCountViewRoot{this, "PropRoot"};
  Widget<Image> m_icon{this, "Image/ItemBg/Item"};
  Widget<Text> m_title{this, "Image/Name"}, m_content{this, "Image/Content"};
  Widget<Text> m_giveCount{this, "Image/ItemBg/Text/Num"};
  Widget<Text> m_price{this, "Image/ButtonGroup/BuyButton/Text (TMP)"};
  Widget<Button> m_buy{this, "Image/ButtonGroup/BuyButton", {this, &BuyPropView::Buy}},
      m_AdButton{this, "Image/ButtonGroup/AdButton", {this, &BuyPropView::WatchAd}};
  ChildViews<> m_counters{this};
};

}  // namespace game
