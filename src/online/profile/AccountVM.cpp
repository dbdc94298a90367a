/*
 * Copies the account's state into bindable values that screens follow. AccountVM holds the texts
 * and the flag sprite, AccountDetailVM the providers and their bindings. Apart from IsOffline,
 * UpdateProperties leaves the old values standing while nobody is logged in.
 */
#include "online/profile/AccountVM.h"

#include "engine/base/Text.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "online/profile/FlagView.h"

namespace game {

REGISTER_CLASS(AccountVM)
REGISTER_CLASS(AccountDetailVM)

void AccountVM::UpdateAccountInfo() { UID = ToText(AccountManager::Instance().m_uid); }

void AccountVM::UpdateProperties() {
  const AccountManager& account = AccountManager::Instance();
  if (!account.IsLogin) return;
  Nickname = account.NickName;
  GoogleID = account.GetBindAccountID(AccountType::Google).value_or("");
  FBID = account.GetBindAccountID(AccountType::Facebook).value_or("");
  AppleID = account.GetBindAccountID(AccountType::Apple).value_or("");
  Flag = FlagView::SpriteOf(account.Flag);
}

void AccountDetailVM::OnCreate() {
  IsSupportGoogle = true;
  IsSupportFB = true;
}

void AccountDetailVM::UpdateProperties() {
  const AccountManager& account = AccountManager::Instance();
  IsOffline = ServerManager::Instance().IsOffline;
  // IsOffline is set before this return, so it stays current even when the bindings can't be read.
  if (IsOffline.Value() || !account.IsLogin) return;
  const auto isBound = [&](AccountType type) { return account.GetBindAccountID(type).has_value(); };
  // A provider that isn't supported isn't asked about. Its bound flag keeps its earlier value and
  // still counts for IsBinded below.
  if (IsSupportGoogle.Value()) IsBindGoogle = isBound(AccountType::Google);
  if (IsSupportFB.Value()) IsBindFB = isBound(AccountType::Facebook);
  if (IsSupportApple.Value()) IsBindApple = isBound(AccountType::Apple);
  IsBinded = IsBindGoogle.Value() || IsBindFB.Value() || IsBindApple.Value();
}

}  // namespace game
