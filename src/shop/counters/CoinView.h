#pragma once

#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

class AccountROIVM;

struct CoinViewParams {
  bool HideBtn = false;
  Action OnClickAdd;  // after the button has opened the shop
};

// How many coins the player owns. Whoever opens it closes it.
class CoinView : public UIView<CoinViewParams> {
 public:
  CoinView();
  void InitOnce() override;
  void Init() override;
  // The coin hops.
  void DoAnim();

 private:
  void OnAddCoin();
  void OnCoinChanged(int old, int now);
  void PlayRewardEffect();

  Widget<AccountROIVM> m_vm;
  Widget<ParticleSystem> m_effect;
  Widget<Button> m_addBtn{this, "AddCoinBtn", {this, &CoinView::OnAddCoin}};
  Widget<Transform> m_icon{this, "Icon"}, m_tipArea{this, "Button"};
  Widget<Text> mNum{this, "Value"};
};

}  // namespace game
