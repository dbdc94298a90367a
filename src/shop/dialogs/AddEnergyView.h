#pragma once

#include "shop/PriceButton.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Sells a little energy, or all that is missing, to a player who can't pay for a level. It closes by itself
// as soon as the player can.
class AddEnergyView : public BlurBackgroundViewBase<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void PreClear() override { m_view.Close(); }

 private:
  void ShowOffers();
  void AddEnergy(int amount);

  PoppingPart m_root{this, "Root", 0.25f, 0, TweenMode::Smooth};
  Widget<Transform> m_coinRoot{this, "CoinRoot"};
  Widget<PriceButton> m_addLittle{this, "Root/AddLittle/Button"}, m_addFull{this, "Root/AddFull/Button"};
  Widget<Text> m_littleNumber{this, "Root/AddLittle/Number"}, m_fullNumber{this, "Root/AddFull/Number"};
  ChildViews<> m_view{this};
};

}  // namespace game
