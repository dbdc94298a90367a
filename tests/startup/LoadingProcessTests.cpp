/*
 * Runs a loading process of three items, the second of which throws, and listens to the events it
 * sends. The items report their progress to the process, which turns it into one overall value and
 * announces each item by number and tip. The process sets a flag at its end, which shows that the
 * failure didn't stop it.
 */
#include "core/EventManager_.h"
#include "core/events/ui/Loading.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"
#include "startup/ALoadingItem.h"
#include "startup/ALoadingProcess.h"

using namespace game;

namespace {

struct Item : ALoadingItem {
  std::string Tips() const override { return "sweets"; }
  Routine LoadImpl() override {
    SetProgress(0.5f);
    co_await NextFrame();
  }
};
struct BrokenItem : ALoadingItem {
  std::string Tips() const override { return "crumbs"; }
  Routine LoadImpl() override {
    co_await NextFrame();
    throw std::runtime_error("eaten");
  }
};

struct Process : ALoadingProcess {
  // Static, so that the test can wait for it without a reference to the component; it has to be
  // cleared before each run.
  static inline bool isDone = false;
  float LoadingItemsWeight() const override { return 0.6f; }
  void RegisterLoadingItems() override {
    RegistryLoadingItem<Item>();
    RegistryLoadingItem<BrokenItem>();
    RegistryLoadingItem<Item>();
  }
  void OpenLoadingPanel() override {}
  Routine Loading() override {
    co_await AfterLoadingPanelProcess();
    isDone = true;
  }
};

}  // namespace

TEST(LoadingProcess, TellsHowFarItIsAndOutlivesAnItemThatFails) {
  TestHost host;
  std::vector<float> progress;
  std::vector<std::string> contents;
  EventManager_::Instance().AddEventListener<UIEvent::LoadingProgress>(
      [&](const UIEvent::LoadingProgress& event) {
        // Repeated values are dropped, so the test depends on the steps and not on how often they
        // are sent.
        if (progress.empty() || progress.back() != event.progress) progress.push_back(event.progress);
      });
  EventManager_::Instance().AddEventListener<UIEvent::LoadingContents>(
      [&](const UIEvent::LoadingContents& event) {
        contents.push_back(Format("{0}/{1} {2}", event.currentIndex, event.totalCount, event.tips));
      });
  Process::isDone = false;
  SceneObject::Create("loading").Add<Process>().StartLoading({});
  ASSERT_TRUE(host.RunUntil([] { return Process::isDone; }));
  EXPECT_TRUE(host.Logged("eaten"));
  // The items share a weight of 0.6, so each is worth 0.2. The first goes to 0.1 at its half and
  // to 0.2 at its end; the broken one reports no half but counts as finished at 0.4.
  const std::vector<float> expected{0, 0.1f, 0.2f, 0.4f, 0.5f, 0.6f};
  ASSERT_EQ(progress.size(), expected.size());
  for (size_t i = 0; i < expected.size(); ++i) EXPECT_FLOAT_EQ(progress[i], expected[i]);
  EXPECT_EQ(contents, (std::vector<std::string>{"1/3 sweets", "2/3 crumbs", "3/3 sweets"}));
}
