// The combo as an "x" and a picture for each digit. Nothing opens it.
#pragma once

#include <vector>

#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class ComboInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> ComboCount{-1};

  void UpdateProperties() override;
};

class ComboView : public UIView<> {
 public:
  void UpdateComboNum(int num);

  void InitOnce() override;
  void Init() override { UpdateComboNum(0); }

 private:
  void onComboChanged(int before, int now);
  Image& DigitAt(size_t place);

  Widget<ComboInfoVM> comboInfoVM{this, ""};
  Widget<Transform> m_root{this, "Combo"};
  Widget<Image> m_firstDigit{this, "Combo/Count/Image-Combo"};
  std::vector<Ref<Image>> CountGroupList;  // from the right
};

}  // namespace game
