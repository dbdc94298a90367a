/*
 * Runs one sign-in at a time against the service and keeps the resulting user until Logout. Init
 * and UseService have to come before Login, which otherwise fails at once.
 */
#include "online/signin/SignInProvider.h"

#include "engine/base/Log.h"

namespace game {

void SignInProvider::Init(SignInRequest request) {
  if (!m_request) m_request = std::move(request);
}

Task<LoginResult> SignInProvider::Login() {
  if (!m_request || !m_service) co_return LoginResult::Fail;
  if (m_user) co_return LoginResult::Logined;
  if (m_isLogining) co_return LoginResult::Logining;
  // Set before the await, so that a second Login during the dialog gets Logining and opens no
  // other dialog.
  m_isLogining = true;
  try {
    m_user = co_await m_service->SignIn(*m_request);
  } catch (const std::exception& error) {
    Log::Warning("Signing in has failed: {0}", error.what());
  }
  m_isLogining = false;
  if (m_user && m_request->needsAuthCode && m_user->authCode.empty()) m_user.reset();
  co_return m_user ? LoginResult::Success : LoginResult::Fail;
}

bool SignInProvider::Logout() {
  if (!m_user) return false;
  m_service->SignOut();
  m_user.reset();
  return true;
}

}  // namespace game
