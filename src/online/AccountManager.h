// The account that is logged in.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

enum class AccountType { Internal, Google, Facebook, Apple, TapTap };

class AccountManager : public TMonoSingleton<AccountManager> {
 public:
  int m_uid = 0;        // 0 before any login
  bool IsBind = false;  // a social account is bound to it
};

}  // namespace game
