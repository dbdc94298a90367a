#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct BuyPassParams {
  std::string FromUIName;
};

// Sells the pass with which cards are taken for nothing. Nothing opens it.
class BuyPassView : public BlurBackgroundViewBase<BuyPassParams> {
 public:
  void Init() override;
  void PreClear() override { m_counters.Close(); }

 private:
  void Buy();

  PoppingPart m_root{this, "Image", 0.25f, 0.25f, TweenMode::Smooth};
  Widget<Transform> m_coinRoot{this, "CoinRoot"};
  Widget<Button> m_buy{this, "Image/BuyBtn", {this, &BuyPassView::Buy}};
  Widget<Text> m_price{this, "Image/BuyBtn/Text (TMP)"};
  ChildViews<> m_counters{this};
  int m_treasurePassPrice = 0;  // 0: the server hasn't told it
};

}  // namespace game
