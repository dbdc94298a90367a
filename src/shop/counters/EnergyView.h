#pragma once

#include "shop/counters/AccountROIVM.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

// How much energy the player has to play levels. Its tip counts down to the next point.
class EnergyView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override { m_vm->UpdateProperties(); }
  void Refresh() override;

 private:
  void OnEnergyChanged(int old, int now);
  void OpenTip();
  void OnLeftTimeChanged();

  Widget<AccountROIVM> m_vm{this, ""};
  Widget<Text> m_current{this, "Current"}, m_max{this, "Max"};
  Widget<Button> m_add{this, "Add"};
  Widget<Transform> m_icon{this, "icon"}, m_tipArea{this, "Button"};
  TBindableValue<int> m_leftRecoveryTime;  // seconds
  OpenedView m_tip;
};

}  // namespace game
