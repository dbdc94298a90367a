// One warning of the next wave.
#pragma once

#include "engine/interface/Sprite.h"
#include "ui/UIView.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// UpdateInfo sets both values from the same row, so picture and text belong together.
class NextWaveTipIconVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Icon;
  TBindableObject<AI18NBO> Tip;

  void UpdateInfo(int type);
};

struct NextWaveTipParams {
  int type = 0;  // a row of NextWaveTip
};

class NextWaveTipIcon : public UIView<NextWaveTipParams> {
 public:
  void InitOnce() override;
  // Runs after InitOnce has bound the widgets, so a view that is opened again with another type
  // shows the new row.
  void Init() override { m_vm->UpdateInfo(UIParameters().type); }

 private:
  Widget<NextWaveTipIconVM> m_vm{this, ""};
  Widget<Image> m_icon{this, "Icon"};
  Widget<Text> m_tip{this, "Image-Tip/Text (TMP)"};
};

}  // namespace game
