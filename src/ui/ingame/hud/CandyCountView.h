// How much candy the player has won, of all that there is.
#pragma once

#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class CandyInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> TotalCandy, CurrentCandy;

  void InitProperties();
};

class CandyCountView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override { m_VM->InitProperties(); }

 private:
  Widget<CandyInfoVM> m_VM{this, ""};
  Widget<Text> m_now{this, "bg/Now"}, m_max{this, "bg/Max"};
};

}  // namespace game
