/*
 * Declares the single shared instance through which Google sign-in runs.
 */
#pragma once

#include "core/TMonoSingleton.h"
#include "online/signin/SignInProvider.h"

namespace game {

class GoogleManager : public TMonoSingleton<GoogleManager>, public SignInProvider {
 public:
  void Init();
};

}  // namespace game
