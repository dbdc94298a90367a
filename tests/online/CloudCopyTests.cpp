/*
 * Checks how the local archive and its copy in the cloud are kept in step, with PretendCloud as
 * the storage. The checks tell whether there is a conflict or an update, SolveConflict carries out
 * the player's choice, and the views let him retry or go on offline. In these tests choice 0 sends
 * the local archive up after a backup, and choice 1 fetches the copy. The pretend storage counts
 * the calls, so a test can also show that something was not done.
 */
#include <fstream>

#include "core/EventManager_.h"
#include "core/events/AccountEvent.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/interface/Button.h"
#include "online/cloud/OSSController.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "tests/online/OnlineStage.h"

using namespace game;

namespace {

using Tool = GameDataTool;

// Holds one object, or fails.
struct PretendCloud : OSSController {
  // Empty means that the cloud has no copy.
  std::optional<StoredObjectMetadata> stored;
  std::string content;
  bool isBroken = false, isSlow = false;
  // With isSlow the callbacks wait here until a test calls them, in an order of its choice.
  std::vector<OnCompleted> downloads;  // under way
  int questions = 0, backups = 0, uploads = 0;

  Task<std::optional<StoredObjectMetadata>> GetMetadata(std::string) override {
    ++questions;
    co_return stored;
  }
  Task<bool> Upload(std::string, OrderedMap<std::string, std::string>, OnCompleted done,
                    OnProgress) override {
    // The first two uploads fail and the third succeeds, so a finished upload shows as a count of
    // 3.
    done(++uploads == 3);
    co_return true;
  }
  Task<> Backup(std::string, OnCompleted done) override {
    ++backups;
    done(!isBroken);
    co_return;
  }
  Task<bool> Download(std::string, std::string path, OnCompleted done, OnProgress) override {
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before done is called.
    if (!isBroken) std::ofstream(path) << content;
    if (isSlow)
      downloads.push_back(done);
    else
      done(!isBroken);
    co_return true;
  }
};

struct CloudStage : OnlineStage {
  DataArchiveManager& archives = DataArchiveManager::Instance();
  PretendCloud& cloud = SceneObject::Create("cloud").Add<PretendCloud>();
  CloudStage() {
    Tool::InitOSS();
    EXPECT_EQ(LogIn(), 200);
    // Bound only after the login, so that the login itself doesn't ask the cloud.
    AccountManager::Instance().m_bindAccountID = {{AccountType::Google, "me"}};
  }
  void Store(const std::string& device, int level, int candy) {
    cloud.stored = {
        {.pairs = {{"md5", "m"}, {"device", device}, {"level", ToText(level)}, {"candy", ToText(candy)}}}};
  }
};

}  // namespace

TEST(CloudCopy, ThePlayerChoosesWhenItIsAheadOrFromElsewhere) {
  CloudStage host;
  // The player needs some progress in the file, so that a copy can be behind it as well as ahead.
  Tool::SetLevelScore(201, LevelMode::Easy, 100, 5, false);
  Tool::Save(false);
  const int level = Tool::GetPassedLevel(), candy = Tool::GetTotalCandyCount();
  ASSERT_GT(candy, 0);
  const auto conflict = [&] { return host.Await(host.archives.CheckArchiveConflict()); };
  EXPECT_FALSE(conflict());  // there is no copy
  host.Store(Device::Id(), level, candy);
  EXPECT_FALSE(conflict());
  host.Store(Device::Id(), level, candy + 1);
  EXPECT_TRUE(conflict());
  // A higher level is enough, even with no candy at all. From another device any copy counts, here
  // one with level 0.
  host.Store(Device::Id(), level + 1, 0);
  EXPECT_TRUE(conflict());
  host.Store("another device", 0, 0);
  EXPECT_TRUE(conflict());
  EXPECT_FALSE(host.Await(host.archives.CheckArchiveUpdate()));

  // One that can't be read would be begun anew, and take the copy's place.
  host.Store(Device::Id(), 0, 0);
  EXPECT_FALSE(conflict());
  const std::string path =
      Format("{0}/{1}/GameData.sav", Application::DataFolder(), AccountManager::Instance().m_uid);
  // The same copy behind the player was no conflict a moment ago. With the file and its backup
  // both unreadable it becomes one.
  ASSERT_TRUE(WriteFile(path, "rubbish") && WriteFile(path + ".bcp", "rubbish"));
  EXPECT_TRUE(conflict());

  const int questions = host.cloud.questions;
  ServerManager::Instance().Offline();
  EXPECT_FALSE(conflict());
  ServerManager::Instance().Online();
  AccountManager::Instance().m_bindAccountID.clear();
  EXPECT_FALSE(conflict() || host.Await(host.archives.CheckArchiveUpdate()));
  // Offline, or without a bound account, both checks answer false without asking the cloud.
  EXPECT_EQ(host.cloud.questions, questions);

  AccountManager::Instance().m_bindAccountID = {{AccountType::Google, "me"}};
  AccountManager::Instance().m_uid = 77;  // has nothing here
  EXPECT_FALSE(conflict());
  // Without a local archive there is nothing to choose between, so this is an update and not a
  // conflict.
  EXPECT_TRUE(host.Await(host.archives.CheckArchiveUpdate()));
}

TEST(CloudCopy, IsOnlyReplacedOnceItIsKept) {
  CloudStage host;
  // Choice 2 leaves the copy alone: an upload made here would show in the count of 0 below.
  host.archives.SolveConflict(2);
  host.cloud.isBroken = true;
  host.archives.SolveConflict(0);
  host.Step();
  // The backup is tried five times, and without it nothing is uploaded, or the old copy would be
  // lost. The sixth backup succeeds and lets the upload begin.
  EXPECT_EQ(host.cloud.backups, 5);
  EXPECT_EQ(host.cloud.uploads, 0);
  host.cloud.isBroken = false;
  host.archives.SolveConflict(0);
  host.Step();
  EXPECT_EQ(host.cloud.backups, 6);
  EXPECT_EQ(host.cloud.uploads, 3);
}

TEST(CloudCopy, StaysWhileThePlayerWantsIt) {
  CloudStage host;
  host.cloud.isBroken = true;
  host.archives.SolveConflict(1);
  Tool::ClearAccountData();  // as after a login that has asked before it loaded anything
  ASSERT_TRUE(host.RunUntil([&] { return host.FindOpen("DownloadArchiveFailView") != nullptr; }));
  host.FindOpen("DownloadArchiveFailView")->Get<Button>("Panel/OfflineBtn")->Click();
  EXPECT_TRUE(Tool::HasData());
  // Going offline loads the local archive, but the player has chosen the copy, so an upload must
  // not replace it. Choosing 0 later lifts this.
  Tool::Upload();
  EXPECT_EQ(host.cloud.uploads, 0);
  host.cloud.isBroken = false;
  host.archives.SolveConflict(0);
  host.Step();
  EXPECT_EQ(host.cloud.uploads, 3);
}

TEST(CloudCopy, TakesTheLocalArchivesPlaceOrSaysThatItCant) {
  CloudStage host;
  Tool::AddCoin(500, PropComeFromType::Shop);
  Tool::Save(false);
  host.cloud.content =
      *ReadFile(Format("{0}/{1}/GameData.sav", Application::DataFolder(), AccountManager::Instance().m_uid));
  // The copy keeps the 500 coins that are spent here, so the coins tell which archive is loaded.
  Tool::CostCoin(500, PropCostForType::InGame);
  Tool::SetBreakLevelData(205, LevelMode::Easy, {}, {}, {});  // belongs to what is here

  host.cloud.isBroken = true;
  host.archives.SolveConflict(1);
  ASSERT_TRUE(host.RunUntil([&] { return host.FindOpen("DownloadArchiveFailView") != nullptr; }));
  // After a failure the download is still owed and the local data stays. Only the successful retry
  // replaces it, together with the unfinished level.
  EXPECT_TRUE(host.archives.IsNeedDownload);
  EXPECT_FALSE(host.FindOpen("WaitView"));
  EXPECT_TRUE(Tool::CheckIsHoldingBreakLevelData());
  host.cloud.isBroken = false;
  host.FindOpen("DownloadArchiveFailView")->Get<Button>("Panel/RetryBtn")->Click();
  ASSERT_TRUE(host.RunUntil([&] { return !host.archives.IsNeedDownload; }));
  EXPECT_GE(Tool::GetCoin(), 500);
  EXPECT_FALSE(Tool::CheckIsHoldingBreakLevelData());
  EXPECT_FALSE(host.FindOpen("WaitView"));

  // It belongs to somebody else: it can't be loaded.
  GameData foreign;
  foreign.userID = 99;
  foreign.SetDataPath(Application::DataFolder() + "/foreign");
  host.archives.Save(foreign);
  host.cloud.content = *ReadFile(Application::DataFolder() + "/foreign");
  host.archives.DownloadCloudArchive();
  ASSERT_TRUE(host.RunUntil([&] { return host.FindOpen("DownloadArchiveFailView") != nullptr; }));
  EXPECT_FALSE(host.FindOpen("WaitView"));
  // Loads from the disk again, to show that the foreign file has not taken the place of the good
  // one.
  Tool::ClearAccountData();
  Tool::InitAccountData();
  EXPECT_GE(Tool::GetCoin(), 500);  // the local archive is still there
  EventManager_::Instance().DispatchEvent<AccountEvent::Logout>();
  EXPECT_FALSE(host.archives.IsNeedDownload || host.FindOpen("DownloadArchiveFailView"));
}

TEST(CloudCopy, ALateDownloadSaysNothingToTheNextAccount) {
  CloudStage host;
  host.cloud.isSlow = true;
  // The logout comes before each download, so the first one belongs to an account that is gone
  // when the second starts.
  for (size_t account = 1; account <= 2; ++account) {
    EventManager_::Instance().DispatchEvent<AccountEvent::Logout>();
    host.archives.DownloadCloudArchive();
    ASSERT_TRUE(host.RunUntil([&] { return host.cloud.downloads.size() == account; }));
  }
  // The old download fails, and the view of the new one must stay as it is. Only the failure of
  // the second may be shown.
  host.cloud.downloads[0](false);
  host.Run(1);
  EXPECT_TRUE(host.FindOpen("DownloadArchiveView"));
  host.cloud.downloads[1](false);
  host.Run(1);
  EXPECT_TRUE(host.FindOpen("DownloadArchiveFailView"));
}
