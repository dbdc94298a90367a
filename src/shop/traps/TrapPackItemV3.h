/*
 * Declares a shop section that shows the traps of one pack, opens a closer look at them and sells
 * them through the store. Init loads the row and calls Refresh, and the button handlers then work
 * from the row it left behind.
 */
#pragma once

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

struct TrapLabSellPackConfig;

struct TrapPackSectionParams {
  int packId = 0;
};

// The section with one pack of traps, which may bring screwdrivers for them too.
class TrapPackItemV3 : public ShopItemBase<TrapPackSectionParams> {
 public:
  void Init() override;
  void Refresh() override;

 private:
  void OnBuyBtnClick();
  void OnDetailBtnClick();
  static void Grant(const TrapLabSellPackConfig& pack);

  Widget<Text> m_title{this, "Bg/Title/Text"}, m_name{this, "Bg/Name"}, m_tools{this, "Bg/Tools"};
  Widget<Image> m_background{this, "Bg/Picture"};
  Widget<Transform> m_traps{this, "Bg/Traps"};
  Widget<SceneObject> m_new{this, "Bg/New"}, m_highlight{this, "Bg/Highlight"};
  Widget<Button> m_detail{this, "Bg/DetailBtn", {this, &TrapPackItemV3::OnDetailBtnClick}};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &TrapPackItemV3::OnBuyBtnClick}};
  // Borrowed from the config table by Init and null when no row has the id, so each use has to
  // allow for that.
  const TrapLabSellPackConfig* PackInfo = nullptr;
};

}  // namespace game
