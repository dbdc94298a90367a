#pragma once

#include "shop/PriceButton.h"
#include "shop/traps/TrapPackCard.h"
#include "ui/UIView.h"

namespace game {

struct TrapPackItemParams {
  int packId = 0;
};

// A pack of traps with the button that buys it. It is opened by name, or stands in the template of a host
// ("template: Views/TrapPackItem"), who calls StartPack, OnUpdate in every frame, and Clear.
class TrapPackItem : public UIView<TrapPackItemParams, TrapPackCard> {
 public:
  void StartPack(int packId, Action onBuySuccessfully);
  void OnUpdate() { Refresh(); }
  bool CheckIsBought() const;

  void InitOnce() override;
  void Init() override { StartPack(UIParameters().packId, nullptr); }
  void Refresh() override;

 private:
  void OnBuyBtnClick();
  void Grant(const TrapLabSellPackConfig& pack);

  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &TrapPackItem::OnBuyBtnClick}};
  Action OnBuySuccessfully;
};

}  // namespace game
