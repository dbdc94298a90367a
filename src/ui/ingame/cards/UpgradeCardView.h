#pragma once

#include "core/Hold.h"
#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// Offers one more level of the card that was just taken: for coins, for an ad, or to a VIP for nothing.
class UpgradeCardView : public UIView<UpgradeCardParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  void PreClear() override;
  void Clear() override;
  void Cancel() override { Dismiss(); }

 private:
  void ShowCard(int level, Transform& root, Text& label, float scale);
  void CostCoin();
  void WatchAd();
  // False when the player hasn't got the coins.
  bool UpgradeCard(int coins);
  void Dismiss();

  Widget<Transform> m_root{this, "Root"}, m_coinRoot{this, "Root/CoinRoot"};
  Widget<Transform> oldCardRoot{this, "Root/oldCardRoot"}, newCardRoot{this, "Root/newCardRoot"};
  Widget<Text> oldLevel{this, "Root/LevelUp/oldLevel"}, newLevel{this, "Root/LevelUp/newLevel"};
  Widget<Text> Cost{this, "Root/BuyBtn/Text"};
  Widget<Button> m_buy{this, "Root/BuyBtn", {this, &UpgradeCardView::CostCoin}},
      AdBtn{this, "Root/AdBtn", {this, &UpgradeCardView::WatchAd}}, VipBtn{this, "Root/VipBtn"};
  Widget<SceneObject> m_vipTip{this, "Root/VipTip"};
  ChildViews<> m_parts{this};
  Hold m_pause, m_hud;
};

}  // namespace game
