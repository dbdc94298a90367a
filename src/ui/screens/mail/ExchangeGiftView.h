#pragma once

#include <string>

#include "engine/scene/Task.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Takes a gift code.
class ExchangeGiftView : public BlurBackgroundViewBase<> {
 public:
  void InitOnce() override;
  void AfterAnimationInit() override;

  // Ends with a code of ServerError.
  static Task<int> ExchangeGiftByCode(std::string code);

 private:
  static Task<> OnConfirmBtnClick(Ref<ExchangeGiftView> self);

  Widget<InputField> m_input{this, "Panel/Input"};
  Widget<Button> m_confirm{this, "Panel/ConfirmBtn"};
};

}  // namespace game
