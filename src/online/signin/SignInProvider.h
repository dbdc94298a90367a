// What the sign-in providers have in common. Each asks an outside service, which the platform must offer;
// without one every login fails. On a computer SignInView stands in for it.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "online/signin/IAccountManager.h"

namespace game {

struct SignInRequest {
  std::vector<std::string> permissions;
  std::string webClientId;
  bool needsAuthCode = false;  // a user without one doesn't count
};

struct SignedInUser {
  std::string id;
  std::string authCode;
};

// Shows the player the provider's own dialog.
class SignInService {
 public:
  virtual ~SignInService() = default;
  // None when the player gave up.
  virtual Task<std::optional<SignedInUser>> SignIn(SignInRequest request) = 0;
  virtual void SignOut() = 0;
};

class SignInProvider : public IAccountManager {
 public:
  void UseService(std::shared_ptr<SignInService> service) { m_service = std::move(service); }

  Task<LoginResult> Login() override;
  bool Logout() override;
  std::string GetUID() const override { return m_user ? m_user->id : ""; }

 protected:
  // Only the first call counts.
  void Init(SignInRequest request);

 private:
  std::shared_ptr<SignInService> m_service;
  std::optional<SignInRequest> m_request;  // none before Init
  std::optional<SignedInUser> m_user;
  bool m_isLogining = false;
};

}  // namespace game
