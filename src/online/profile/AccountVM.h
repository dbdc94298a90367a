#pragma once

#include <memory>
#include <string>

#include "ui/binding/ViewModelBase.h"

namespace game {

// The player's account for all screens. AccountManager registers it.
class AccountVM : public ViewModelBase {
 public:
  TBindableValue<std::string> Nickname, UID;
  TBindableValue<std::string> GoogleID, FBID, AppleID;  // empty while none is bound
  TBindableValue<std::shared_ptr<Sprite>> Flag;

  // After a login.
  void UpdateAccountInfo();
  void UpdateProperties() override;
};

// What the player's profile offers: the providers, and which of them are bound.
class AccountDetailVM : public ViewModelBase {
 public:
  TBindableValue<bool> IsSupportGoogle, IsSupportFB, IsSupportApple;
  TBindableValue<bool> IsBindGoogle, IsBindFB, IsBindApple;
  TBindableValue<bool> IsBinded, IsOffline;

  void OnCreate() override;
  void UpdateProperties() override;
};

}  // namespace game
