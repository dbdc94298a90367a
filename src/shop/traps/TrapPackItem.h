#pragma once

#include "shop/traps/TrapPackCard.h"

namespace game {

struct TrapPackItemParams {
  int packId = 0;
};

// A pack of traps with the button that buys it. It is opened by name, or stands in the template of a host
// ("template: Views/TrapPackItem"), who calls OnStart, OnUpdate in every frame, and Clear.
class TrapPackItem : public UIView<TrapPackItemParams, TrapPackCard> {
 public:
  bool keepsAssetColors = false;  // the price keeps the template's colour
  FIELDS_EXTENDING(TrapPackItem, ShopSection, keepsAssetColors)

  using IUIView::OnStart;
  void OnStart(int packId, Action onBuySuccessfully);
  void OnUpdate() { Refresh(); }
  bool CheckIsBought() const;

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  enum class BtnStatus { Active = 0, Bought = 2 };
  BtnStatus State() const { return CheckIsBought() ? BtnStatus::Bought : BtnStatus::Active; }
  void SetPriceFormat(BtnStatus state);
  void OnBuyBtnClick();
  void CloseTryUse();

  Widget<Button> m_buy{this, "Bg/BuyBtn"};
  Widget<Text> m_price{this, "Bg/BuyBtn/Price"};
  Widget<SceneObject> m_ava{this, "Bg/BuyBtn/Ava"}, m_unAva{this, "Bg/BuyBtn/UnAva"};
  Action OnBuySuccessfully;
  BtnStatus m_lastState = BtnStatus::Active;
  int m_unlockCount = 0;  // traps of the last purchase that the player has still to see
};

}  // namespace game
