/*
 * Carries an account from its first registration to its logout. FastLogin picks the remembered
 * account or registers one for the device, and Login admits one attempt at a time, asks the
 * provider if need be and passes on to Enter, which logs in to the server, checks the archive and
 * then raises IsLogin. Requests are coroutines, so the account may change while they wait: the
 * profile methods note m_uid beforehand and leave the fields alone if it differs afterwards.
 * OnFrame does the regular work of a logged-in player.
 */
#include "online/AccountManager.h"

#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "core/ApplicationInfo.h"
#include "core/EventManager_.h"
#include "core/events/AccountEvent.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/net/Crypto.h"
#include "engine/scene/Time.h"
#include "online/ServerError.h"
#include "online/ServerKeys.h"
#include "online/ServerManager.h"
#include "online/cloud/FileSaveView.h"
#include "online/mail/EmailManager.h"
#include "online/messages/AccountMessages.h"
#include "online/profile/AccountVM.h"
#include "online/signin/FacebookManager.h"
#include "online/signin/GoogleManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/LostArchive.h"
#include "ui/UIManager.h"
#include "ui/binding/ViewModelManager.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {

constexpr size_t kPasswordLength = 10;  // of an account of the device, whose name begins with it

ServerManager& Server() { return ServerManager::Instance(); }

}  // namespace

void AccountManager::Init() { ViewModelManager::RegisterViewModel<AccountVM>(); }

// Login

Task<int> AccountManager::FastLogin(bool isForceNewAccount) {
  // m_isRegistering closes the gap before Login raises m_isLogining: without it, a second call
  // during RegisterDevice would register another account.
  if (IsLogining()) co_return ServerError::LOGINING;
  std::pair<AccountType, std::string> cached = GameDataTool::GetAccountIDCache();
  if (isForceNewAccount || cached.second.empty()) {
    // Shared, so that the string stays alive while RegisterDevice waits for its answers.
    const auto account = std::make_shared<std::string>();
    m_isRegistering = true;
    const int result = co_await RegisterDevice(account);
    m_isRegistering = false;
    if (result != ServerError::SUCCESS) co_return result;
    cached = {AccountType::Internal, *account};
    // Set before Login, because LoginToServer reads it to decide what becomes of the progress on
    // the device. A failed login takes it back below.
    IsFirstLogin = true;
  }
  std::string password;
  // The password of a device account is the start of its name, as RegisterDevice has chosen it.
  // For a provider it stays empty, and the request for providers carries none.
  if (cached.first == AccountType::Internal && cached.second.size() >= kPasswordLength)
    password = cached.second.substr(0, kPasswordLength);
  const int result = co_await Login(cached.first, cached.second, password, false);
  if (result != ServerError::SUCCESS) IsFirstLogin = false;
  co_return result;
}

Task<int> AccountManager::RegisterDevice(std::shared_ptr<std::string> account) {
  constexpr int kTries = 10;
  Random::Seed(static_cast<uint64_t>(Time::UnixSeconds()));
  int result = ServerError::REGISTER_UNKNOW_ERROR;
  const AccountBaseInfo before = GameDataTool::GetAccountCacheInfo();
  // No login time, but a nickname still in the cache: this is taken as the trace of an account
  // that the server has forgotten, and the new one gets its name and avatar.
  const bool isForgotten = GameDataTool::GetAccountLoginTimeStamp() == 0 && !before.Nickname.empty();
  // Each round puts a new random number behind the device id, so a name that is taken doesn't
  // block the next try. If all ten fail, the code of the last one is returned.
  for (int i = 0; i < kTries && result != ServerError::SUCCESS; ++i) {
    *account = Device::Id() + ToText(Random::Range(0, 10000));
    const std::string password = account->substr(0, kPasswordLength);
    const bool keepsProfile = isForgotten && i == 0;  // the server may refuse the old name
    const std::string avatar = keepsProfile ? before.Avatar : "1";
    const std::string nickname = keepsProfile ? before.Nickname : GetDefaultNickname();
    result = co_await Register(*account, password, avatar, nickname);
    if (result == ServerError::INTERNET_ERROR) break;  // another name doesn't help, and takes as long
  }
  co_return result;
}

std::string AccountManager::GetDefaultNickname() {
  const int a = Random::Range(0, 1000000), b = Random::Range(0, 100000);
  // Six digits: for a = 482913 and b = 70000 the remainder 62913 is padded to 00062913, and
  // without its first two digits gives Player_062913. The test for 0 avoids a division by zero.
  return "Player_" + Format("{0:00000000}", b == 0 ? a : a % b).substr(2);
}

// Signs up without logging in: the new uid goes out with the event, while m_uid stays as it is
// until LoginToServer sets it.
Task<int> AccountManager::Register(std::string account, std::string password, std::string avatar,
                                   std::string nickName) {
  const RegisterRequest request{.account = account,
                                .channel = ApplicationInfo::Channel,
                                .password = ToBase64(password),
                                .avatar = avatar,
                                .nick_name = nickName};
  const auto answer = co_await Server().SendJsonAsync<RegisterRespond>(request).OrNone();
  if (answer.success)
    EventManager_::Instance().DispatchEvent(AccountEvent::Register{answer.respond.data.uid});
  co_return answer.respond.code;
}

Task<int> AccountManager::Login(AccountType accountType, std::string account, std::string password,
                                bool isRequestThirdAccount) {
  // This holds for a different account too: to change accounts, Logout has to come first.
  if (IsLogin) co_return ServerError::SUCCESS;
  if (m_isLogining) co_return ServerError::LOGINING;
  m_isLogining = true;
  IAccountManager* provider = GetAccountManager(accountType);
  // Internal has no provider and is ready at once. A type for which GetAccountManager returns
  // null, such as Apple, is not, and ends with LOGIN_UNKNOW_ERROR without a request to the server.
  bool isReady = provider || accountType == AccountType::Internal;
  if (provider && isRequestThirdAccount) {
    const LoginResult result = co_await provider->Login();
    isReady = result == LoginResult::Success;
    if (isReady) account = provider->GetUID();
  }
  int code = ServerError::LOGIN_UNKNOW_ERROR;
  if (isReady) code = co_await Enter(accountType, account, password);
  // Lowered before the event, so that a listener who tries again isn't turned away with LOGINING.
  m_isLogining = false;
  if (code == ServerError::SUCCESS) co_return code;
  // Failures alone are told here; Enter has already told of a success.
  EventManager_::Instance().DispatchEvent(AccountEvent::Login{account, false, code});
  if (provider && isReady) provider->Logout();
  co_return code;
}

// Whatever happens here, the login must come to an end.
Task<int> AccountManager::Enter(AccountType accountType, std::string account, std::string password) {
  // An exception that got out of here would leave m_isLogining set in Login, and later logins
  // would be refused with LOGINING.
  try {
    const int code = co_await LoginToServer(accountType, account, password);
    if (code != ServerError::SUCCESS) co_return code;
    m_loginAccMgr = GetAccountManager(accountType);
    // Goes out before the archive is checked, so IsLogin is still false for its listeners.
    EventManager_::Instance().DispatchEvent(AccountEvent::Login{ToText(m_uid), true, code});
    co_await CheckArchive();
    OnLogin();
    // Raised last: until then OnFrame neither recovers energy nor saves, and OnLogin has by now
    // set the time from which the save interval counts.
    IsLogin = true;
    co_return code;
  } catch (const std::exception& error) {
    Log::Error("The login of account {0} has failed: {1}", m_uid, error.what());
  }
  co_return ServerError::INTERNET_ERROR;
}

Task<int> AccountManager::LoginToServer(AccountType accountType, std::string account, std::string password) {
  const LoginRequest request{.channel = ApplicationInfo::Channel,
                             .account = account,
                             .password = ToBase64(password),
                             .app_version = ApplicationInfo::FullVersion(),
                             .mac_id = Device::Id()};
  const ThirdLoginRequest thirdRequest{.account_type = static_cast<int>(accountType),
                                       .channel = ApplicationInfo::Channel,
                                       .third_token = account,
                                       .mac_id = Device::Id()};
  // One of the two requests is sent. For a provider, the account is its user id and travels as
  // third_token.
  const auto login =
      accountType == AccountType::Internal ? Server().Login(request) : Server().Login(thirdRequest);
  const ServerAnswer<LoginRespond> answer = co_await login;
  const int code = answer.respond.code;
  // A refusal makes the device forget its login only if it concerns the remembered account; a
  // failed try with another one leaves the cache alone.
  if (ServerError::IsAccountLost(code) && account == GameDataTool::GetAccountIDCache().second)
    GameDataTool::ForgetLogin();
  if (code != ServerError::SUCCESS) co_return code;

  const LoginData& data = answer.respond.data;
  m_uid = data.uid;
  NickName = data.nick_name;
  IsInBlackList = data.in_black_list;
  EmailManager::Instance().HasNewEmail = data.new_mail_num > 0;
  // An avatar that isn't a number becomes -1, none, and doesn't fail the login.
  if (!ParseInt(data.avatar, Avatar)) Avatar = -1;
  Flag = data.flag;
  const bool isForgotten = GameDataTool::GetAccountLoginTimeStamp() == 0;
  // For a newly registered account, the progress on the device is settled first: it takes over
  // that of a forgotten account, or room is made for its own. If that fails, the login ends before
  // the new account is remembered.
  if (IsFirstLogin && !(isForgotten ? LostArchive::TakeOver(m_uid) : LostArchive::MakeRoom(m_uid)))
    co_return ServerError::PROGRESS_UNWRITTEN;
  // Before it is compared with the cloud's copy, or loaded.
  if (!GameDataTool::ReturnOthersArchives()) co_return ServerError::PROGRESS_UNWRITTEN;
  // Not earlier: both returns with PROGRESS_UNWRITTEN leave the formerly remembered account in the
  // cache.
  GameDataTool::SetAccountID(account, accountType);
  KeepProfile();
  // Must be done before Enter calls CheckArchive, which looks at the cloud only if IsBind finds a
  // bound account.
  co_await UpdateBindInfo();
  co_return ServerError::SUCCESS;
}

// For a server that has forgotten the account.
void AccountManager::KeepProfile() {
  GameDataTool::CacheAccount(m_uid, NickName, ToText(Avatar));
  GameDataTool::SaveAccountData();
}

// Null for Internal and for the types without a manager here, Apple and TapTap; callers have to
// test for it.
IAccountManager* AccountManager::GetAccountManager(AccountType accountType) {
  if (accountType == AccountType::Google) return &GoogleManager::Instance();
  if (accountType == AccountType::Facebook) return &FacebookManager::Instance();
  return nullptr;
}

void AccountManager::OnLogin() {
  // The first automatic save thus comes a whole interval after the login.
  m_lastArchiveSaveTime = Time::UnscaledNow();
  m_isSavingTold = DataArchiveManager::Instance().CanWrite();  // the title tells it
  ViewModelManager::GetViewModel<AccountVM>().UpdateAccountInfo();
  EmailManager::Instance().GetAllEmail();
}

void AccountManager::Logout() {
  if (!IsLogin) return;
  // Sent before the fields are cleared, so that a listener called here still finds the old account
  // in them.
  EventManager_::Instance().DispatchEvent<AccountEvent::Logout>();
  if (m_loginAccMgr) m_loginAccMgr->Logout();
  m_loginAccMgr = nullptr;
  // This also disarms requests under way: the uid that they noted no longer matches, so their
  // answers don't touch the profile.
  m_uid = 0;
  NickName.clear();
  IsFirstLogin = false;
  Avatar = -1;
  IsLogin = false;
  m_bindAccountID.clear();
  GameDataTool::ClearAccountData();
}

Task<bool> AccountManager::DeleteAccount() {
  constexpr int kTries = 3;
  const int uid = m_uid;
  const int code = co_await Server().SendForCode(DeleteAccountRequest(), kTries);
  // If the account has changed meanwhile, the data on the device isn't that of the deleted one and
  // stays. The result still tells whether the server has deleted it.
  if (code != ServerError::SUCCESS || uid != m_uid) co_return code == ServerError::SUCCESS;
  GameDataTool::Reset();
  GameDataTool::ClearAccountID();
  GameDataTool::SaveAccountData();  // or the next start would try to log in with it
  co_return true;
}

// The archive of the account

Task<> AccountManager::CheckArchive() {
  // An account without a binding skips the cloud and just loads its data. For a bound one, a
  // failed check is repeated until it succeeds or hands over to a conflict or a download.
  while (IsBind()) {
    // C++ allows no co_await in a catch block, so the message is carried out of it and the waiting
    // is done below.
    std::string problem;
    try {
      const bool isConflict = co_await DataArchiveManager::Instance().CheckArchiveConflict();
      if (isConflict) {
        // The data isn't loaded here, since it depends on the choice; OnSolveConflict goes on from
        // there. The login itself completes meanwhile.
        UIManager::OpenView<FileSaveView>({.OnSolveConflict = {this, &AccountManager::OnSolveConflict}});
        co_return;
      }
      const bool isMissing = co_await DataArchiveManager::Instance().CheckArchiveUpdate();
      if (!isMissing) break;
      DataArchiveManager::Instance().DownloadCloudArchive();
      co_return;
    } catch (const std::exception& error) {
      problem = error.what();
    }
    Log::Error("Login Account {0} check archive failed\n. {1}", m_uid, problem);
    // The next try waits until the player has closed the box; otherwise a lasting failure would
    // open one box after another.
    const OpenedView box = UIManager::OpenView<MessageBox>(
        {.TitleKey = "Update_Archive_Tip", .ContentKey = "Update_Archive_Fail_Tip"});
    while (box.IsOpen()) co_await NextFrame();
  }
  co_await GameDataTool::InitAccountData();
}

Task<> AccountManager::OnSolveConflict(int choice) {
  constexpr int kKeepLocal = 0;
  // The local progress is loaded before SolveConflict runs; with the other choice, SolveConflict
  // alone is called.
  if (choice == kKeepLocal) co_await GameDataTool::InitAccountData();
  DataArchiveManager::Instance().SolveConflict(choice);
}

// Accounts of providers

Task<> AccountManager::UpdateBindInfo() {
  const int uid = m_uid;
  const auto answer =
      co_await Server().SendJsonAsync<UpdateBindInfoRespond>(UpdateBindInfoRequest()).OrNone();
  // A failed or empty answer keeps the bindings known so far, which is why the map is cleared only
  // after this test.
  if (answer.respond.code != ServerError::SUCCESS || !answer.respond.data || uid != m_uid) co_return;
  m_bindAccountID.clear();
  for (const auto& [type, id] : *answer.respond.data) m_bindAccountID[AccountType(type)] = id;
}

Task<int> AccountManager::BindAccount(AccountType accountType) {
  IAccountManager* provider = GetAccountManager(accountType);
  if (!provider) co_return ServerError::BIND_UNKNOW_ERROR;
  const LoginResult result = co_await provider->Login();
  if (result != LoginResult::Success) {
    provider->Logout();
    co_return ServerError::BIND_UNKNOW_ERROR;
  }
  const BindRequest request{static_cast<int>(accountType), provider->GetUID(), m_uid};
  // Noted before the request: with a binding that was already known, a refusal can't be put down
  // to a lost answer.
  const bool isNew = !GetBindAccountID(accountType);
  int code = co_await Server().SendForCode(request);
  if (code == ServerError::DORV_TOKEN_ALREADY_BINDED && isNew) {
    // To this very player, if the answer to an earlier try got lost.
    co_await UpdateBindInfo();
    // The server's own list decides. The same user id there means that the earlier try did
    // succeed; another id, or none, leaves the error in place.
    if (GetBindAccountID(accountType) == request.third_token) code = ServerError::SUCCESS;
  }
  // After a lost answer, UpdateBindInfo has already entered the id, and try_emplace leaves that
  // entry as it is.
  if (code == ServerError::SUCCESS && m_uid == request.uid)
    m_bindAccountID.try_emplace(accountType, request.third_token);
  // The provider was needed just for its user id, so its session ends whether the binding worked
  // or not.
  provider->Logout();
  co_return code;
}

std::optional<std::string> AccountManager::GetBindAccountID(AccountType accountType) const {
  // Answered from m_uid and not from the map, so Internal has an id even when IsBind is false;
  // while logged out it is the text 0.
  if (accountType == AccountType::Internal) return ToText(m_uid);
  const auto found = m_bindAccountID.find(accountType);
  return found == m_bindAccountID.end() ? std::nullopt : std::optional(found->second);
}

// Profile. An answer counts only for the account that asked.

Task<int> AccountManager::CheckNameFormat(std::string name) {
  const auto keys = ServerKeys::Load();
  ChangeNameRequest request{
      .msg = name, .app_key = keys->NameCheckKey, .account = ToText(m_uid), .ip = "127.0.0.1", .tpid = 1};
  // The signature is made from the filled request, so a field that is added has to be set before
  // this line.
  request.sign = keys->GenerateSign(request);
  const auto answer = co_await Server().SendJsonAsync<ChangeNameRespond>(request).OrNone();
  // A non-zero action outweighs the code and becomes -1, which JudgeName turns into
  // CHANGENAME_NAME_ILLEGAL.
  co_return answer.respond.data.action != 0 ? -1 : answer.respond.code;
}

Task<int> AccountManager::JudgeName(std::string name, bool isIgnoreFormat) {
  const int uid = m_uid;
  int verdict = 0;
  if (!isIgnoreFormat) verdict = co_await CheckNameFormat(name);
  // Without this, SetNickName would go on to send the name for the account that is logged in now.
  if (uid != m_uid) co_return ServerError::INTERNET_ERROR;  // the name was for another account
  switch (verdict) {
    case 0:
      co_return ServerError::SUCCESS;
    case -1:
      co_return ServerError::CHANGENAME_NAME_ILLEGAL;
    case -400:
      co_return ServerError::CHANGENAME_BADREQUEST;
    case -500:
      co_return ServerError::CHANGENAME_SERVER_ERROR;
    default:
      co_return ServerError::CHANGENAME_NOTHINGFOUND;
  }
}

Task<int> AccountManager::SetNickName(std::string name, bool isIgnoreFormat) {
  const int uid = m_uid;
  const ModifyNicknameRequest request{name};
  int code = co_await JudgeName(name, isIgnoreFormat);
  if (code == ServerError::SUCCESS) code = co_await Server().SendForCode(request);
  // The caller gets the server's code even if the account has changed, but the new account's
  // profile stays untouched.
  if (code != ServerError::SUCCESS || uid != m_uid) co_return code;
  NickName = name;
  KeepProfile();
  EventManager_::Instance().DispatchEvent<AccountEvent::OnSetNicknameCompleted>();
  co_return code;
}

Task<int> AccountManager::SetAvatar(int id) {
  const int uid = m_uid;
  const ModifyAvatarRequest request{ToText(id)};
  const int code = co_await Server().SendForCode(request);
  if (code != ServerError::SUCCESS || uid != m_uid) co_return code;
  Avatar = id;
  KeepProfile();
  co_return code;
}

Task<int> AccountManager::SetFlagAndName(std::string mflag) {
  const int uid = m_uid;
  // The request holds avatar, flag and name together, so the current two go along. KeepProfile
  // isn't needed afterwards, as it doesn't store the flag.
  const ModifgFlagAndAccountRequest request{ToText(Avatar), mflag, NickName};
  const int code = co_await Server().SendForCode(request);
  if (code == ServerError::SUCCESS && uid == m_uid) Flag = mflag;
  co_return code;
}

Task<int> AccountManager::SetFlagAndNameBoth(std::string mflag, std::string name, bool isIgnoreFormat) {
  const int uid = m_uid;
  int code = co_await JudgeName(name, isIgnoreFormat);
  if (code == ServerError::SUCCESS) {
    // Built after the name has been judged, so a refused name holds back the flag as well.
    const ModifgFlagAndAccountRequest request{ToText(Avatar), mflag, name};
    code = co_await Server().SendForCode(request);
  }
  if (code != ServerError::SUCCESS || uid != m_uid) co_return code;
  Flag = mflag;
  NickName = name;
  KeepProfile();
  EventManager_::Instance().DispatchEvent<AccountEvent::OnSetNicknameCompleted>();
  co_return code;
}

// Unlike SetNickName, it doesn't have the name judged and sends no event about it.
Task<int> AccountManager::InitAvatarAndNickname(int avatar, std::string nickname) {
  const int uid = m_uid;
  const ModifyAvatarAndNickname request{ToText(avatar), nickname};
  const int code = co_await Server().SendForCode(request);
  if (code != ServerError::SUCCESS || uid != m_uid) co_return code;
  Avatar = avatar;
  NickName = nickname;
  KeepProfile();
  co_return code;
}

// While logged in

void AccountManager::OnFrame() {
  UpdateEnergy();
  UpdateArchiveSave();
  TellOfFailedSaves();
}

void AccountManager::UpdateEnergy() {
  // Cleared first, so that the early returns leave no old countdown behind.
  EnergyRecoveryLeftTime = 0;
  // IsLogin can be true without loaded data, since CheckArchive returns early on a conflict or a
  // download.
  if (!IsLogin || !GameDataTool::HasData()) return;
  const ROIGlobalConfig& config = ROIGlobalConfig::Get();
  const int energy = GameDataTool::GetEnergy();
  const int64_t now = Server().ServerTimestamp, interval = config.EnergyRecoveryTime;
  // While the energy is full, the start moves along with the time, so the first point after
  // spending takes a whole interval. An interval of 0 must not reach the division below.
  if (energy >= config.MaxEnergy || interval <= 0) return GameDataTool::SetAddEnergyTime(now);

  // A clock that was set back makes these negative: the stored time then comes nearer, and nothing is won.
  const int64_t elapsed = now - GameDataTool::GetLastAddEnergyTime(), begun = elapsed % interval;
  // With an interval of 300 and 750 seconds elapsed, 150 of the current interval have passed and
  // 150 are left.
  EnergyRecoveryLeftTime = static_cast<int>(interval - begun);
  if (elapsed >= 0 && elapsed < interval) return;
  // Keeps the interval that has begun: in the same example 2 points are due, and the stored time
  // becomes now - 150 rather than now.
  GameDataTool::SetAddEnergyTime(now - begun);
  // Limited to what is missing before the cast to int, so a long absence can't push the energy
  // past the maximum.
  const int64_t points = std::min<int64_t>(elapsed / interval, config.MaxEnergy - energy);
  GameDataTool::AddEnergy(static_cast<int>(points), PropComeFromType::Recovery);
}

void AccountManager::UpdateArchiveSave() {
  const float now = Time::UnscaledNow();
  if (!IsLogin || now - m_lastArchiveSaveTime <= GlobalSetting::Get().ArchiveSaveIntervalTime) return;
  // Set before the save, so that after a failure the next try waits for the interval and doesn't
  // come with the next frame.
  m_lastArchiveSaveTime = now;
  UIUtilities::SaveAsyncAndTip();
}

// Once when the disk is full, and once when there is room again.
void AccountManager::TellOfFailedSaves() {
  const auto& archives = DataArchiveManager::Instance();
  if (!IsLogin || !GameDataTool::HasData() || archives.IsSaving()) return;
  const bool isSaved = !archives.IsUnwritten(*GameDataTool::Record());
  // m_isSavingTold holds what was last told, so a lasting state gives one tip. Good news also
  // needs CanWrite: a written record alone doesn't show that the next save will fit.
  if (isSaved == m_isSavingTold || (isSaved && !archives.CanWrite())) return;
  m_isSavingTold = isSaved;
  UIUtilities::ShowTip(isSaved ? "Save_Archive_Success" : "Save_Archive_Fail");
}

}  // namespace game
