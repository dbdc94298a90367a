/*
 * Runs a sign-in as a coroutine and reports its end through one of two callbacks. Both public
 * calls share it and differ only in the permissions requested and the name in the log.
 */
#include "analytics/publisher/AppleSignInManager.h"

#include "analytics/publisher/PellorLog.h"

namespace game::Pellor {

REGISTER_CLASS(AppleSignInManager)

namespace {

// Holds its own share of the service, so a later UseService can't destroy it during a sign-in.
Task<> SignInWith(std::shared_ptr<SignInService> service, SignInRequest request, std::string name,
                  AppleSignInManager::Success success, AppleSignInManager::Failure failure) {
  std::optional<SignedInUser> user;
  // Stays "cancelled" when SignIn returns no user; an exception replaces it with its own text.
  std::string error = service ? "cancelled" : "not supported";
  try {
    if (service) user = co_await service->SignIn(request);
  } catch (const std::exception& problem) {
    error = problem.what();
  }
  PellorLog::I(name + (user ? " Success" : " Failed"));
  if (user && success) success(*user);
  if (!user && failure) failure(error);
}

}  // namespace

void AppleSignInManager::QuickLogin(Success success, Failure failure) {
  SignInWith(AuthManagerInstance, {}, "QuickLogin", std::move(success), std::move(failure));
}

void AppleSignInManager::Login(Success success, Failure failure) {
  SignInWith(AuthManagerInstance, {.permissions = {"full_name"}}, "Login", std::move(success),
             std::move(failure));
}

}  // namespace game::Pellor
