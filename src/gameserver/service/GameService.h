// What the stand-in for the game server answers: accounts, logins, profiles, mails, the shop, ranks, and what
// the game asks when it starts. To answer one more request, write its Answer and name it in the constructor.
#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

#include "gameserver/service/PlayerFile.h"
#include "gameserver/service/ServedChallenge.h"
#include "gameserver/service/ShopOffers.h"
#include "gameserver/service/Storage.h"
#include "online/ServerKeys.h"

namespace game {

class GameService {
 public:
  // Main thread. It keeps the players' files in the folder.
  explicit GameService(std::string folder);

  // The answer to a request's record, both as JSON. Any thread.
  std::string Answer(const std::string& request, const std::string& json, std::string_view token);

  // Its id and its times are filled in.
  void SendMail(int uid, EmailGetResponse::Data mail);

  int64_t Now() const;

  Storage storage;
  std::atomic<int> clockShift = 0;  // seconds that its clock is ahead, for tests

 private:
  using Handler = std::function<std::string(const std::string& json)>;
  template <class TRequest, class TRespond>
  void Add(TRespond (GameService::*answer)(const TRequest&), bool needsLogin);
  CommonRespond Save();
  CommonRespond SaveOrUndo(const PlayerFile& before);
  void Deliver(PlayerFile& player, EmailGetResponse::Data mail);
  EmailGetResponse::Data* FindMail(int id);
  bool IsExpired(const EmailGetResponse::Data& mail) const;
  LoginRespond LogIn(PlayerFile& player);
  bool IsTaken(const std::string& nickname);

  RegisterRespond Register(const RegisterRequest& request);
  LoginRespond Login(const LoginRequest& request);
  LoginRespond ThirdLogin(const ThirdLoginRequest& request);
  CommonRespond Bind(const BindRequest& request);
  UpdateBindInfoRespond GetBindings(const UpdateBindInfoRequest& request);
  CommonRespond SetNickname(const ModifyNicknameRequest& request);
  CommonRespond SetAvatar(const ModifyAvatarRequest& request);
  CommonRespond SetProfile(const ModifyAvatarAndNickname& request);
  CommonRespond SetFlag(const ModifgFlagAndAccountRequest& request);
  ChangeNameRespond CheckName(const ChangeNameRequest& request);
  CommonRespond DeleteAccount(const DeleteAccountRequest& request);

  HeartbeatRespond Beat(const HeartbeatRequest& request);
  ServerStatusRespond GetStatus(const ServerStatusRequest& request);
  GetLatestVersionRespond GetVersion(const GetLatestVersionRequest& request);

  EmailGetResponse GetMails(const EmailGetRequest& request);
  CommonRespond ReadMail(const EmailReadRequest& request);
  CommonRespond ClaimMail(const EmailAttachRequest& request);
  EmailPatchAttachRespon ClaimMails(const EmailPatchAttachRequest& request);
  CommonRespond DeleteMail(const EmailDeleteRequest& request);
  CommonRespond DeleteReadMails(const EmailPatchDeleteRequest& request);
  ExchangeCodeRespond Redeem(const ExchangeCodeRequest& request);

  GetOSSTokenRespond LendStorage(const GetOSSTokenRequest& request);
  CommonRespond TakeAdvice(const SendAdviceRequest& request);

  GlobalDataResponse GetGlobalData(const GlobalDataRequest& request);
  ShopItemConfigGetResponse GetItems(const ShopItemConfigGetRequest& request);
  ShopPackageConfigGetResponse GetPacks(const ShopPackageConfigGetRequest& request);
  ShopSalePackConfigDataResponse GetSales(const ShopSalePackConfigDataRequest& request);
  TurnTableDataGetResponse GetWheel(const TurnTableDataGetRequest& request);

  // GameServiceRanks.cpp
  GetGlobalRankDataRespond GetSeasonBoard(const GetGlobalRankDataRequest& request);
  GetGlobalRankDataRespond GetLevelBoard(const GetLevelRankDataRequest& request);
  GetPlayerGlobalRankDataRespond GetOwnSeasonRank(const GetPlayerGlobalRankDataRequest& request);
  GetPlayerLevelRankDataRespond GetOwnLevelRank(const GetPlayerLevelRankDataRequest& request);
  GetPlayerAllRankDataRespond GetOwnRanks(const GetPlayerAllRankDataRequest& request);
  GetPlayerLevelRankDataRespond TakeScore(const UploadPlayerScoreRequest& request);
  ChallengeConfigDataResponse GetChallenge(const ChallengeConfigDataRequest& request);
  ChallengeDailyRankDataResponse GetChallengeBoard(const ChallengeDailyRankDataRequest& request);
  CommonRespond TakeChallengeScore(const ChallengeUploadScoreRequest& request);

  const ChallengeData m_challenge = ServedChallenge::Load();
  const std::shared_ptr<const ShopOffers> m_offers = ShopOffers::Load();
  const std::string m_folder;
  const std::vector<Gift> m_giftCodes;
  const ServerKeys m_keys;
  const std::vector<EmailGetResponse::Data> m_welcome;
  std::unordered_map<std::string, Handler> m_handlers;
  std::mutex m_mutex;  // guards what follows
  PlayerFiles m_players;
  PlayerFile* m_caller = nullptr;       // who is logged in with the request's token
  bool m_isOusted = false;              // who asks was logged in until another device came
  std::set<std::string> m_endedLogins;  // digests of their tokens
};

}  // namespace game
