/*
 * Sets up the common sign-in provider for Facebook with permissions for public profile and email.
 */
#pragma once

#include "core/TMonoSingleton.h"
#include "online/signin/SignInProvider.h"

namespace game {

class FacebookManager : public TMonoSingleton<FacebookManager>, public SignInProvider {
 public:
  void Init() { SignInProvider::Init({.permissions = {"public_profile", "email"}}); }
};

}  // namespace game
