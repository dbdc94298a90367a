/*
 * Checks how ServerManager sends requests and reads their answers. Three tests use Listener, which
 * serves Http itself, keeps each request and hands out prepared answers, so that addresses,
 * headers and bodies can be compared exactly. The clock test talks to the stage's server instead,
 * and delays, shifts or spoils its answers. ServerManager is a single shared instance whose token,
 * timestamp and address last from one step to the next, so the steps within a test depend on their
 * order.
 */
#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/events/AccountEvent.h"
#include "engine/net/Http.h"
#include "engine/scene/World.h"
#include "online/ServerError.h"
#include "online/ServerKeys.h"
#include "online/messages/AccountMessages.h"
#include "online/messages/MailMessages.h"
#include "online/messages/RankMessages.h"
#include "online/messages/ShopMessages.h"
#include "tests/online/OnlineStage.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace {

// Answers in the server's place, and keeps what it was asked.
struct Listener : OnlineStage {
  std::vector<HttpRequest> heard;
  std::vector<HttpAnswer> answers;  // in turn; then empty ones
  Listener() {
    // The handler captures this, so it may only be called while the Listener lives.
    Http::Serve([this](const HttpRequest& request) {
      heard.push_back(request);
      // Requests nobody prepared for, such as the heartbeat after a login, get status 200 and an
      // empty body.
      if (answers.empty()) return HttpAnswer{.status = 200};
      const HttpAnswer answer = answers.front();
      answers.erase(answers.begin());
      return answer;
    });
  }
  std::vector<std::string> TakeUrls() {
    std::vector<std::string> urls;
    // Taking the list also empties it, so each call gives only the addresses asked since the last
    // one.
    for (const HttpRequest& request : std::exchange(heard, {})) urls.push_back(request.url);
    return urls;
  }
};

// The kind of failure decides what follows: an unknown host sends the next try to the backup
// address, while a refused connection is tried again at the same one.
const HttpAnswer kUnknownHost{.failure = HttpFailure::UnknownHost,
                              .error = "Cannot resolve destination host"};
const HttpAnswer kRefused{.failure = HttpFailure::NoConnection, .error = "refused"};
HttpAnswer Saying(std::string body) { return {.status = 200, .body = std::move(body)}; }

}  // namespace

template <class... Requests>
void ExpectAddresses() {
  const auto table = CfgManager::GetTable<ServerConfigTable>();
  // Uses EXPECT rather than ASSERT, so that one run names all the requests without a record.
  for (const std::string& name : {TypeOf<Requests>().name...}) EXPECT_TRUE(table.GetRecord(name)) << name;
}

TEST(ServerManager, EveryRequestHasAnAddress) {
  TestHost host;
  UseGameTables();
  // A new request class is checked only once it has been added to one of these lists.
  ExpectAddresses<RegisterRequest, LoginRequest, ThirdLoginRequest, BindRequest, UpdateBindInfoRequest,
                  ModifyNicknameRequest, ModifyAvatarRequest, ModifyAvatarAndNickname,
                  ModifgFlagAndAccountRequest, ChangeNameRequest, DeleteAccountRequest, HeartbeatRequest,
                  GetIPRequest, ServerStatusRequest, GetLatestVersionRequest, GetOSSTokenRequest,
                  SendAdviceRequest, UploadArchiveRequest>();
  ExpectAddresses<EmailGetRequest, EmailReadRequest, EmailAttachRequest, EmailPatchAttachRequest,
                  EmailDeleteRequest, EmailPatchDeleteRequest, ExchangeCodeRequest, GlobalDataRequest,
                  ShopItemConfigGetRequest, ShopPackageConfigGetRequest, ShopSalePackConfigDataRequest,
                  TurnTableDataGetRequest>();
  ExpectAddresses<ChallengeConfigDataRequest, GetGlobalRankDataRequest, GetLevelRankDataRequest,
                  GetPlayerGlobalRankDataRequest, GetPlayerLevelRankDataRequest, GetPlayerAllRankDataRequest,
                  UploadPlayerScoreRequest, ChallengeDailyRankDataRequest, ChallengeUploadScoreRequest>();
}

TEST(ServerManager, RequestsCarryTheirProof) {
  Listener host;
  auto& manager = ServerManager::Instance();
  const auto keys = ServerKeys::Load();
  // The answer stands in quotes like an encrypted one but holds plain JSON, which the manager also
  // accepts.
  host.answers = {Saying(R"("{"code":200,"data":{"token":"T","time_stamp":1700000000123}}")")};
  const LoginRequest login{.channel = 10002, .account = "ann", .password = "eA==", .mac_id = "M"};
  EXPECT_TRUE(host.Await(manager.Login(login)).success);
  EXPECT_EQ(manager.ServerTimestamp, 1700000000123);
  host.Step();  // the first heartbeat

  ASSERT_EQ(host.heard.size(), 2u);
  const HttpRequest& first = host.heard[0];
  EXPECT_EQ(first.method, "POST");
  std::string cipher;
  ASSERT_TRUE(first.body.starts_with(R"({"data":")") && first.body.ends_with(R"("})")) << first.body;
  // The cipher text lies between the 9 characters that open the body and the 2 that close it,
  // hence the 11. Fields that were not set are sent too, as empty strings or zeros.
  EXPECT_EQ(keys->DecryptAES(first.body.substr(9, first.body.size() - 11)),
            R"({"channel":10002,"account":"ann","password":"eA==","app_version":"","access_token":"",)"
            R"("mackey":"","account_type":0,"third_token":"","mac_id":"M"})");

  const HttpRequest& beat = host.heard[1];
  EXPECT_EQ(beat.method, "GET");
  EXPECT_EQ(beat.body, "");
  // The nonce differs from run to run, so it is taken from the request itself. The signature
  // expected below is then computed from it and the timestamp of the login.
  const std::string nonce = beat.headers[3].second;
  EXPECT_EQ(nonce.size(), 36u);
  EXPECT_THAT(beat.headers,
              ElementsAre(Pair("session_id", manager.SessionID()), Pair("authorization", "Bearer T"),
                          Pair("timestamp", "1700000000123"), Pair("nonce", nonce),
                          Pair("signature", keys->Signature("1700000000123", nonce)),
                          Pair("version", "1.0.0.0"), Pair("Content-Type", "application/json")));
  EXPECT_NE(first.headers[2].second, nonce);

  EventManager_::Instance().DispatchEvent<AccountEvent::Logout>();
  host.Await(manager.SendForCode(EmailReadRequest{.id = 7}));
  // After a logout the header is still sent, but without a token.
  EXPECT_EQ(host.heard[2].headers[1].second, "Bearer ");
  EXPECT_EQ(host.heard[2].body, R"({"id":7})");
}

TEST(ServerManager, TriesAgainAndKnowsTheBackupAddress) {
  Listener host;
  // Main has a backup and Main_Test has none. An address is the root followed by the request's own
  // part, as in "a/" and "read".
  CfgManager::Instance().Store<ServerConfigTable>(
      {{.ServerKey = "Main", .Address = "a/", .BackupAddress = "b/"},
       {.ServerKey = "Main_Test", .Address = "t/"},
       {.ServerKey = "EmailReadRequest", .Address = "read", .RequestType = "POST", .AddressRoot = "Main"}});
  auto& manager = ServerManager::Instance();
  manager.UseAddress("");
  const auto ask = [&](int retry, std::vector<HttpAnswer> answers) {
    host.answers = std::move(answers);
    return host.Await(manager.SendForCode(EmailReadRequest(), retry));
  };
  const HttpAnswer fine = Saying(R"({"code":200})");
  EXPECT_EQ(ask(3, {kRefused, kRefused, fine}), 200);
  EXPECT_THAT(host.TakeUrls(), ElementsAre("a/read", "a/read", "a/read"));
  // The number counts all tries, not the additional ones. With 2, the good answer in third place
  // is never fetched, and 0 stands for no answer.
  EXPECT_EQ(ask(2, {kRefused, kRefused, fine}), 0);
  EXPECT_THAT(host.TakeUrls(), ElementsAre("a/read", "a/read"));
  // The first name that isn't found costs no try, the second one does.
  EXPECT_EQ(ask(1, {kUnknownHost, fine}), 200);
  EXPECT_THAT(host.TakeUrls(), ElementsAre("a/read", "b/read"));
  // The backup is unknown as well, which uses up the single try, so the good answer isn't reached.
  EXPECT_EQ(ask(1, {kUnknownHost, kUnknownHost, fine}), 0);
  EXPECT_THAT(host.TakeUrls(), ElementsAre("a/read", "b/read"));

  manager.SwitchServer(true);
  EXPECT_EQ(ask(1, {kUnknownHost, fine}), 200);
  // Even without a backup the first unknown host costs no try, and the same address is asked
  // again.
  EXPECT_THAT(host.TakeUrls(), ElementsAre("t/read", "t/read"));  // has no backup
  manager.Offline();
  EXPECT_EQ(ask(1, {fine}), 0);
  manager.Online();
  EXPECT_EQ(host.Await(manager.SendForCode(EmailDeleteRequest())), 0);
  EXPECT_TRUE(host.Logged("EmailDeleteRequest message config is null"));
  // Covers both calls above: neither the one made offline nor the one without a table record may
  // reach the network.
  EXPECT_THAT(host.TakeUrls(), ElementsAre());
}

TEST(ServerManager, ReadsWhatItCanOfAnAnswer) {
  Listener host;
  auto& manager = ServerManager::Instance();
  const auto mails = [&](const std::string& body) {
    host.answers = {Saying(body)};
    return host.Await(manager.SendJsonAsync<EmailGetResponse>(EmailGetRequest()));
  };
  // An unknown key is skipped, and an id of the wrong type becomes 0 without spoiling the rest.
  // The time is 2^53 + 1, which a double can't hold, so reading it through one would change it.
  const auto full = mails(R"({"more":1,"data":[{"id":"x","send_time":9007199254740993}],"code":200})");
  EXPECT_EQ(full.respond.data->at(0).id, 0);
  EXPECT_EQ(full.respond.data->at(0).send_time, 9007199254740993);
  // An empty list and a missing one remain distinct: the first gives data without entries, the
  // second no data.
  EXPECT_TRUE(mails(R"({"data":[]})").respond.data);
  EXPECT_FALSE(mails(R"({"code":200})").respond.data);
  EXPECT_TRUE(mails("{}").success);
  EXPECT_THROW(mails("<html>Welcome to our hotel</html>"), JsonError);
  host.answers = {Saying("<html>")};
  // The same kind of page that makes SendJsonAsync throw gives just the code 0 here.
  EXPECT_EQ(host.Await(manager.SendForCode(EmailReadRequest())), 0);

  // Encrypted both ways.
  const auto code = [&](const std::string& body) {
    host.answers = {Saying(body)};
    return host.Await(manager.SendJsonAsync<ExchangeCodeRespond>(ExchangeCodeRequest())).respond.code;
  };
  EXPECT_EQ(code('"' + ServerKeys::Load()->EncryptAES(R"({"code":12000})") + '"'), 12000);
  EXPECT_EQ(code("\"\""), 0);
  EXPECT_EQ(code(R"("{"code":5}")"), 5);  // no cipher: read as it is, without the quotes
  // Where an encrypted answer is expected, a body without the outer quotes is an error, even if it
  // is valid JSON.
  EXPECT_THROW(code(R"({"code":200})"), JsonError);
}

TEST(ServerManager, KeepsTheServersClock) {
  OnlineStage host;
  auto& manager = ServerManager::Instance();
  EXPECT_EQ(manager.DevicePublicIP, "127.0.0.1");
  bool isOpen = false;
  manager.RequestServerStatus([&](bool open) { isOpen = open; });
  EXPECT_TRUE(host.RunUntil([&] { return isOpen; }));

  const RegisterRequest newcomer{.account = "ann", .password = "eA=="};
  EXPECT_EQ(host.Await(manager.SendJsonAsync<RegisterRespond>(newcomer)).respond.code, 200);
  // Registering alone gives no token, so a heartbeat before the login is refused.
  EXPECT_EQ(host.Await(manager.SendForCode(HeartbeatRequest())), ServerError::TOKEN_ERROR_OR_EXCEED);
  const LoginRequest wrong{.account = "ann", .password = "eQ=="};
  EXPECT_EQ(host.Await(manager.Login(wrong)).respond.code, ServerError::USER_PASSWORD_ERROR);
  // A failed login must not set the clock.
  EXPECT_EQ(manager.ServerTimestamp, 0);

  const LoginRequest login{.account = "ann", .password = "eA=="};
  const int64_t begin = host.Await(manager.Login(login)).respond.data.time_stamp;
  host.Run(10);
  EXPECT_NEAR(static_cast<double>(manager.ServerTimestamp - begin), 10, 1);

  // The answer of the first heartbeat comes after that of the second.
  host.server->Disturb("HeartbeatRequest", {.delay = 0.1});
  World::Get().Step(31);
  // The shift falls between the two heartbeats, so only the second answer knows of the 5000
  // seconds. If the late first answer were applied, the clock would fall back by them.
  host.server->ShiftClock(5000);
  World::Get().Step(31);
  host.Step();
  EXPECT_NEAR(static_cast<double>(manager.ServerTimestamp - begin), 5000, 3);

  // One that can't be read leaves the clock as it is.
  host.server->Disturb("HeartbeatRequest", {.body = "<html>Welcome to our hotel</html>"});
  host.Run(31);
  // The clock runs on from the last good answer: 5000 and the 31 seconds that have passed.
  EXPECT_NEAR(static_cast<double>(manager.ServerTimestamp - begin), 5031, 5);

  GameFunction::AddToFakeStamp(86400);
  host.Run(31);
  // The faked day is taken back before the check so that it doesn't reach other tests. The
  // timestamp already contains it: 5000 + 86400 = 91400.
  GameFunction::AddToFakeStamp(-86400);
  EXPECT_NEAR(static_cast<double>(manager.ServerTimestamp - begin), 91400, 100);
}
