// Stands in for the providers' own dialogs, which only a phone has: whoever types a name is that user.
#pragma once

#include "online/signin/SignInProvider.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct SignInParams {
  Delegate<void(std::string name)> OnClosed;  // empty when the player gave up
};

class SignInView : public BlurBackgroundViewBase<SignInParams> {
 public:
  // The service that shows this view.
  static std::shared_ptr<SignInService> MakeService();

  void InitOnce() override;
  void Init() override;
  void AfterAnimationInit() override;
  void Clear() override;

 private:
  void Confirm();

  Widget<InputField> m_input{this, "Panel/Input"};
  Widget<Button> m_confirm{this, "Panel/ConfirmBtn", {this, &SignInView::Confirm}};
  std::string m_name;
};

}  // namespace game
