/*
 * Turns a click on any login button into one shared coroutine. Login() shows the mask, gets a code
 * from AccountManager through Ask(), and then runs the success callback or opens a message box
 * with the error. Which buttons can be seen follows from bindable flags, which Refresh() updates
 * from the login state.
 */
#include "startup/menu/AccountLoginView.h"

#include "engine/base/Log.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(AccountLoginView)

void AccountLoginView::InitOnce() {
  BindActiveFrom(*m_device, m_isLogin, true);
  BindActiveFrom(*m_googleRoot, m_isSupportGoogle);
  BindActiveFrom(*m_facebookRoot, m_isSupportFB);
  BindActiveFrom(*m_appleRoot, m_isSupportApple);
  BindActiveFrom(*m_tapRoot, m_isSupportTap);
  BindLogin(*m_device, AccountType::Internal);
  BindLogin(*m_google, AccountType::Google);
  BindLogin(*m_facebook, AccountType::Facebook);
  BindLogin(*m_apple, AccountType::Apple);
  BindLogin(*m_tap, AccountType::TapTap);
  PointerEventTrigger::Of(*m_google)
      .OnPointerEnter({this, &AccountLoginView::OnPointerEnter})
      .OnPointerExit({this, &AccountLoginView::OnPointerExit});
}

// Puts the usual text colour back, as the view may have been closed with the pointer still on the
// button.
void AccountLoginView::Init() { OnPointerExit(); }

void AccountLoginView::Refresh() {
  m_isLogin = AccountManager::Instance().IsLogin;
  m_isSupportGoogle = !m_isLogin.Value();
  m_isSupportFB = !m_isLogin.Value();
}

void AccountLoginView::OnPointerEnter() { m_text->SetColor(GoogleTextColor.at(1)); }
void AccountLoginView::OnPointerExit() { m_text->SetColor(GoogleTextColor.at(0)); }

void AccountLoginView::BindLogin(Button& button, AccountType type) {
  OnClick(button, [this, type] { Login(this, type); });
}

// Only the device's own account takes the quick way, where IsForceNewGuestAccount counts. The
// providers all share Login().
Task<int> AccountLoginView::Ask(AccountType type) const {
  auto& accounts = AccountManager::Instance();
  return type == AccountType::Internal ? accounts.FastLogin(IsForceNewGuestAccount)
                                       : accounts.Login(type, "", "", true);
}

// Static and given a Ref, because the answer can come after the view is gone.
Task<> AccountLoginView::Login(Ref<AccountLoginView> self, AccountType type) {
  self->m_mask->SetActive(true);
  try {
    const Task<int> login = self->Ask(type);
    const int code = co_await login;
    const Action onSuccess = self->UIParameters().OnSuccessLogin;
    if (code != ServerError::SUCCESS)
      UIManager::OpenView<MessageBox>({.TitleKey = "Login", .ContentKey = ServerError::ToErrorString(code)});
    else if (onSuccess)
      onSuccess();
  } catch (const std::exception& error) {
    // An exception is only logged. The message box is for codes that the login returns.
    Log::Error("[Login] {0}", error.what());
  }
  // Outside the try block, so the mask goes after success, an error code or an exception alike.
  // The check is needed because the view may have closed meanwhile, even through onSuccess.
  if (self) self->m_mask->SetActive(false);
}

}  // namespace game
