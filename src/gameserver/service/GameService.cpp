/*
 * Turns a request's name, JSON and token into a JSON answer. The constructor fills a table from
 * request names to handlers, and Answer looks the name up, finds the caller by the token's digest
 * and runs the handler, all under one mutex. Handlers therefore share m_caller and m_isOusted,
 * which hold for a single request. They change the player's record in memory first and then write
 * it to disk through Save, or through SaveOrUndo where a gift is at stake. SendMail is the other
 * way in and takes the same mutex itself.
 */
#include "gameserver/service/GameService.h"

#include <ctime>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/Crypto.h"
#include "online/ServerError.h"
#include "online/mail/EmailManager.h"

namespace game {

namespace {

// Mails that every new player finds, in the built-in resource "Server/WelcomeMails".
class WelcomeMails : public DataAsset {
 public:
  std::vector<EmailGetResponse::Data> mails;
  FIELDS(WelcomeMails, mails)
};
REGISTER_ASSET(WelcomeMails)

std::vector<EmailGetResponse::Data> LoadWelcome() {
  const auto asset = Assets::LoadBuiltIn<WelcomeMails>("Server/WelcomeMails");
  // Without the resource new players simply start with an empty mailbox.
  return asset ? asset->mails : std::vector<EmailGetResponse::Data>();
}

// What players can redeem, each once, in the built-in resource "Server/GiftCodes".
class GiftCodes : public DataAsset {
 public:
  std::vector<Gift> codes;
  FIELDS(GiftCodes, codes)
};
REGISTER_ASSET(GiftCodes)

std::vector<Gift> LoadGiftCodes() {
  const auto asset = Assets::LoadBuiltIn<GiftCodes>("Server/GiftCodes");
  // Without the resource the list is empty, and Redeem finds every code invalid.
  return asset ? asset->codes : std::vector<Gift>();
}

// Whether DeleteReadMails may drop the mail. One that was read but still has items to claim stays,
// so that clearing the mailbox can't cost the player a gift.
bool IsDone(const EmailGetResponse::Data& mail) {
  return mail.status == EmailManager::Claimed ||
         (mail.status == EmailManager::WasRead && mail.item_list.empty());
}

CommonRespond Code(int code) { return {.code = code}; }

}  // namespace

// Members are initialised in the order of their declaration in the header, not of this list.
// storage and m_folder come before m_players there, so they copy the folder's name before it is
// moved away. The result of ServerKeys::Load is dereferenced unchecked, so the keys have to be
// there.
GameService::GameService(std::string folder)
    : storage(folder + "/storage"),
      m_folder(folder),
      m_giftCodes(LoadGiftCodes()),
      m_keys(*ServerKeys::Load()),
      m_welcome(LoadWelcome()),
      m_players(std::move(folder)) {
  // False marks requests that are answered without a valid token, such as those by which a player
  // gets one. Handlers added with true may use m_caller without a check; those added with false
  // must not rely on it.
  Add(&GameService::Register, false);
  Add(&GameService::Login, false);
  Add(&GameService::ThirdLogin, false);
  Add(&GameService::GetStatus, false);
  Add(&GameService::GetVersion, false);
  Add(&GameService::Bind, true);
  Add(&GameService::GetBindings, true);
  Add(&GameService::SetNickname, true);
  Add(&GameService::SetAvatar, true);
  Add(&GameService::SetProfile, true);
  Add(&GameService::SetFlag, true);
  Add(&GameService::CheckName, true);
  Add(&GameService::DeleteAccount, true);
  Add(&GameService::Beat, true);
  Add(&GameService::GetMails, true);
  Add(&GameService::ReadMail, true);
  Add(&GameService::ClaimMail, true);
  Add(&GameService::ClaimMails, true);
  Add(&GameService::DeleteMail, true);
  Add(&GameService::DeleteReadMails, true);
  Add(&GameService::Redeem, true);
  Add(&GameService::LendStorage, true);
  // A letter is accepted from someone who can't log in, too.
  Add(&GameService::TakeAdvice, false);
  Add(&GameService::GetGlobalData, true);
  Add(&GameService::GetItems, true);
  Add(&GameService::GetPacks, true);
  Add(&GameService::GetSales, true);
  Add(&GameService::GetWheel, true);
  Add(&GameService::GetSeasonBoard, true);
  Add(&GameService::GetLevelBoard, true);
  Add(&GameService::GetOwnSeasonRank, true);
  Add(&GameService::GetOwnLevelRank, true);
  Add(&GameService::GetOwnRanks, true);
  Add(&GameService::TakeScore, true);
  Add(&GameService::GetChallenge, true);
  Add(&GameService::GetChallengeBoard, true);
  Add(&GameService::TakeChallengeScore, true);
}

// The request's type name is the key in the table, so two handlers for one request type can't
// coexist: the later would replace the earlier.
template <class TRequest, class TRespond>
void GameService::Add(TRespond (GameService::*answer)(const TRequest&), bool needsLogin) {
  // The handler outlives this call, so it copies the method pointer and the flag. It runs inside
  // Answer, with the mutex held and m_caller set for this request.
  m_handlers[TypeOf<TRequest>().name] = [=, this](const std::string& json) {
    // The two codes let the game tell a login that another device has ended from a token that is
    // unknown here.
    if (needsLogin && !m_caller)
      return ToJson(Code(m_isOusted ? ServerError::DORV_ACCOUNT_GAMING_ANOTHER_DEVICE
                                    : ServerError::TOKEN_ERROR_OR_EXCEED));
    TRequest request;
    // A request without a body keeps the default values of its record.
    if (!json.empty()) FromJson(json, request);
    return ToJson((this->*answer)(request));
  };
}

std::string GameService::Answer(const std::string& request, const std::string& json, std::string_view token) {
  // Held until the handler has returned, so requests run one after another and no handler locks
  // anything itself.
  const std::lock_guard lock(m_mutex);
  const auto handler = m_handlers.find(request);
  if (handler == m_handlers.end()) {
    Log::Warning("The server has no answer to {0} yet.", request);
    return ToJson(Code(ServerError::SERVER_NOT_EXIST));
  }
  // Players' records hold the digest of the token and not the token, so the comparison is between
  // digests.
  const std::string digest = Md5(token);
  // Set anew for each request, to null if nobody has this token. The pointer leads into m_players
  // and isn't meant to outlast the request.
  m_caller = m_players.FindIf([&](const PlayerFile& player) { return player.tokenDigest == digest; });
  // The ended logins are kept in memory only. After a restart an ousted device gets the plain
  // token error instead.
  m_isOusted = m_endedLogins.contains(digest);
  return handler->second(json);
}

// Unix time in seconds; mails count in milliseconds and multiply it by 1000. Both parts can be
// read without the mutex.
int64_t GameService::Now() const { return std::time(nullptr) + clockShift; }

// Needs a caller, so only handlers that require a login may use it. When the write fails the
// change stays in memory and is tried again at a later Beat, though this answer reports an error.
CommonRespond GameService::Save() {
  return Code(m_players.Save(*m_caller) ? ServerError::SUCCESS : ServerError::UNKOWN_ERROR);
}

// For gifts: the server's next start would give one again that the disk doesn't know to be taken.
CommonRespond GameService::SaveOrUndo(const PlayerFile& before) {
  const CommonRespond respond = Save();
  // Puts back the whole record, so pointers into it, such as one from FindMail, must not be used
  // afterwards. The uid is still noted as unsaved, and the next Beat writes the restored state.
  if (respond.code != ServerError::SUCCESS) *m_caller = before;
  return respond;
}

// Accounts

RegisterRespond GameService::Register(const RegisterRequest& request) {
  if (request.account.empty() || request.password.empty()) return {.code = ServerError::USERNAME_PWD_REQUIRE};
  if (m_players.FindIf([&](const PlayerFile& player) { return player.account == request.account; }))
    return {.code = ServerError::USERNAME_EXISTED};
  PlayerFile& player = m_players.Add();
  player.account = request.account;
  // Login joins account and password in the same way. A change to either place alone, or to a
  // stored account name, would shut the player out.
  player.passwordDigest = Md5(request.account + request.password);
  player.nick_name = request.nick_name;
  player.avatar = request.avatar;
  // Each player gets copies, with ids and times of their own: three welcome mails become 1, 2 and
  // 3.
  for (const auto& mail : m_welcome) Deliver(player, mail);
  // If the write fails the player exists in memory all the same, and a later Beat tries the disk
  // again. Registering hands out no token; the game has to log in next.
  m_players.Save(player);
  return {.code = ServerError::SUCCESS, .data = {.uid = player.uid}};
}

LoginRespond GameService::Login(const LoginRequest& request) {
  PlayerFile* player =
      m_players.FindIf([&](const PlayerFile& player) { return player.account == request.account; });
  if (!player) return {.code = ServerError::USERNAME_ERROR};
  // The digest covers the account as well, so equal passwords of two players give different
  // digests.
  if (player->passwordDigest != Md5(request.account + request.password))
    return {.code = ServerError::USER_PASSWORD_ERROR};
  return LogIn(*player);
}

LoginRespond GameService::ThirdLogin(const ThirdLoginRequest& request) {
  // Type and token must both match in the same binding. Bind refuses a pair that anyone already
  // has, so there is at most one such player.
  PlayerFile* player = m_players.FindIf([&](const PlayerFile& player) {
    return std::any_of(player.bindings.begin(), player.bindings.end(), [&](const auto& binding) {
      return binding.account_type == request.account_type && binding.third_token == request.third_token;
    });
  });
  return player ? LogIn(*player) : LoginRespond{.code = ServerError::DORV_ACCOUNT_UNBINDED};
}

// Ends the login of any other device.
LoginRespond GameService::LogIn(PlayerFile& player) {
  LoginRespond respond{.code = ServerError::SUCCESS};
  LoginData& data = respond.data;
  data.token = NewGuid();
  // Has to come before the next line overwrites the old digest, or the other device would get the
  // plain token error instead of hearing that it was ousted.
  m_endedLogins.insert(player.tokenDigest);
  // The token itself goes out only in this answer. The record has room for one digest, which is
  // why a player has one login at a time.
  player.tokenDigest = Md5(data.token);
  m_players.Save(player);
  data.uid = player.uid;
  // Leaves out expired mails as GetMails does, so the number fits the list that the game will see.
  data.new_mail_num = static_cast<int>(std::ranges::count_if(player.mails, [this](const auto& mail) {
    return mail.status == EmailManager::Unread && !IsExpired(mail);
  }));
  data.nick_name = player.nick_name;
  data.avatar = player.avatar;
  data.flag = player.flag;
  data.time_stamp = Now();
  data.in_black_list = player.in_black_list;
  return respond;
}

// Keeps two rules: a pair of type and token belongs to one player, and a player has one binding of
// each type. For a caller with type 1 and token "a", binding 1 and "a" again fails by the first
// rule, and 1 and "b" by the second.
CommonRespond GameService::Bind(const BindRequest& request) {
  if (request.uid != m_caller->uid || request.third_token.empty())
    return Code(ServerError::DORV_INVALID_PARAMETER);
  const auto isSameType = [&](const auto& binding) { return binding.account_type == request.account_type; };
  const auto isSame = [&](const auto& binding) {
    return isSameType(binding) && binding.third_token == request.third_token;
  };
  // The search includes the caller, so repeating one's own binding is refused too.
  if (m_players.FindIf([&](const PlayerFile& player) {
        return std::any_of(player.bindings.begin(), player.bindings.end(), isSame);
      }))
    return Code(ServerError::DORV_TOKEN_ALREADY_BINDED);
  auto& bindings = m_caller->bindings;
  if (std::any_of(bindings.begin(), bindings.end(), isSameType))
    return Code(ServerError::DORV_ACCOUNT_TYPE_ALREADY_BINDED);
  bindings.push_back({request.account_type, request.third_token});
  return Save();
}

UpdateBindInfoRespond GameService::GetBindings(const UpdateBindInfoRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_caller->bindings};
}

// The caller is left out, so that SetProfile and SetFlag can change the avatar while sending the
// old name again. Names are compared exactly, letter case included.
bool GameService::IsTaken(const std::string& nickname) {
  return m_players.FindIf(
      [&](const PlayerFile& player) { return &player != m_caller && player.nick_name == nickname; });
}

CommonRespond GameService::SetNickname(const ModifyNicknameRequest& request) {
  if (IsTaken(request.nick_name)) return Code(ServerError::NICKNAME_EXISTED);
  m_caller->nick_name = request.nick_name;
  return Save();
}

CommonRespond GameService::SetAvatar(const ModifyAvatarRequest& request) {
  m_caller->avatar = request.avatar;
  return Save();
}

CommonRespond GameService::SetProfile(const ModifyAvatarAndNickname& request) {
  if (IsTaken(request.nick_name)) return Code(ServerError::NICKNAME_EXISTED);
  m_caller->avatar = request.avatar;
  m_caller->nick_name = request.nick_name;
  return Save();
}

CommonRespond GameService::SetFlag(const ModifgFlagAndAccountRequest& request) {
  if (IsTaken(request.nick_name)) return Code(ServerError::NICKNAME_EXISTED);
  m_caller->avatar = request.avatar;
  m_caller->flag = request.flag;
  m_caller->nick_name = request.nick_name;
  return Save();
}

// The service that checks names has codes of its own; it finds nothing wrong with any.
ChangeNameRespond GameService::CheckName(const ChangeNameRequest& request) {
  constexpr int kAccepted = 0, kBadRequest = -400;
  // The signature is worked out again from the request and has to equal the one sent. Whether
  // another player has the name isn't asked here but in IsTaken, when the name is set.
  const bool isSigned =
      request.app_key == m_keys.NameCheckKey && request.sign == m_keys.GenerateSign(request);
  return {.code = isSigned ? kAccepted : kBadRequest};
}

// The emptied record has no token digest, bindings or scores. The token stops working with the
// next request, the bindings can be used by another player, and the boards no longer show this
// one.
CommonRespond GameService::DeleteAccount(const DeleteAccountRequest&) {
  *m_caller = {.uid = m_caller->uid};  // nobody gets this uid again
  return Save();
}

// Start-up

// The game sends it all the time, so a disk that has room again is soon found.
HeartbeatRespond GameService::Beat(const HeartbeatRequest&) {
  m_players.SaveAgain();
  return {.code = ServerError::SUCCESS, .data = {.utc_second = Now()}};
}

ServerStatusRespond GameService::GetStatus(const ServerStatusRequest&) {
  return {.code = ServerError::SUCCESS, .data = 1};
}

// There is never anything newer than what the game has.
GetLatestVersionRespond GameService::GetVersion(const GetLatestVersionRequest& request) {
  return {.code = ServerError::SUCCESS, .data = {.hot_app_version = request.app_version}};
}

// The shop

GlobalDataResponse GameService::GetGlobalData(const GlobalDataRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_offers->global};
}

ShopItemConfigGetResponse GameService::GetItems(const ShopItemConfigGetRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_offers->items};
}

ShopPackageConfigGetResponse GameService::GetPacks(const ShopPackageConfigGetRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_offers->packs};
}

ShopSalePackConfigDataResponse GameService::GetSales(const ShopSalePackConfigDataRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_offers->sales};
}

TurnTableDataGetResponse GameService::GetWheel(const TurnTableDataGetRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_offers->wheel};
}

// Mails

void GameService::SendMail(int uid, EmailGetResponse::Data mail) {
  // The mutex isn't recursive, and handlers already hold it. They must call Deliver directly, as
  // Register does, and never this method.
  const std::lock_guard lock(m_mutex);
  PlayerFile* player = m_players.Find(uid);
  // A mail to an unknown uid is dropped without a word.
  if (!player) return;
  Deliver(*player, std::move(mail));
  m_players.Save(*player);
}

// Gives the mail its id and times and appends it. It neither locks nor saves; both are left to the
// caller.
void GameService::Deliver(PlayerFile& player, EmailGetResponse::Data mail) {
  // 30 days in milliseconds are 2,592,000,000, more than a 32-bit int holds, hence the ll on the
  // first factor.
  constexpr int64_t kKept = 30ll * 24 * 3600 * 1000;
  // Mails are only ever appended, so the last has the highest id. With 1, 2 and 5 left in the box
  // the next one is 6.
  mail.id = player.mails.empty() ? 1 : player.mails.back().id + 1;
  mail.send_time = Now() * 1000;
  mail.expire_time = mail.send_time + kKept;
  player.mails.push_back(std::move(mail));
}

bool GameService::IsExpired(const EmailGetResponse::Data& mail) const {
  // A mail is gone from the very millisecond of its expiry, not after it.
  return mail.expire_time <= Now() * 1000;
}

EmailGetResponse GameService::GetMails(const EmailGetRequest&) {
  // Filters a copy, so expired mails are hidden from the game but stay in the player's file.
  auto mails = m_caller->mails;
  std::erase_if(mails, [this](const auto& mail) { return IsExpired(mail); });
  return {.code = ServerError::SUCCESS, .data = mails};
}

// Null if the caller has no mail with this id. The pointer leads into the vector and ends with any
// change to its length.
EmailGetResponse::Data* GameService::FindMail(int id) {
  for (auto& mail : m_caller->mails)
    if (mail.id == id) return &mail;
  return nullptr;
}

CommonRespond GameService::ReadMail(const EmailReadRequest& request) {
  EmailGetResponse::Data* mail = FindMail(request.id);
  if (!mail) return Code(ServerError::DORV_MAIL_INVALID);
  // The status is only ever raised, so reading a mail whose status is already higher doesn't set
  // it back.
  mail->status = std::max<int>(mail->status, EmailManager::WasRead);
  return Save();
}

CommonRespond GameService::ClaimMail(const EmailAttachRequest& request) {
  EmailGetResponse::Data* mail = FindMail(request.id);
  if (!mail) return Code(ServerError::DORV_MAIL_INVALID);
  if (mail->status == EmailManager::Claimed) return Code(ServerError::DORV_MAIL_ATTACHED);
  // Must be taken before the status changes, or there would be nothing to go back to if the disk
  // fails.
  const PlayerFile before = *m_caller;
  mail->status = EmailManager::Claimed;
  return SaveOrUndo(before);
}

EmailPatchAttachRespon GameService::ClaimMails(const EmailPatchAttachRequest& request) {
  const PlayerFile before = *m_caller;
  EmailPatchAttachRespon respond;
  // Ids that are unknown or already claimed are skipped without an error. For the list 3, 3, 9
  // without a mail 9, only a single 3 is reported as valid.
  for (const int id : request.id_list) {
    EmailGetResponse::Data* mail = FindMail(id);
    if (!mail || mail->status == EmailManager::Claimed) continue;
    mail->status = EmailManager::Claimed;
    respond.data.valid_id_list.push_back(id);
  }
  // One write covers the whole batch: either all of its claims last or none does.
  respond.code = SaveOrUndo(before).code;
  return respond;
}

CommonRespond GameService::DeleteMail(const EmailDeleteRequest& request) {
  const auto isIt = [&](const auto& mail) { return mail.id == request.id; };
  // Nothing erased means that the id was unknown, and the file needn't be written.
  if (std::erase_if(m_caller->mails, isIt) == 0) return Code(ServerError::DORV_MAIL_INVALID);
  return Save();
}

CommonRespond GameService::DeleteReadMails(const EmailPatchDeleteRequest&) {
  std::erase_if(m_caller->mails, IsDone);
  return Save();
}

ExchangeCodeRespond GameService::Redeem(const ExchangeCodeRequest& request) {
  // The offered codes are searched first, so a code that is no longer offered is invalid even for
  // those who redeemed it.
  const auto gift = std::ranges::find(m_giftCodes, request.code, &Gift::code);
  if (gift == m_giftCodes.end()) return {.code = ServerError::DORV_REDEEM_CODE_INVALID};
  if (std::ranges::count(m_caller->redeemedCodes, request.code)) {
    // The first answer may have been lost. Only the game knows whether the gift has come.
    const bool isRepeated = std::ranges::count(m_caller->repeatedCodes, request.code);
    // A code found only in redeemedCodes answers with an empty gift. Those redeemed below stand in
    // both lists, so asking again brings their gift once more along with the code for redeemed.
    return {.code = ServerError::DORV_REDEEM_CODE_REDEEMED, .data = isRepeated ? *gift : Gift()};
  }
  // The copy lets a failed write take the code out of both lists again, so the player can retry.
  const PlayerFile before = *m_caller;
  m_caller->redeemedCodes.push_back(request.code);
  m_caller->repeatedCodes.push_back(request.code);
  return {.code = SaveOrUndo(before).code, .data = *gift};
}

// Cloud save and support

GetOSSTokenRespond GameService::LendStorage(const GetOSSTokenRequest&) {
  // The security token is the part that storage knows and ties to the uid. The secret is random
  // and isn't kept here. The expiry is sent as text, in seconds.
  return {.code = ServerError::SUCCESS,
          .data = {.access_key_id = ToText(m_caller->uid),
                   .access_key_secret = NewGuid(),
                   .expiration = ToText(Now() + Storage::kTokenLife),
                   .security_token = storage.LendToken(m_caller->uid, Now())}};
}

// Each letter becomes a file, for whoever runs the server to read.
CommonRespond GameService::TakeAdvice(const SendAdviceRequest& request) {
  // No login is needed, so the uid in the file's name is the one in the request and not that of
  // m_caller.
  const bool isKept =
      WriteFile(Format("{0}/advice/{1}-{2}.json", m_folder, Now(), request.uid), ToJson(request));
  return Code(isKept ? ServerError::SUCCESS : ServerError::UNKOWN_ERROR);
}

}  // namespace game
