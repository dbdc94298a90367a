#pragma once

#include <vector>

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

struct TrapEnhancePackage;

struct StrengthSourceParams {
  int packIndex = 0;  // its row of TrapEnhancePackage
};

// A section that sells one material for growing traps, for coins. Nothing opens it.
class TrapStrengthSourcePack : public ShopItemBase<StrengthSourceParams> {
 public:
  struct SourcePackParam {
    Vec2 IconPos, IconBox;
    FIELDS(SourcePackParam, IconPos, IconBox)
  };
  std::vector<SourcePackParam> mSourceParam;  // for each pack
  FIELDS_EXTENDING(TrapStrengthSourcePack, ShopSection, mSourceParam)

  void Init() override;

 private:
  void SetState();
  void OnBuyBtnClick();
  static void Buy(const TrapEnhancePackage& pack);

  Widget<Text> m_title{this, "Bg/Title/Text"}, m_count{this, "Bg/Num"};
  Widget<Image> m_background{this, "Bg/Picture"}, m_icon{this, "Bg/Icon"};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &TrapStrengthSourcePack::OnBuyBtnClick}};
  const TrapEnhancePackage* m_pack = nullptr;
};

}  // namespace game
