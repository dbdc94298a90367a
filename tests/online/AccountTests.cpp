/*
 * Checks the life of a player's account against a pretend server: first login, return, lost
 * connection, bound providers, profile changes, logout and deletion. Each test owns an
 * OnlineStage, whose Await and RunUntil keep the frames going until a task or condition is done.
 * Disturb replaces the answer to a named request, by default once, so a test can have a single
 * call refused and the next one succeed. Restart stands for closing and reopening the game: what
 * is still known afterwards must come from the disk or the server.
 */
#include "config/ROIGlobalConfig.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/net/Crypto.h"
#include "engine/scene/Time.h"
#include "online/NotificationManager.h"
#include "online/ServerError.h"
#include "online/cloud/OSSController.h"
#include "online/messages/AccountMessages.h"
#include "online/profile/AccountVM.h"
#include "online/signin/FacebookManager.h"
#include "online/signin/GoogleManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameData.h"
#include "tests/online/OnlineStage.h"
#include "ui/UISpriteResources.h"

using namespace game;

namespace {

using Tool = GameDataTool;
AccountManager& Account() { return AccountManager::Instance(); }
IUIView* FindOpen(const char* view) { return OnlineStage::FindOpen(view); }

// Signs in whom it is told to.
struct PretendService : SignInService {
  // Left empty, this makes SignIn end without a user. The answer comes a frame later, so the
  // caller has to go through a real wait.
  std::optional<SignedInUser> user;
  int signOuts = 0;
  Task<std::optional<SignedInUser>> SignIn(SignInRequest) override {
    co_await NextFrame();
    co_return user;
  }
  void SignOut() override { ++signOuts; }
};

// Knows of a copy, once it stops failing.
struct PretendStorage : OSSController {
  bool isBroken = true;
  Task<std::optional<StoredObjectMetadata>> GetMetadata(std::string) override {
    co_await NextFrame();
    // The exception reaches whoever awaits the task. Once repaired, the storage answers nullopt,
    // which means that nothing is stored and there is no conflict to settle.
    if (isBroken) throw std::runtime_error("no storage");
    co_return std::nullopt;
  }
};

}  // namespace

TEST(AccountManager, ANewPlayerComesBack) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  EXPECT_TRUE(Account().IsLogin && Account().IsFirstLogin);
  EXPECT_TRUE(Account().NickName.starts_with("Player_"));
  // "Player_" has 7 characters, so 6 more follow.
  EXPECT_EQ(Account().NickName.size(), 13u);
  EXPECT_EQ(Account().Avatar, 1);
  EXPECT_EQ(Tool::GetAccountIDCache().second.find(Device::Id()), 0u);
  const int uid = Account().m_uid;

  // The gift in the mailbox.
  auto& mails = EmailManager::Instance();
  ASSERT_TRUE(host.RunUntil([&] { return mails.GetEmailsCount() == 1; }));
  EXPECT_TRUE(mails.HasNewEmail);
  EXPECT_EQ(mails.SeekEmail(0).subject, "Welcome to the candy store!");
  // The callback hands out the items, so it must run for the first claim only; a second run would
  // double the coins. The second try ends with a message instead.
  int claims = 0;
  for (int i = 0; i < 2; ++i)
    host.Await(mails.AttachEmail(mails.SeekEmail(0).id, [&] {
      ++claims;
      for (const auto& [count, id] : mails.SeekEmail(0).item_list)
        Tool::ModifyROIItemCount(id, count, PropComeFromType::Mail, PropCostForType::Null);
    }));
  EXPECT_EQ(claims, 1);
  EXPECT_TRUE(FindOpen("TipsMessageView"));  // for the second try
  const int coins = Tool::GetCoin();
  EXPECT_GE(coins, 200);

  // Five points are missing; two and a half come back.
  const int full = ROIGlobalConfig::Get().MaxEnergy, interval = ROIGlobalConfig::Get().EnergyRecoveryTime;
  ASSERT_EQ(Tool::GetEnergy(), full);
  host.Step();
  Tool::CostEnergy(5, PropCostForType::InGame);
  // Only the server's clock moves. After 2.5 intervals two whole points are back, full - 5 + 2 =
  // full - 3, and half an interval is left until the next. The tolerance of 35 leaves room for the
  // time that passes around the heartbeat.
  host.server->ShiftClock(interval * 5 / 2);
  host.Step(31);  // a heartbeat tells the time
  EXPECT_TRUE(host.RunUntil([&] { return Tool::GetEnergy() == full - 3; }));
  EXPECT_NEAR(Account().EnergyRecoveryLeftTime, interval / 2, 35);

  host.Run(0.1);
  // Older messages are dropped, so the one awaited below must come from a new save.
  host.TakeLog();
  host.Step(301);  // time for a save, which may end within the frame
  EXPECT_TRUE(host.RunUntil([&] { return host.Logged("Raw.GameData' save successful"); }));
  EXPECT_TRUE(host.RunUntil([&] { return !FindOpen("ArchiveSaveTipView"); }));

  // Nothing is left in memory, as the uid of 0 shows. The login has to find the same account by
  // itself and load the coins from the save.
  host.Restart();
  EXPECT_EQ(Account().m_uid, 0);
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  EXPECT_EQ(Account().m_uid, uid);
  EXPECT_FALSE(Account().IsFirstLogin);
  EXPECT_EQ(Tool::GetCoin(), coins);
}

TEST(AccountManager, TheServerGoesAndComesBack) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  // Without a server each call must still end, with an error, and leave the avatar as it was. The
  // server started later still knows the account.
  host.server.reset();
  EXPECT_EQ(host.Await(Account().SetAvatar(3)), ServerError::INTERNET_ERROR);
  host.Await(EmailManager::Instance().AttachEmail(1, nullptr));
  EXPECT_TRUE(FindOpen("TipsMessageView"));
  EXPECT_EQ(Account().Avatar, 1);
  host.StartServer();
  EXPECT_EQ(host.Await(Account().SetAvatar(3)), ServerError::SUCCESS);
  EXPECT_EQ(Account().Avatar, 3);

  host.server.reset();
  host.Restart();
  // Makes sure that no server is running after the restart either.
  host.server.reset();
  EXPECT_EQ(host.LogIn(), ServerError::INTERNET_ERROR);
  // A failed login must clear both states, or the next one would be turned away with LOGINING.
  EXPECT_FALSE(Account().IsLogin || Account().IsLogining());
  host.StartServer();
  EXPECT_EQ(host.LogIn(), ServerError::SUCCESS);
  EXPECT_EQ(Account().Avatar, 3);
}

TEST(AccountManager, EveryLoginEnds) {
  OnlineStage host;
  // One login tries ten names, the first and nine others. Ten refusals use them up, so the login
  // gives up and reports the last reason.
  host.server->Disturb("RegisterRequest", {.code = ServerError::USERNAME_EXISTED}, 10);
  EXPECT_EQ(host.LogIn(), ServerError::USERNAME_EXISTED);
  host.server->Disturb("RegisterRequest", {.body = "<html>Welcome to our hotel</html>"});
  EXPECT_EQ(host.LogIn(), ServerError::INTERNET_ERROR);  // nine other names would take minutes
  // Here the registration succeeds and only the login after it gets an unreadable answer. The
  // player isn't in, so IsFirstLogin must not stay set.
  host.server->Disturb("LoginRequest", {.body = "<html>Welcome to our hotel</html>"});
  EXPECT_EQ(host.LogIn(), ServerError::INTERNET_ERROR);
  EXPECT_FALSE(Account().IsFirstLogin);

  // The task is kept and not awaited, so the login is still under way when the next call comes.
  // That one is refused at once and doesn't harm the first.
  const auto newcomer = Account().FastLogin(true);
  EXPECT_EQ(host.Await(Account().FastLogin(true)), ServerError::LOGINING);  // one account is enough
  ASSERT_EQ(host.Await(newcomer), ServerError::SUCCESS);
  Account().Logout();
  const auto first = Account().FastLogin(false);
  EXPECT_EQ(host.Await(Account().Login(AccountType::Internal, "x", "x", false)), ServerError::LOGINING);
  EXPECT_EQ(host.Await(first), ServerError::SUCCESS);
  // With a player already in, Login answers SUCCESS, although nobody has registered an x here.
  EXPECT_EQ(host.Await(Account().Login(AccountType::Internal, "x", "x", false)), ServerError::SUCCESS);
}

TEST(AccountManager, TheArchiveIsSettledBeforeTheLoginEnds) {
  OnlineStage host;
  const auto google = std::make_shared<PretendService>();
  google->user = {"me", "code"};
  GoogleManager::Instance().Init();
  GoogleManager::Instance().UseService(google);
  auto& storage = SceneObject::Create("storage").Add<PretendStorage>();
  Tool::InitOSS();
  // This login succeeds though the storage is broken, because the account has no provider bound
  // yet and the cloud is not asked. After BindAccount the next login has to ask it.
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  ASSERT_EQ(host.Await(Account().BindAccount(AccountType::Google)), ServerError::SUCCESS);
  Account().Logout();

  const auto login = Account().FastLogin(false);
  ASSERT_TRUE(host.RunUntil([] { return FindOpen("MessageBox") != nullptr; }));
  EXPECT_TRUE(host.Logged("check archive failed"));
  EXPECT_TRUE(Account().IsLogining());
  EXPECT_EQ(host.Await(Account().FastLogin(false)), ServerError::LOGINING);
  // The storage is repaired before the box is closed, since closing it lets the waiting login go
  // on.
  storage.isBroken = false;
  UIManager::CloseView(FindOpen("MessageBox"));
  EXPECT_EQ(host.Await(login), ServerError::SUCCESS);
  EXPECT_TRUE(Tool::HasData());
}

// Their files may have been copied into each other's folders.
TEST(AccountManager, AnotherAccountsArchiveLeavesThePlayerHisOwn) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  Tool::AddCoin(77, PropComeFromType::Shop);
  // The coins have to be in the file before the foreign archive is put over it, for that is how
  // they get into the backup.
  Tool::Save(false);
  const int coins = Tool::GetCoin();
  GameData foreign;
  foreign.userID = Account().m_uid + 1;
  // Each save moves the file before it into the backup. After one foreign save the backup is still
  // the player's and his coins return; after two, both files are foreign and he begins with 0
  // coins. In both cases HasData must hold.
  for (const int ownCoins : {coins, 0}) {  // then the backup is the other's too
    foreign.SetDataPath(Format("{0}/{1}/GameData.sav", Application::DataFolder(), Account().m_uid));
    DataArchiveManager::Instance().Save(foreign);
    if (ownCoins == 0) DataArchiveManager::Instance().Save(foreign);
    Account().Logout();
    ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
    ASSERT_TRUE(Tool::HasData());
    EXPECT_EQ(Tool::GetCoin(), ownCoins);
  }
  host.TakeLog();
}

TEST(AccountManager, ProvidersSignIn) {
  OnlineStage host;
  GoogleManager::Instance().Init();
  FacebookManager::Instance().Init();
  const auto logIn = [&](AccountType type) { return host.Await(Account().Login(type, "", "", true)); };
  EXPECT_EQ(logIn(AccountType::Google), ServerError::LOGIN_UNKNOW_ERROR);  // this platform has no service
  EXPECT_EQ(logIn(AccountType::Apple), ServerError::LOGIN_UNKNOW_ERROR);

  const auto service = std::make_shared<PretendService>();
  service->user = {"me", ""};
  GoogleManager::Instance().UseService(service);
  FacebookManager::Instance().UseService(service);
  // The same user with an empty code is refused for Google, while for Facebook the question
  // reaches the server, which knows of no account bound to him.
  EXPECT_EQ(logIn(AccountType::Google), ServerError::LOGIN_UNKNOW_ERROR);  // it needs a code
  EXPECT_EQ(logIn(AccountType::Facebook), ServerError::DORV_ACCOUNT_UNBINDED);
  EXPECT_EQ(service->signOuts, 1);

  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  const int uid = Account().m_uid;
  const auto bind = [&](AccountType type) { return host.Await(Account().BindAccount(type)); };
  EXPECT_EQ(bind(AccountType::Internal), ServerError::BIND_UNKNOW_ERROR);
  EXPECT_EQ(bind(AccountType::TapTap), ServerError::BIND_UNKNOW_ERROR);
  // The answer is lost, not the deed. The bind must find out how it ended and report SUCCESS; the
  // second bind is then told that the token is taken.
  host.server->Disturb("BindRequest", {.status = 503});  // the server has done it all the same
  EXPECT_EQ(bind(AccountType::Facebook), ServerError::SUCCESS);
  EXPECT_EQ(bind(AccountType::Facebook), ServerError::DORV_TOKEN_ALREADY_BINDED);
  // One sign-out came from the logins above and two more from the Facebook binds.
  EXPECT_EQ(service->signOuts, 3);
  auto& details = SceneObject::Create("details").Add<AccountDetailVM>();
  // The view model needs a step before its values can be read.
  host.Step();
  EXPECT_TRUE(details.IsBinded.Value() && details.IsBindFB.Value());
  EXPECT_FALSE(details.IsBindGoogle.Value());

  Account().Logout();
  // The provider now leads to the account it was bound to, with the same uid.
  EXPECT_EQ(logIn(AccountType::Facebook), ServerError::SUCCESS);
  EXPECT_EQ(Account().m_uid, uid);
  EXPECT_EQ(Account().GetBindAccountID(AccountType::Facebook), "me");
  // The next start asks nobody.
  host.Restart();
  EXPECT_EQ(host.LogIn(), ServerError::SUCCESS);
  EXPECT_EQ(Account().m_uid, uid);
}

TEST(AccountManager, ProfilesChangeOnlyWhenTheServerAgrees) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  const std::string before = Account().NickName;
  // Answers to the name check and what the caller is told. A code of 0 is not enough, since action
  // 1 still rejects the name, and an unknown code such as 7 becomes NOTHINGFOUND.
  const std::pair<const char*, int> verdicts[] = {
      {R"({"code":0,"data":{"action":1}})", ServerError::CHANGENAME_NAME_ILLEGAL},
      {R"({"code":-400})", ServerError::CHANGENAME_BADREQUEST},
      {R"({"code":-500})", ServerError::CHANGENAME_SERVER_ERROR},
      {R"({"code":7})", ServerError::CHANGENAME_NOTHINGFOUND}};
  for (const auto& [answer, code] : verdicts) {
    host.server->Disturb("ChangeNameRequest", {.body = answer});
    EXPECT_EQ(host.Await(Account().SetNickName("Ann", false)), code);
  }
  host.server->Disturb("ModifyNicknameRequest", {.code = ServerError::NICKNAME_EXISTED});
  EXPECT_EQ(host.Await(Account().SetNickName("Ann", true)), ServerError::NICKNAME_EXISTED);
  // After five refusals, four from the check and one from the change itself, the name must be
  // untouched.
  EXPECT_EQ(Account().NickName, before);
  // The sign is right, too.
  EXPECT_EQ(host.Await(Account().SetNickName("Änne {1}", false)), ServerError::SUCCESS);
  EXPECT_EQ(host.Await(Account().SetFlagAndName("Cat")), ServerError::SUCCESS);
  EXPECT_EQ(host.Await(Account().InitAvatarAndNickname(5, "<b>Bob")), ServerError::SUCCESS);

  // The menu's widget follows, and goes with the account.
  UIManager::OpenView("AccountView");
  host.Step();
  const auto& menu = ViewModelManager::GetViewModel<AccountVM>();
  EXPECT_EQ(menu.Nickname.Value(), "<b>Bob");
  // "<b>Bob" has 6 characters; read as markup it would show 3.
  EXPECT_EQ(FindOpen("AccountView")->Get<Text>("Nickname")->CharacterCount(), 6)
      << "a tag is part of the name";
  EXPECT_EQ(menu.UID.Value(), ToText(Account().m_uid));
  const auto picture = [](const char* view, const char* part) {
    return FindOpen(view)->Get<Image>(part)->GetSprite();
  };
  const auto cat = picture("FlagView", "Flag"), face = picture("AvatarView", "Avatar");
  EXPECT_TRUE(cat && face);
  const auto noFlag = UISpriteResources::LoadSprite("Flags", "flagdefault");
  // No flag and an unknown flag both end in the default picture, while an avatar without a picture
  // shows none.
  EXPECT_EQ(host.Await(Account().SetFlagAndName("")), ServerError::SUCCESS);
  host.Step();
  EXPECT_EQ(picture("FlagView", "Flag"), noFlag);
  EXPECT_EQ(host.Await(Account().SetFlagAndNameBoth("no such flag", "Cid", true)), ServerError::SUCCESS);
  EXPECT_EQ(host.Await(Account().SetAvatar(99)), ServerError::SUCCESS);
  host.Step();
  EXPECT_EQ(picture("FlagView", "Flag"), noFlag);
  EXPECT_FALSE(picture("AvatarView", "Avatar"));

  // An answer that comes after the logout changes nobody else.
  const auto late = Account().SetAvatar(4);
  Account().Logout();
  EXPECT_EQ(host.Await(late), ServerError::SUCCESS);
  EXPECT_EQ(Account().Avatar, -1);
  EXPECT_FALSE(FindOpen("AccountView"));

  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  EXPECT_EQ(Account().Avatar, 4);
  // The refusal counts for one request, so the first deletion fails and the second succeeds. After
  // that the login has to create a new account.
  host.server->Disturb("DeleteAccountRequest", {.code = ServerError::UNKOWN_ERROR});
  EXPECT_FALSE(host.Await(Account().DeleteAccount()));
  EXPECT_TRUE(host.Await(Account().DeleteAccount()));
  host.Restart();
  EXPECT_EQ(host.LogIn(), ServerError::SUCCESS);
  EXPECT_TRUE(Account().IsFirstLogin);
}

TEST(AccountManager, ADeviceLearnsThatAnotherOneHasTakenTheAccount) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  const std::string account = Tool::GetAccountIDCache().second;
  for (int device = 0; device < 2; ++device) {
    // The request goes straight through ServerManager, so AccountManager isn't told of it and
    // learns of the other device only from its next call. The second round shows that a further
    // login elsewhere is reported again.
    const LoginRequest elsewhere{.account = account, .password = ToBase64(account.substr(0, 10))};
    const auto login = ServerManager::Instance().SendJsonAsync<LoginRespond>(elsewhere);
    ASSERT_EQ(host.Await(login).respond.code, ServerError::SUCCESS);
    EXPECT_EQ(host.Await(Account().SetAvatar(3)), ServerError::DORV_ACCOUNT_GAMING_ANOTHER_DEVICE);
  }
}

TEST(AccountManager, TheReminderOfFullEnergyCountsAsTheEnergyDoes) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), ServerError::SUCCESS);
  const auto& economy = ROIGlobalConfig::Get();
  for (const int missing : {10, 40}) {
    // Filling the energy up has to remove the reminder, also the one left by the round before.
    // Spending then sets it to the moment of the last point: 40 missing points take 40 intervals.
    Tool::AddEnergy(economy.MaxEnergy - Tool::GetEnergy(), PropComeFromType::Shop);
    EXPECT_FALSE(Notifications::IsScheduled(NotificationManager::FullEnergyNotID));
    Tool::CostEnergy(missing, PropCostForType::InGame);
    const auto reminder = std::ranges::find(Notifications::Scheduled(), NotificationManager::FullEnergyNotID,
                                            &Notification::id);
    ASSERT_NE(reminder, Notifications::Scheduled().end());
    EXPECT_EQ(reminder->time - Time::UnixSeconds(), missing * economy.EnergyRecoveryTime);
  }
}
