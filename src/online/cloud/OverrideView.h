#pragma once

#include <string>

#include "ui/binding/BindableObject.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Keys of texts.
struct OverrideParams {
  std::string TitleKey, ConfirmKey;
  std::string ContentKey;  // has a place for the word
  std::string WriteKey;    // the word to type
  std::string AdditionalTipKey;
  Action OnConfirm;
};

// Asks before something is lost for good: the player has to type a word.
class OverrideView : public BlurBackgroundViewBase<OverrideParams> {
 public:
  Color EnableTextColor, DisableTextColor;
  FIELDS_EXTENDING(OverrideView, DimmingView, EnableTextColor, DisableTextColor)

  void InitOnce() override;
  void Init() override;
  void AfterAnimationInit() override;

 private:
  bool IsEqual() const;
  void ShowConfirm();
  void OnConfirm();

  PoppingPart m_root{this, "Root", 0.2f, 0.2f};
  Widget<Text> m_titleText{this, "Root/Title/Text"}, m_conditionText{this, "Root/Condition"},
      m_tipText{this, "Root/AdditionalTip"}, m_confirmText{this, "Root/ConfirmBtn/Text (TMP)"};
  Widget<InputField> m_input{this, "Root/Input"};
  Widget<Button> m_confirmBtn{this, "Root/ConfirmBtn", {this, &OverrideView::OnConfirm}},
      m_cancelBtn{this, "Root/CancelBtn", {this, &OverrideView::CloseSelf}};
  TBindableObject<AI18NBO> m_title, m_confirm, m_condition, m_additionalTip;
};

}  // namespace game
