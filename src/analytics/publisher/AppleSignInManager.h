#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/TMonoSingleton.h"
#include "online/signin/SignInProvider.h"

namespace game::Pellor {

// Signs in with the provider of that name, on platforms that offer its service. Elsewhere every attempt
// fails.
class AppleSignInManager : public TMonoSingleton<AppleSignInManager> {
 public:
  using Success = std::function<void(const SignedInUser& credential)>;
  using Failure = std::function<void(const std::string& error)>;

  void UseService(std::shared_ptr<SignInService> service) { AuthManagerInstance = std::move(service); }
  // With the account that the device knows, and with the provider's dialog, which asks for the player's name.
  void QuickLogin(Success success, Failure failure);
  void Login(Success success, Failure failure);

 private:
  std::shared_ptr<SignInService> AuthManagerInstance;
};

}  // namespace game::Pellor
