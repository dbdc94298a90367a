// One account on two devices, with the stand-in server's object store between them.
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/interface/InputField.h"
#include "engine/scene/Background.h"
#include "online/AccountManager.h"
#include "online/cloud/OSSController.h"
#include "online/messages/CommonMessages.h"
#include "online/signin/GoogleManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "tests/online/SwitchDevice.h"
#include "ui/SettingInfoVM.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

using namespace game;

namespace {

using Tool = GameDataTool;

// Signs in as the same user at every call, so whichever device asks ends up at one and the same
// account.
struct Molly : SignInService {
  Task<std::optional<SignedInUser>> SignIn(SignInRequest) override {
    co_return SignedInUser{"molly", "code"};
  }
  void SignOut() override {}
};

struct Devices : GameStage {
  const std::string home = Application::DataFolder(), store = home + "/server/storage/tarnwick";
  // Each Logged that finds a message has to use it up, or this loop wouldn't end. KillWhenDue
  // counts its requests in the same way.
  ~Devices() {
    while (Logged("[Cloud]") || Logged("check archive failed")) {
    }
  }
  // Keeps the name too: KillWhenDue starts the same device again with it, and HasForeignCopy
  // compares the copies with it.
  void SwitchOn(const std::string& device) { SwitchDevice(*this, home, m_device = device); }
  void BeginAsGuest(const std::string& device) {
    SwitchOn(device);
    ASSERT_TRUE(WaitFor("MainScenePanel"));
    GoogleManager::Instance().UseService(std::make_shared<Molly>());
  }
  // An ASSERT in here or in BeginAsGuest leaves only that helper. The test goes on, with the
  // failure on record.
  void BeginOnFirst() {
    BeginAsGuest("first");
    ASSERT_EQ(Await(AccountManager::Instance().BindAccount(AccountType::Google)), 200);
  }
  // Until the player can play, trying again whenever the game offers it. True when it has asked which side to
  // keep.
  bool GetThrough(const char* choice) {
    // The result tells only whether the choice was offered. Not getting through within the limit
    // is reported by the EXPECT below. The condition itself does the clicking, each time RunUntil
    // asks it.
    bool wasAsked = false;
    int calmFrames = 0;
    const auto isThrough = [&] {
      // Comes before the views are looked up, because a kill replaces the game they belong to. Its
      // result doesn't matter here: the loop simply carries on with the game started anew.
      KillWhenDue();
      if (IUIView* box = FindOpen("MessageBox")) box->CloseSelf();
      if (IUIView* failure = FindOpen("DownloadArchiveFailView"))
        failure->Get<Button>("Panel/RetryBtn")->Click();
      if (FindOpen("FileSaveView")) {
        wasAsked = true;
        Keep(choice);
      }
      const bool canPlay = AccountManager::Instance().IsLogin && Tool::HasData() &&
                           !DataArchiveManager::Instance().IsNeedDownload;
      // One good look is not enough, since a question or a download may still follow the login. It
      // takes 26 good ones in a row; a bad one after 25 sets the count back to 0.
      calmFrames = canPlay ? calmFrames + 1 : 0;
      return calmFrames > 25;
    };
    EXPECT_TRUE(RunUntil(isThrough, 30));
    return wasAsked;
  }
  // The side is "Local" or "Cloud", and names both the button and the text. To confirm, the player
  // types the word for the side he gives up: to keep Local, "FileSave_Local" leaves the button
  // dead and "FileSave_Cloud" wakes it. FileSaveView must be open already.
  void Keep(const std::string& side) {
    FindOpen("FileSaveView")->Get<Button>("Root/" + side)->Click();
    FindOpen("FileSaveView")->Get<Button>("Root/ConfirmBtn")->Click();
    IUIView& question = *FindOpen("OverrideView");
    question.Get<InputField>("Root/Input")->SetText(I18NVM::TextOf("FileSave_" + side));  // the wrong word
    EXPECT_FALSE(question.Get<Button>("Root/ConfirmBtn")->Interactable());
    question.Get<InputField>("Root/Input")
        ->SetText(I18NVM::TextOf(side == "Local" ? "FileSave_Cloud" : "FileSave_Local"));
    question.Get<Button>("Root/ConfirmBtn")->Click();
  }
  bool Upload() {
    // The callback holds a copy and not a reference, since after a kill this function returns
    // without waiting for it.
    const TaskSource<bool> end;
    Tool::SaveAndUploadAsync(false, [end](bool isSuccess) { end.SetResult(isSuccess); });
    bool wasKilled = false;
    // The kill is asked about first and in every round, because asking is what counts the
    // requests. After a kill the callback may never come, so that ends the wait as well.
    EXPECT_TRUE(RunUntil([&] { return (wasKilled = KillWhenDue()) || end.GetTask().IsDone(); }));
    if (wasKilled) {
      // Once the upload has arrived, the copy in the cloud is the device's own.
      const bool isForeign = HasForeignCopy();
      // Whose copy is in the cloud was looked up before this, as keeping the local side may
      // replace it. Keeping Local also saves the coins just earned, whether or not they had
      // arrived.
      EXPECT_EQ(GetThrough("Local"), isForeign);
      // Gathered over all uploads of a round. Travel needs it to know that a copy may have been
      // put aside on the way.
      wasAskedAfterKill |= isForeign;
    }
    // After a kill the task may have no result, so it isn't asked for one.
    return !wasKilled && end.GetTask().Result();
  }
  void EarnAndUpload(int coins) {
    Tool::AddCoin(coins, PropComeFromType::Shop);
    // The second try runs only if the first failed or was killed. One trouble is thus forgiven,
    // two in a row are not.
    EXPECT_TRUE(Upload() || Upload());
  }
  bool HasForeignCopy() const {
    // Before the first upload there is no folder, and a directory_iterator would throw.
    if (!std::filesystem::exists(store + "/Saves")) return false;
    const std::filesystem::directory_iterator copies(store + "/Saves");
    return std::any_of(begin(copies), end(copies), [this](const auto& copy) {
      return ReadFile(copy.path())->find("meta-device:" + m_device) == std::string::npos;
    });
  }
  // Of the archives below a folder of the store.
  std::vector<std::string> CoinsIn(const std::string& folder) {
    std::vector<std::string> coins;
    if (!std::filesystem::exists(store + folder)) return coins;
    for (const auto& file : std::filesystem::directory_iterator(store + folder)) {
      const std::string text = *ReadFile(file.path());
      // 10 is the length of "meta-coin:", so a line "meta-coin:103" gives "103". The archive must
      // have that line.
      const size_t at = text.find("meta-coin:") + 10;
      coins.push_back(text.substr(at, text.find('\n', at) - at));
    }
    return coins;
  }
  // As if another device had earned 20 more, and perhaps passed a level.
  void ChangeCopyElsewhere(bool hasPassedLevel) const {
    for (const auto& file : std::filesystem::directory_iterator(store + "/Saves")) {
      std::string text = *ReadFile(file.path());
      // Each text on the left must be in the archive, or replace throws. So this needs a copy
      // uploaded by "first" with 100 coins and no level passed. Without a level more, the last
      // pair replaces the text with itself.
      for (const auto& [from, to] :
           {std::pair("meta-coin:100", "meta-coin:120"), std::pair("meta-device:first", "meta-device:other"),
            std::pair("meta-level:0", hasPassedLevel ? "meta-level:1" : "meta-level:0")})
        text.replace(text.find(from), std::string_view(from).size(), to);
      WriteFile(file.path(), text);
    }
  }

  // Counts from 0: with 2, two answers pass and the third kills. The count is -1 after the kill
  // and only falls from there, so there is one kill at most. Starting at -1 means none.
  int requestsUntilKill = -1;
  // The first is taken at the moment of the kill, the second after it. Travel uses them to tell
  // which questions and backups are due.
  bool hadArchiveWhenKilled = false, wasAskedAfterKill = false;

 private:
  // At the end of the frame that has sent that request. It is started again.
  bool KillWhenDue() {
    // What the frame has set off in the background must have ended, or the count would depend on
    // the speed of the threads.
    Background::WaitForAll();
    while (Logged("The store has answered")) {
      if (requestsUntilKill-- != 0) continue;
      // Has to be read before SwitchOn, while the account is still the one of the game being
      // killed.
      hadArchiveWhenKilled = Tool::ExistLocalArchive(AccountManager::Instance().m_uid);
      SwitchOn(m_device);
      return true;
    }
    return false;
  }
  std::string m_device;
};
using Coins = std::vector<std::string>;

// The first device earns 100, the second 20 on top of that; the first, not knowing, 3 more.
void Travel(Devices& host, const char* choice) {
  host.BeginOnFirst();
  host.EarnAndUpload(100 - Tool::GetCoin());
  // Saved on the device only, so it now holds 103 while the cloud stays at 100.
  Tool::AddCoin(3, PropComeFromType::Shop);
  Tool::Save(false);

  host.BeginAsGuest("second");
  // The second device started with a guest of its own. It leaves him and signs in to the first
  // device's account.
  AccountManager::Instance().Logout();
  AccountManager::Instance().Login(AccountType::Google, "", "", true);
  // A kill on the first device may have set this, and only one during the second device's login
  // counts below.
  host.hadArchiveWhenKilled = false;
  const bool wasAsked = host.GetThrough("Local");
  // The download's answer may be heard in the very frame that asked for it, and so before the kill. Then the
  // next start finds an archive here and another device's in the cloud, which is always the player's to
  // decide.
  EXPECT_EQ(wasAsked, host.hadArchiveWhenKilled);
  ASSERT_EQ(Tool::GetCoin(), 100);
  host.EarnAndUpload(20);

  host.SwitchOn("first");
  EXPECT_TRUE(host.GetThrough(choice));
  const bool keepsLocal = choice == std::string("Local");
  // The device has 103 and the cloud 100 + 20 = 120. Nothing is added up: the chosen side stays as
  // it is.
  EXPECT_EQ(Tool::GetCoin(), keepsLocal ? 103 : 120);
  EXPECT_EQ(host.CoinsIn("/Saves"), Coins{keepsLocal ? "103" : "120"});
  Coins backups = host.CoinsIn("/Saves_Backup");
  // If the second device was asked, or asked again after a kill, it kept its own side and the
  // first device's copy of 100 may have been put aside. In other rounds a "100" here is an error.
  if (wasAsked || host.wasAskedAfterKill) std::erase(backups, "100");
  // As sets, because a folder has no fixed order and a repeated request may put the same copy
  // aside twice. Keeping Cloud leaves nothing to put aside, as the 120 stays in place.
  EXPECT_EQ(std::set(backups.begin(), backups.end()),
            keepsLocal ? std::set<std::string>{"120"} : std::set<std::string>{});
}

}  // namespace

// Each request in turn fails: refused, or carried out with its answer lost. The last round has no trouble.
TEST(Cloud, NoProgressIsLostWhicheverRequestFails) {
  constexpr int kRequests = 13;
  for (const char* choice : {"Local", "Cloud"})
    for (int failing = 0; failing <= kRequests; ++failing) {
      SCOPED_TRACE(Format("keeps {0}, request {1} fails", choice, failing));
      Devices host;
      // Lets that many requests through untouched, so that the trouble queued next meets the one
      // after them. With 0 it is the very first.
      host.server->Disturb("Storage", {}, failing);
      host.server->Disturb("Storage",
                           failing % 2 == (*choice == 'L') ? Trouble{.code = 503} : Trouble{.status = 500});
      Travel(host, choice);
    }
}

// A new world for each round, with the kill moved on by one answer: 0 to 10 when Local is kept, 0
// to 9 for Cloud.
TEST(Cloud, NoProgressIsLostWheneverTheGameIsKilled) {
  for (const char* choice : {"Local", "Cloud"})
    for (int request = 0; request < (*choice == 'L' ? 11 : 10); ++request) {
      SCOPED_TRACE(Format("keeps {0}, killed at request {1}", choice, request));
      Devices host;
      host.requestsUntilKill = request;
      Travel(host, choice);
      // A count still at 0 or more would mean that the kill never came and the round has shown
      // nothing.
      EXPECT_LT(host.requestsUntilKill, 0);
    }
}

TEST(Cloud, HasACopyAsSoonAsAnAccountIsLinked) {
  Devices host;
  host.BeginAsGuest("first");
  Tool::AddCoin(100 - Tool::GetCoin(), PropComeFromType::Shop);
  UIManager::OpenView("AccountDetailPanel")->Get<Button>("Root/Bind/Buttons/Google")->Click();
  host.Run(1);
  // No save or upload was asked for here, so the copy can only come from linking.
  EXPECT_EQ(host.CoinsIn("/Saves"), Coins{"100"});
}

TEST(Cloud, WhoEndsBetweenDownloadAndUploadIsAskedInHisLanguage) {
  Devices host;
  host.BeginOnFirst();
  host.EarnAndUpload(100 - Tool::GetCoin());
  host.BeginAsGuest("second");
  AccountManager::Instance().Logout();
  AccountManager::Instance().Login(AccountType::Google, "", "", true);
  // Not asked yet: the account has no archive on this device, so there is nothing to choose
  // between.
  EXPECT_FALSE(host.GetThrough("Local"));

  // Now the downloaded archive is here, but the copy in the cloud still bears the first device's
  // name, as nothing was uploaded since.
  host.SwitchOn("second");
  ASSERT_TRUE(host.WaitFor("FileSaveView"));
  const Text& label = *host.FindOpen("FileSaveView")->Get<Text>("Root/Local/SaveType");
  const std::string english = label.GetText();
  // Changed while the question is open. The label has to follow at once, without the view being
  // opened again.
  ViewModelManager::GetViewModel<SettingInfoVM>().LanguageIndex = static_cast<int>(Language::Japanese);
  host.Run(0.1);
  EXPECT_NE(label.GetText(), english);
  EXPECT_TRUE(host.GetThrough("Local"));
  EXPECT_EQ(Tool::GetCoin(), 100);
  EXPECT_EQ(host.CoinsIn("/Saves"), Coins{"100"});
}

TEST(Cloud, AFailedQueryIsNoMissingCopy) {
  Devices host;
  host.BeginOnFirst();
  host.server->Disturb("GetOSSTokenRequest", {.code = 119});
  // It must throw. An answer of false would say that there is no conflict, and the next upload
  // could replace a copy nobody has looked at.
  EXPECT_THROW(host.Await(DataArchiveManager::Instance().CheckArchiveConflict()), std::runtime_error);

  std::vector<bool> told;
  const auto tell = [&](bool isSuccess) { told.push_back(isSuccess); };
  host.server->Disturb("Storage", {.code = 500});
  host.Await(Tool::BackupCloud(tell));
  host.Await(Tool::BackupCloud(tell));  // there is nothing to put aside
  // The refused request counts as a failure, but having nothing to put aside is a success.
  EXPECT_EQ(told, (std::vector{false, true}));
}

TEST(Cloud, TransfersGoOneAtATimeAndStayWithTheirAccount) {
  Devices host;
  host.BeginOnFirst();
  ASSERT_TRUE(host.Upload());
  std::vector<bool> told;
  const auto tell = [&](bool isSuccess) { told.push_back(isSuccess); };
  // The returned value tells at once whether the transfer has begun, the callback how it ended.
  // The second is turned away while the first runs, so its false is heard before the other's true.
  EXPECT_TRUE(Tool::Upload(tell).Result());
  EXPECT_FALSE(Tool::Upload(tell).Result());
  host.Run(0.2);
  EXPECT_EQ(std::exchange(told, {}), (std::vector{false, true}));

  OSSController& storage = *FindComponent<OSSController>();
  const std::string target = Application::DataFolder() + "/copy";
  storage.Download("GameData.sav", target, tell, nullptr);
  // The user changes while the download is under way. It then has to report failure and leave no
  // file, or one account would get the archive of another.
  storage.SetUser(99);
  host.Run(0.2);
  EXPECT_EQ(told, std::vector{false});
  EXPECT_FALSE(ReadFile(target));
}

TEST(Cloud, TheStoreOpensOnlyThePlayersOwnObjects) {
  Devices host;
  host.BeginOnFirst();
  OSSToken lent;
  ServerManager::Instance().SendNetMessage<GetOSSTokenRespond>(
      GetOSSTokenRequest(), [&](const auto& answer) { lent = answer.data; });
  host.Run(0.1);
  // A client beside the game's own, with the token lent to this player, so that keys can be tried
  // which the game wouldn't send.
  ObjectStore client{
      ServerManager::Instance().AddressOf("OSS"), "tarnwick", "here", "id", "secret", lent.security_token};
  const auto put = [&](const std::string& key) {
    return host.Await(client.Put(key, "x", {}, nullptr)).status;
  };
  const std::string own = Format("{0}_a", AccountManager::Instance().m_uid);
  EXPECT_EQ(put("Saves/" + own), 200);
  // For a player 5 these are "Saves/1_a", "Saves/1_5_a", "Saves_Backup/5_a_b" and "Saves//5_a".
  // His id must come directly after the one folder he may write to.
  for (const std::string& key :
       {std::string("Saves/1_a"), "Saves/1_" + own, "Saves_Backup/" + own + "_b", "Saves//" + own})
    EXPECT_EQ(put(key), 403) << key;
  // The target is the player's own here, so it is the source that gets the copy refused.
  for (const std::string& source : {std::string("Saves/1_a"), "../" + own})
    EXPECT_EQ(host.Await(client.Copy(source, "Saves/" + own)).status, 403) << source;
  host.server->ShiftClock(901);
  // The same key gave 200 above. Only the age of the token has changed.
  EXPECT_EQ(put("Saves/" + own), 403);
}

TEST(Cloud, AnotherDevicesCopyWaitsForThePlayersChoice) {
  for (const auto& [isAsked, hasPassedLevel] :
       {std::pair(true, false), std::pair(true, true), std::pair(false, false), std::pair(false, true)}) {
    SCOPED_TRACE(Format("asked: {0}, a level more: {1}", isAsked, hasPassedLevel));
    Devices host;
    host.BeginOnFirst();
    host.EarnAndUpload(100 - Tool::GetCoin());
    host.ChangeCopyElsewhere(hasPassedLevel);
    if (isAsked) {
      const Task<bool> conflict = DataArchiveManager::Instance().CheckArchiveConflict();
      EXPECT_TRUE(host.Await(conflict));
    }
    // A copy that merely has more coins is put aside and replaced without a question: 100 in the
    // cloud, 120 in the backup. A level more, or a conflict already found, keeps the 120 in place
    // until the player has chosen.
    const bool mayReplace = !isAsked && !hasPassedLevel;
    EXPECT_EQ(host.Upload(), mayReplace);
    EXPECT_EQ(host.CoinsIn("/Saves"), Coins{mayReplace ? "100" : "120"});
    EXPECT_EQ(host.CoinsIn("/Saves_Backup"), mayReplace ? Coins{"120"} : Coins{});
    if (!isAsked) continue;

    // Five tries to put it aside fail; the next save does it.
    host.server->Disturb("Storage", {.code = 500}, 5);
    // Keeps the device's side, as the 100 further down shows.
    DataArchiveManager::Instance().SolveConflict(0);
    host.Run(1);
    // The choice is made, but the copy isn't replaced before it has been put aside.
    EXPECT_EQ(host.CoinsIn("/Saves"), Coins{"120"});
    EXPECT_TRUE(host.Upload());
    EXPECT_EQ(host.CoinsIn("/Saves"), Coins{"100"});
    EXPECT_EQ(host.CoinsIn("/Saves_Backup"), Coins{"120"});
  }
}

TEST(Cloud, WhoHasGoneOfflineIsNotAskedAgainAtEachVisitOfTheTitle) {
  Devices host;
  host.BeginOnFirst();
  ASSERT_TRUE(host.Upload());
  // Only starts the download. The trouble is set before the next frame and so still meets its
  // requests.
  DataArchiveManager::Instance().DownloadCloudArchive();
  host.server->Disturb("Storage", {.code = 500}, 2);
  ASSERT_TRUE(host.WaitFor("DownloadArchiveFailView"));
  host.FindOpen("DownloadArchiveFailView")->Get<Button>("Panel/OfflineBtn")->Click();
  EXPECT_FALSE(DataArchiveManager::Instance().IsNeedDownload);  // the title would fetch it
  // Offline, the player hasn't seen what is in the cloud, so his saves must not replace it either.
  EXPECT_FALSE(DataArchiveManager::Instance().MayReplaceCopy());
}
