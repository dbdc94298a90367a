// The player's account on the game server: logs in, keeps the profile, and recovers energy and saves the
// progress while the player is logged in.
//
// What asks the server ends with a code of ServerError. Start-up calls Init.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"

namespace game {

class IAccountManager;

// Internal: an account of this device. The others belong to providers whose accounts can be bound to it.
enum class AccountType { Internal, Google, Facebook, Apple, TapTap };

class AccountManager : public TMonoSingleton<AccountManager> {
 public:
  // The account; others only read these.
  int m_uid = 0;         // 0 while logged out
  bool IsLogin = false;  // and its progress has been looked at
  std::string NickName;
  int Avatar = -1;            // -1: none
  std::string Flag;           // empty: the default one
  bool IsFirstLogin = false;  // it was made by this login
  bool IsInBlackList = false;
  int EnergyRecoveryLeftTime = 0;  // seconds until the next point; 0 when there is nothing to recover
  std::map<AccountType, std::string> m_bindAccountID;  // the provider's user ids

  void Init();

  // With the account that the device remembers, or with a new one. That goes on with the progress of an
  // account which the server has forgotten.
  Task<int> FastLogin(bool isForceNewAccount);
  // isRequestThirdAccount: asks the provider for the account; else the provider's user id is given.
  Task<int> Login(AccountType accountType, std::string account, std::string password,
                  bool isRequestThirdAccount);
  bool IsLogining() const { return m_isLogining || m_isRegistering; }
  void Logout();
  Task<int> Register(std::string account, std::string password, std::string avatar, std::string nickName);
  // It doesn't log out.
  Task<bool> DeleteAccount();

  Task<int> BindAccount(AccountType accountType);
  bool IsBind() const { return !m_bindAccountID.empty(); }
  std::optional<std::string> GetBindAccountID(AccountType accountType) const;

  // isIgnoreFormat: without asking whether the name is a decent one.
  Task<int> SetNickName(std::string name, bool isIgnoreFormat);
  Task<int> SetAvatar(int id);
  Task<int> SetFlagAndName(std::string mflag);  // keeps the name
  Task<int> SetFlagAndNameBoth(std::string mflag, std::string name, bool isIgnoreFormat);
  Task<int> InitAvatarAndNickname(int avatar, std::string nickname);
  // 0: it may be used; -1: it is indecent; else a code of the service that checks names.
  Task<int> CheckNameFormat(std::string name);

  void OnFrame() override;

 private:
  static IAccountManager* GetAccountManager(AccountType accountType);
  static std::string GetDefaultNickname();
  // Makes an account for this device, and tells its name.
  Task<int> RegisterDevice(std::shared_ptr<std::string> account);
  Task<int> Enter(AccountType accountType, std::string account, std::string password);
  Task<int> LoginToServer(AccountType accountType, std::string account, std::string password);
  void KeepProfile();
  Task<> UpdateBindInfo();
  Task<> CheckArchive();
  Task<> OnSolveConflict(int choice);
  void OnLogin();
  // The code of ServerError for a name that can't be used, else SUCCESS.
  Task<int> JudgeName(std::string name, bool isIgnoreFormat);

  void UpdateEnergy();
  void UpdateArchiveSave();
  void TellOfFailedSaves();

  bool m_isLogining = false, m_isRegistering = false;
  IAccountManager* m_loginAccMgr = nullptr;  // the provider that it logged in with
  float m_lastArchiveSaveTime = 0;
  bool m_isSavingTold = true;  // what the player knows: whether the progress can be saved
};

}  // namespace game
