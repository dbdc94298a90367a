/*
 * Checks the services for ads, analytics, sign-in and reviews through what they leave behind:
 * journal files, the log, open views or the calls counted by a scripted ad service. Most of the
 * SDK's settings come from a template that StartPublisher writes and copies into the scene. A
 * stage or host has to exist first, and running it moves the game on, so a delay is tested by
 * stopping just before and just after it.
 */
#include <thread>

#include "analytics/publisher/AppleSignInManager.h"
#include "analytics/publisher/InAppReviewForPlay.h"
#include "analytics/publisher/KestovaAnalysisSDK.h"
#include "analytics/publisher/PellorSDK.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/ui/ViewStage.h"

using namespace game;
using namespace game::Pellor;
using testing::HasSubstr;
using testing::Not;

namespace {

// The settings become an inline map below the component's name, so they are written as name: value
// pairs with commas between them.
void StartPublisher(const std::string& settings) {
  Assets::Write("Publisher", "class: ObjectTemplate\nPellorSDK: {" + settings + "}\n");
  Assets::Load<ObjectTemplate>("Publisher")->Copy().SetName("PellorSDK");
}

// A service that was never called may have no file, which reads as an empty text here.
std::string JournalOf(const char* service) { return ReadFile(ServiceJournal::PathOf(service)).value_or(""); }

}  // namespace

TEST(PellorSDK, StartsWhatIsSwitchedOnOnceAndKeepsItsKeysToItself) {
  ViewStage stage;
  const std::string settings =
      "EnableLog: true, EnableAttribution: true, AttributionApiKey: secret1, EnableKestovaAnalysis: true, "
      "EnableAdMediation: true, AdMediationSdkKey: secret2, AndroidRADId: reward";
  StartPublisher(settings);
  // The second copy must not start the services again; the log is searched for a single start
  // below.
  StartPublisher(settings);
  stage.Run(0.9);
  // Ads are not ready after 0.9 s but are after 1.2 s, which puts their start between the two.
  EXPECT_FALSE(AdsManager::Instance().IsRADValid());
  stage.Run(0.3);
  EXPECT_TRUE(AdsManager::Instance().IsRADValid());
  // The settings name an ad for rewards alone, so the other kind stays unavailable.
  EXPECT_FALSE(AdsManager::Instance().IsIADValid());
  EXPECT_EQ(KestovaAnalysisSDK::GetDeviceId(), Device::Id());
  EXPECT_EQ(JournalOf(ServiceJournal::kSocial), "");
  EXPECT_THAT(JournalOf(ServiceJournal::kAttribution),
              testing::AllOf(HasSubstr("connect"), Not(HasSubstr("secret"))));

  const std::vector<std::string> log = stage.TakeLog();
  EXPECT_EQ(std::ranges::count(log, "PellorSDK:AdsManager Init"), 1);
  EXPECT_THAT(log, testing::Contains("PellorSDK:EnableDebug:False"));
  // Both keys begin with the same word, so one search finds either of them.
  EXPECT_THAT(log, testing::Each(Not(HasSubstr("secret"))));
}

TEST(AdsManager, ShowsThePlaceholderUntilABannerHasLoaded) {
  ViewStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  StartPublisher("EnableAdMediation: true");
  AdsManager::Instance().SetBADVisiable(true);
  // The banner is wanted but hasn't loaded, so the placeholder stands in and can be clicked.
  ASSERT_TRUE(FindObject("FakeBAD"));
  FindObject("FakeBAD")->Get<Button>()->Click();
  EXPECT_THAT(Device::Requests().links, testing::ElementsAre("market://details?id=tarnwick"));

  ads.Tell(AdKind::Banner, AdStep::Loaded);
  EXPECT_FALSE(FindObject("FakeBAD"));
  // The scripted service sets this in Show, so it proves that the manager asked for the real
  // banner.
  EXPECT_TRUE(ads.isBannerSeen);
}

TEST(StandInAds, ShowTheirBannerUntilItIsHidden) {
  ViewStage stage;
  StartPublisher("EnableAdMediation: true, AndroidBADId: banner");
  stage.Run(1.5);
  // A banner that could be shown stays away until it is asked for.
  EXPECT_FALSE(UIManager::GetUniqueOpeningView("StandInBanner"));
  AdsManager::Instance().SetBADVisiable(true);
  stage.Run(0.5);
  // The reference is kept, because the view is asked about its state once more after it has
  // closed.
  const Ref<IUIView> banner = UIManager::GetUniqueOpeningView("StandInBanner");
  ASSERT_TRUE(banner && banner->IsActived());
  AdsManager::Instance().SetBADVisiable(false);
  stage.Run(0.5);
  EXPECT_TRUE(banner->IsClosed());
}

TEST(AdsManager, LoadsAgainEightSecondsAfterAFailureWhileTheGameIsPaused) {
  TestHost host;
  ScriptedAds& ads = ScriptedAds::Start();
  // With a scale of 0 the game's time stands still, so the wait has to run on unscaled time.
  Time::SetScale(0);
  // Takes the loads made during Start off the count, which leaves the retry.
  ads.loads = 0;
  ads.Tell(AdKind::Rewarded, AdStep::LoadFailed, {204, "NoFill"});
  // Stops at 7.9 s and then at 8.1 s, on either side of the eight seconds.
  host.Run(7.9);
  EXPECT_EQ(ads.loads, 0);
  host.Run(0.2);
  EXPECT_EQ(ads.loads, 1);
}

TEST(AdsManager, HearsOfOtherThreadsOnTheMainOne) {
  TestHost host;
  ScriptedAds& ads = ScriptedAds::Start();
  std::vector<std::thread::id> heard;
  AdsManager::Instance().OnRADLoadedAction.Add([&](int64_t) { heard.push_back(std::this_thread::get_id()); });
  // The thread has ended before the host steps, so the news must have been kept for the main
  // thread. Comparing the whole list also shows that it is told once.
  std::thread([&] { ads.Tell(AdKind::Rewarded, AdStep::Loaded); }).join();
  host.Step();
  EXPECT_EQ(heard, std::vector{std::this_thread::get_id()});
}

TEST(KestovaAnalysisSDK, PassesValuesOnWithTheirTypesOnceItIsStarted) {
  TestHost host;
  KestovaAnalysisSDK& sdk = KestovaAnalysisSDK::Instance();
  KestovaAnalysisEvent::CustomInfo info{{{"fps", 30}, {"money", 4.5f}, {"level_id", "2-\"5\""}}};
  // Before Init the event is dropped and isn't sent later either.
  sdk.SetCustomEvent("early", "", info, "", false);
  EXPECT_EQ(JournalOf(ServiceJournal::kAnalysis), "");

  sdk.Init("app", "shelf", "0", false);
  sdk.SetCustomEvent("play", "label", info, "", false);
  EXPECT_THAT(
      JournalOf(ServiceJournal::kAnalysis),
      HasSubstr(R"({"setCustomEvent":["play","label",{"fps":30,"money":4.5,"level_id":"2-\"5\""},""]})"));
  // With true as the last argument the common fields are written into info itself: its 3 fields
  // become 12.
  sdk.SetCustomEvent("play", "label", info, "", true);
  EXPECT_EQ(info.custom.size(), 12u);
  EXPECT_EQ(std::get<std::string>(info.custom["channel"]), "shelf");
}

TEST(PublisherServices, FailWhereTheyAreMissing) {
  TestHost host;
  int failures = 0;
  AppleSignInManager::Instance().Login([](const SignedInUser&) { ADD_FAILURE(); },
                                       [&](const std::string&) { ++failures; });
  InAppReviewForPlay::Instance().Prepare([] { ADD_FAILURE(); }, [&] { ++failures; });
  // Nothing runs the host in between, so both failures have to be told within the calls.
  EXPECT_EQ(failures, 2);
}

TEST(InAppReviewForPlay, NeedsAPreparationForEachShowing) {
  TestHost host;
  InAppReviewForPlay& review = InAppReviewForPlay::Instance();
  review.Init();
  int prepared = 0, shown = 0;
  // Two requests in a row give one preparation, and one of the three showings below uses it up.
  for (int i = 0; i < 2; ++i) review.Prepare([&] { ++prepared; }, nullptr);
  for (int i = 0; i < 3; ++i) {
    review.Show([&] { ++shown; }, nullptr);
    host.Run(0.1);
  }
  EXPECT_EQ(prepared, 1);
  EXPECT_EQ(shown, 1);
}
