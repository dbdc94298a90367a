// A provider whose accounts can be used to log in, such as GoogleManager.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/scene/Task.h"

namespace game {

enum class LoginResult {
  Success,
  Logined,   // somebody is signed in already
  Logining,  // and somebody is about to
  Fail,
};

class IAccountManager {
 public:
  virtual ~IAccountManager() = default;
  virtual Task<LoginResult> Login() = 0;
  virtual bool Logout() = 0;               // false when nobody is signed in
  virtual std::string GetUID() const = 0;  // the provider's id of who is signed in, else empty
};

}  // namespace game
