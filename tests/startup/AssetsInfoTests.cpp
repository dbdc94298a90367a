/*
 * Takes the content update through three rounds: nothing new, a download that fails and one that
 * works. PretendContent stands in for the remote side, while two listeners gather the tips and
 * count the downloads begun. The saved asset version tells whether an update was taken as
 * complete.
 */
#include "startup/AssetsInfo.h"

#include "core/EventManager_.h"
#include "core/events/HotfixEvent.h"
#include "core/events/ui/Loading.h"
#include "engine/testing/TestHost.h"
#include "savedata/GameDataTool.h"
#include "startup/RemoteContent.h"

using namespace game;

namespace {

// Has two new things, once its download works.
struct PretendContent : RemoteContent {
  // Registers itself for as long as it lives, so it has to outlast the updates that use it.
  PretendContent() { Use(this); }
  ~PretendContent() override { Use(nullptr); }
  bool isBroken = true;
  Task<std::optional<Names>> CheckForCatalogueUpdates() override { co_return Names{"spring"}; }
  Task<std::optional<Names>> UpdateCatalogues(Names) override { co_return Names{"Egg", "Nest"}; }
  // In bytes: 3.5 * 1024 * 1024, which the tips show as 3.50. The progress of 0.5 makes 1.75 of
  // it.
  Task<std::optional<int64_t>> GetDownloadSize(Names) override { co_return 3'670'016; }
  Task<bool> Download(Names, std::function<void(float)> progress) override {
    progress(0.5f);
    co_await NextFrame();
    co_return !isBroken;
  }
};

}  // namespace

TEST(AssetsInfo, NewContentIsLoadedAndItsVersionRemembered) {
  TestHost host;
  std::vector<std::string> tips;
  EventManager_::Instance().AddEventListener<UIEvent::MainLoadingSceneTip>(
      [&](const UIEvent::MainLoadingSceneTip& tip) {
        tips.push_back(tip.TipKey + " " + tip.CurrrentDownloadSize + "/" + tip.TotalDownloadSize);
      });
  int downloads = 0;
  EventManager_::Instance().AddEventListener<HotfixEvent::BeginDownload>([&] { ++downloads; });
  AssetsInfo::NewestVersion = 17;

  AssetsInfo::HotfixTask();  // there is nothing new
  EXPECT_EQ(downloads, 0);
  tips.clear();

  PretendContent content;
  AssetsInfo::Hotfix();
  host.Run(0.1);
  // A failed download must not store the new version, or the next try would find nothing to do.
  EXPECT_EQ(GameDataTool::GetCurrentAssetVersion(), 0);
  content.isBroken = false;
  tips.clear();
  AssetsInfo::Hotfix();
  host.Run(0.1);
  EXPECT_EQ(GameDataTool::GetCurrentAssetVersion(), 17);
  EXPECT_EQ(downloads, 2);
  EXPECT_EQ(tips, (std::vector<std::string>{"Check_Hotfix /", "Hotfixing /", "Get_Hotfix_Size /",
                                            "Hotfix_Downloading 1.75/3.50", "Hotfix_Completed /"}));
  // It is static and would carry over into other tests.
  AssetsInfo::NewestVersion = 0;
}
