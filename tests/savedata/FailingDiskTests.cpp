#include <filesystem>

#include "engine/device/Device.h"
#include "online/ServerError.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "tests/online/OnlineStage.h"
#include "ui/dialogs/TipsMessageView.h"

using namespace game;

namespace {

using Tool = GameDataTool;

// Fails from one writing call on, for so many calls.
struct FailingDisk : SaveFiles {
  int failsAt = 0, lasts = 0, calls = 0;
  std::errc error{};
  std::string unreadable = "none";  // the end of its name

  std::optional<std::string> Read(const std::string& path) override {
    if (path.ends_with(unreadable)) Fail();
    return SaveFiles::Read(path);
  }
  void Write(const std::string& path, const std::string& bytes) override {
    if (IsDue()) {
      SaveFiles::Write(path, bytes.substr(0, bytes.size() / 2));
      Fail();
    }
    SaveFiles::Write(path, bytes);
  }
  void Flush(const std::string&) override { Check(); }
  void Rename(const std::string& from, const std::string& to) override {
    Check();
    SaveFiles::Rename(from, to);
  }
  void MakeFolder(const std::string& path) override {
    Check();
    SaveFiles::MakeFolder(path);
  }

 private:
  bool IsDue() { return calls++ >= failsAt && calls <= failsAt + lasts; }
  void Check() {
    if (IsDue()) Fail();
  }
  [[noreturn]] void Fail() const { throw std::system_error(std::make_error_code(error)); }
};

// As at a start of the game, but without loading all that isn't saved data.
void Begin(OnlineStage& host, SaveFiles& disk) {
  AccountManager::Instance().Logout();
  SaveFiles::Use(&disk);
  Tool::Init();
  ASSERT_EQ(host.LogIn(), 200);
}

// The player earns something four times. Gives the coins of the last save that has succeeded.
int Play() {
  int saved = 0;
  for (int i = 0; i < 4; ++i) {
    Tool::AddCoin(100, PropComeFromType::Shop);
    Tool::Save(false);
    if (DataArchiveManager::Instance().CanWrite()) saved = Tool::GetCoin();
  }
  return saved;
}

}  // namespace

TEST(FailingDisk, NoFinishedSaveIsLostWhicheverWriteFails) {
  OnlineStage host;
  const std::string home = Application::DataFolder();
  struct Kind {
    std::errc error;
    int lasts;
  };
  for (const auto& [error, lasts] : {Kind{std::errc::io_error, 1}, Kind{std::errc::no_space_on_device, 3}})
    for (int call = 0;; ++call) {
      SCOPED_TRACE(Format("{0} calls fail from number {1} on", lasts, call));
      FailingDisk disk;
      disk.failsAt = call;
      disk.lasts = lasts;
      disk.error = error;
      Application::SetDataFolder(Format("{0}/{1}-{2}", home, lasts, call));
      Device::SetId(Format("device-{0}-{1}", lasts, call));
      Begin(host, disk);
      const int saved = Play(), uid = AccountManager::Instance().m_uid;
      const bool hasFailed = disk.calls > call;
      EXPECT_GE(saved, 100);

      Begin(host, host.files);
      EXPECT_EQ(AccountManager::Instance().m_uid, uid);
      EXPECT_GE(Tool::GetCoin(), saved);  // one may be there although its very last call has failed
      host.TakeLog();
      if (!hasFailed) break;
    }
  Application::SetDataFolder(home);
}

TEST(FailingDisk, AnAccountThatCantBeReadIsNoMissingOne) {
  OnlineStage host;
  Begin(host, host.files);
  const int saved = Play(), uid = AccountManager::Instance().m_uid;
  FailingDisk disk;
  disk.error = std::errc::io_error;
  disk.unreadable = "/AccountData.save";
  Begin(host, disk);
  EXPECT_EQ(AccountManager::Instance().m_uid, uid);
  EXPECT_EQ(Tool::GetCoin(), saved);
  host.TakeLog();
}

// Both of the account's files are gone, so that a new account begins on a device that has been played on.
TEST(FailingDisk, WhoseAccountIsForgottenKeepsTheProgress) {
  OnlineStage host;
  Begin(host, host.files);
  const int saved = Play(), uid = AccountManager::Instance().m_uid;
  for (const char* name : {"AccountData.save", "AccountData.save.bcp"})
    ASSERT_TRUE(std::filesystem::remove(Application::DataFolder() + "/" + name));
  Begin(host, host.files);
  EXPECT_NE(AccountManager::Instance().m_uid, uid);
  EXPECT_EQ(Tool::GetCoin(), saved);

  // Who begins anew on purpose has nothing.
  AccountManager::Instance().Logout();
  ASSERT_EQ(host.Await(AccountManager::Instance().FastLogin(true)), 200);
  EXPECT_LT(Tool::GetCoin(), saved);
  host.TakeLog();
}

// As in a data folder that has come to another machine without the server's part. The new server begins to
// count anew, with the number of somebody else who has played here.
TEST(FailingDisk, WhomTheServerForgetsGoesOnWithTheProgress) {
  OnlineStage host;
  Begin(host, host.files);
  const int other = AccountManager::Instance().m_uid;
  Play();
  AccountManager::Instance().Logout();
  ASSERT_EQ(host.Await(AccountManager::Instance().FastLogin(true)), 200);
  Tool::AddCoin(1000, PropComeFromType::Shop);
  const int saved = Play();
  Tool::SetBreakLevelData(104, LevelMode::Easy, {}, {}, {});
  ASSERT_EQ(host.Await(AccountManager::Instance().SetNickName("Ann", true)), 200);

  const std::filesystem::path home = Application::DataFolder();
  const auto forget = [&] {
    host.server.reset();
    ASSERT_GT(std::filesystem::remove_all(home / "server"), 0u);
    host.Restart();
    EXPECT_EQ(host.LogIn(), ServerError::USERNAME_ERROR);
  };
  forget();
  FailingDisk disk;
  disk.lasts = 1;
  disk.error = std::errc::no_space_on_device;
  SaveFiles::Use(&disk);
  EXPECT_EQ(host.Await(AccountManager::Instance().FastLogin(true)), ServerError::PROGRESS_UNWRITTEN);
  forget();
  ASSERT_EQ(host.Await(AccountManager::Instance().FastLogin(true)), 200);
  EXPECT_EQ(AccountManager::Instance().m_uid, other);
  EXPECT_EQ(AccountManager::Instance().NickName, "Ann");
  EXPECT_EQ(Tool::GetCoin(), saved);
  EXPECT_TRUE(Tool::CheckIsHoldingBreakLevelData());
  EXPECT_TRUE(exists(home / (ToText(other) + ".moved1") / "GameData.sav"))
      << "the other one's progress is lost";
  host.TakeLog();
}

// A level that was won, and whose win is lost with the logout.
TEST(FailingDisk, WhoLogsOutUnsavedFindsTheLevelAgainThatBelongsToTheOlderProgress) {
  OnlineStage host;
  Begin(host, host.files);
  Tool::SetBreakLevelData(104, LevelMode::Easy, {}, {}, {});
  const int saved = Play();
  FailingDisk disk;
  disk.lasts = 1000;
  disk.error = std::errc::no_space_on_device;
  SaveFiles::Use(&disk);
  Play();
  Tool::KeepBreakLevelData();
  Tool::ClearBreakLevelData();
  AccountManager::Instance().Logout();
  SaveFiles::Use(&host.files);
  ASSERT_EQ(host.LogIn(), 200);
  EXPECT_EQ(Tool::GetCoin(), saved);
  EXPECT_TRUE(Tool::CheckIsHoldingBreakLevelData());
  host.TakeLog();
}

TEST(FailingDisk, IsToldOnceAndSoIsItsEnd) {
  OnlineStage host;
  ASSERT_EQ(host.LogIn(), 200);
  FailingDisk disk;
  disk.lasts = 1000;
  disk.error = std::errc::no_space_on_device;
  const auto saveAndHear = [&] {
    Tool::Save(false);
    host.Step();
    IUIView* tip = OnlineStage::FindOpen("TipsMessageView");
    const std::string text = tip ? tip->As<TipsMessageView>()->UIParameters().ContentKey.value_or("") : "";
    if (tip) tip->CloseSelf();
    return text;
  };
  EXPECT_EQ(saveAndHear(), "");
  SaveFiles::Use(&disk);
  EXPECT_EQ(saveAndHear(), "Save_Archive_Fail");
  EXPECT_EQ(saveAndHear(), "");
  SaveFiles::Use(&host.files);
  // A new thief is noted alone: the rest is still to be saved.
  ASSERT_TRUE(Tool::SetNewEnemy(5));
  host.Run(0.1);
  EXPECT_FALSE(OnlineStage::FindOpen("TipsMessageView"));
  EXPECT_EQ(saveAndHear(), "Save_Archive_Success");
  EXPECT_EQ(saveAndHear(), "");
  host.TakeLog();
}
