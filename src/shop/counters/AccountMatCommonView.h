#pragma once

#include <string>

#include "engine/base/Math.h"
#include "shop/counters/AccountMatVM.h"
#include "ui/UIView.h"

namespace game {

struct AccountMatParams {
  std::string iconAtlas, iconName;
  std::string property;  // "EnergyCrystal" or "EnhanceCommonItem"
  std::string longPressTipKey;
  bool HideBtn = false;
  Action OnClickAdd;
};

// How much the player owns of a material for growing traps.
class AccountMatCommonView : public UIView<AccountMatParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void OnAddClick();
  void OnNumChange();
  void SetTextByShowType();

  Widget<AccountMatVM> m_vm{this, ""};
  Widget<Image> m_icon{this, "icon"};
  Widget<Button> m_addBtn{this, "AddBtn", {this, &AccountMatCommonView::OnAddClick}};
  Widget<Transform> m_tipArea{this, "Button"};
  Widget<Text> m_value{this, "Value"};
};

}  // namespace game
