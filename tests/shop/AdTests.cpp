/*
 * Tests rewarded and interstitial ads from the ad's own steps up to the views that offer them. A
 * ShopStage holds the game and a pretend ad source: a test shows an ad, tells how it went with
 * Tell, Watch or BreakOff, lets time run and then looks at callbacks, events, open views and the
 * saved record. The time has to run because results and buttons take effect with a delay.
 */
#include "core/events/ADEvent.h"
#include "core/events/LevelLogicEvent.h"
#include "level/LevelManager.h"
#include "shop/ads/AdWatch.h"
#include "shop/ads/GamingAdPopUp.h"
#include "tests/shop/ShopStage.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/ingame/results/CandyLostPanel.h"

using namespace game;
using Pellor::AdKind;
using Pellor::AdStep;

TEST(ADManager, CallsBackOnceWithWhetherTheRewardWasEarned) {
  ShopStage stage;
  const struct {
    std::vector<AdStep> steps;
    double pause;  // after each of them
    bool isRewarded;
  } cases[] = {{{AdStep::Displayed, AdStep::ReceivedReward, AdStep::Hidden}, 0, true},
               {{AdStep::Displayed, AdStep::Hidden}, 0, false},
               {{AdStep::Hidden, AdStep::ReceivedReward}, 0.1, true},
               {{AdStep::Hidden, AdStep::ReceivedReward}, 0.4, false},
               {{AdStep::DisplayFailed, AdStep::Hidden}, 0, false}};
  for (const auto& [steps, pause, isRewarded] : cases) {
    std::vector<bool> results;
    // All cases share one stage, so the count is compared with its value before the ad. A rewarded
    // case adds 1, the others 0.
    const int earned = GameDataTool::GetAdWatchTimes();
    ADManager::Instance().ShowRewardAD(
        [&](bool result) { results.push_back(result && !ADManager::Instance().WatingAd_); }, "test");
    EXPECT_TRUE(ADManager::Instance().WatingAd_);
    EXPECT_TRUE(stage.FindOpen("ADBgMaskView"));
    for (const AdStep step : steps) {
      stage.ads.Tell(AdKind::Rewarded, step);
      stage.Run(pause);
    }
    stage.Run(0.4);
    // A list of exactly one result: a second call, say for DisplayFailed and then Hidden, would
    // fail as much as none.
    EXPECT_EQ(results, std::vector{isRewarded});
    EXPECT_EQ(GameDataTool::GetAdWatchTimes(), earned + isRewarded);
    EXPECT_FALSE(ADManager::Instance().WatingAd_);
    EXPECT_FALSE(stage.FindOpen("ADBgMaskView"));
  }
}

TEST(ADManager, KeepsThePlayerUntilTheResultButNotForEver) {
  for (const bool hasEnd : {true, false}) {
    ShopStage stage;
    std::string heard;
    UIManager::OpenView("CandyLostPanel", CandyLostPanel::Params{.OnSuccess = [&] { heard += "revived"; },
                                                                 .OnFail = [&] { heard += "gave up"; },
                                                                 .ReviveCountChanceNum = 1});
    stage.Run(0.5);
    stage.Push("CandyLostPanel", "Root/Ad");
    // Without an end the ad stays silent, and the click and the Escape key below are the player's
    // way out. With an end, the same input must not turn the earned revival into giving up; heard
    // would show it if both callbacks ran.
    if (hasEnd) stage.ads.Watch();
    stage.Run(0.1);
    stage.Push("ADBgMaskView", "");
    stage.PressKey(Key::Escape);
    stage.Run(0.5);
    EXPECT_EQ(heard, hasEnd ? "revived" : "gave up");
    EXPECT_FALSE(ADManager::Instance().WatingAd_);
  }
}

TEST(ADManager, TellsThePlayerAndNobodyElseWhenThereIsNoAd) {
  ShopStage stage;
  HeardEvents<ADEvent::ADNoReadyEvent> misses;
  stage.ads.hasAds = false;
  // With no ad to show, the callback must not be called at all, not even with false; the player
  // gets a message instead.
  ADManager::Instance().ShowRewardAD([](bool) { ADD_FAILURE(); }, "test");
  stage.Run(0.5);
  EXPECT_TRUE(stage.FindOpen("TipsMessageView"));
  EXPECT_EQ(misses.size(), 1u);
  EXPECT_FALSE(ADManager::Instance().WatingAd_);
}

TEST(ADManager, ReportsAFailedAdWithItsPlace) {
  ShopStage stage;
  HeardEvents<ADEvent::ADShowFailEvent> failures;
  HeardEvents<ADEvent::ADClickEvent> clicks;
  // The callback may be null; failing ads must cope with that too.
  ADManager::Instance().ShowRewardAD(nullptr, "wheel");
  stage.ads.Tell(AdKind::Rewarded, AdStep::DisplayFailed, {17, "Broken"});
  // The product is 1 only if there is one event of each kind, which the indexing below relies on.
  ASSERT_EQ(failures.size() * clicks.size(), 1u);
  EXPECT_EQ(failures[0].Error_Code, 17);
  EXPECT_FALSE(clicks[0].ADClick_Result);
  EXPECT_EQ(clicks[0].AD_Position, "wheel");
}

TEST(ADManager, SparesNewPlayersAndVipsTheAdsBetweenPages) {
  ShopStage stage;
  ADManager& manager = ADManager::Instance();
  // The first two requests are refused and used up by this allowance, so the third is the first to
  // show an ad.
  manager.IADFreshmanSafeCount = 2;
  EXPECT_FALSE(manager.TryShowInterstitialAD("page"));
  EXPECT_FALSE(manager.TryShowInterstitialAD("page"));
  EXPECT_TRUE(manager.TryShowInterstitialAD("page"));
  EXPECT_TRUE(manager.IsPlayingIAD);

  bool hasGoneOn = false;
  // While the interstitial is playing, the continuation is held back. It runs only after the ad
  // has ended, even if that was by breaking off.
  EXPECT_TRUE(manager.TryShowRemoveIADPopup([&] { hasGoneOn = true; }));
  stage.Run(0.2);
  EXPECT_FALSE(hasGoneOn);
  stage.ads.BreakOff(AdKind::Interstitial);
  stage.Run(0.2);
  EXPECT_TRUE(hasGoneOn);

  GameDataTool::SetVipTime(ShopHelper::Now(), 1);
  EXPECT_FALSE(manager.TryShowInterstitialAD("page"));
  // Only the third request has shown anything; neither the two spared ones nor the one made as a
  // VIP reached the ad source.
  EXPECT_EQ(stage.ads.shows, 1);
}

TEST(InterstitialADView, OffersToDoWithoutAdsAfterEveryThird) {
  ShopStage stage;
  // The offer comes after the first ad and again after the fourth, three ads later.
  for (const bool offers : {true, false, false, true}) {
    const OpenedView view = UIManager::OpenView("InterstitialADView");
    stage.ads.BreakOff(AdKind::Interstitial);
    stage.Step();
    ASSERT_EQ(stage.FindOpen("RemoveAdPopUp") != nullptr, offers);
    // Closes the offer, as it would otherwise still be found in the next round, where none is
    // expected.
    if (offers) stage.Push("RemoveAdPopUp", "Bg/CancelBtn");
    EXPECT_FALSE(view.IsOpen());
  }
}

TEST(AdWatch, GrantsTheDaysRewardsInTurnAndBeginsAnewTheNextDay) {
  ShopStage stage;
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const size_t traps = GameDataTool::GetTrapHoldIDs().size();
  stage.SetCount(stage.kCoins, 0);
  stage.Open("AdWatch", AdWatch::Params{});
  for (int i = 0; i < economy.AdLimit; ++i) {
    stage.Push("AdWatch", "Bg/WatchBtn");
    stage.ads.Watch();
    // Gives the result time to arrive; the rewards that open then are closed so that the button
    // can be pushed again.
    stage.Run(0.4);
    stage.CloseRewards();
  }
  EXPECT_EQ(stage.Count(stage.kCoins), 110);
  EXPECT_EQ(GameDataTool::GetTrapHoldIDs().size(), traps + 1);  // for the first ad of all
  EXPECT_FALSE(GameDataTool::CheckFirstAd());
  const Button& watch = *stage.FindOpen("AdWatch")->Get<Button>("Bg/WatchBtn");
  EXPECT_FALSE(watch.Interactable());

  // Dates the day's views to yesterday instead of moving the clock. The view is still open, and
  // must notice within one step that the limit no longer applies.
  GameDataTool::SetBuyTimes(economy.AdID, economy.AdLimit, ShopHelper::Now() - stage.kDay, RefreshType::Day);
  stage.Step();
  EXPECT_TRUE(watch.Interactable());
}

TEST(GamingAdPopUp, HoldsTheLevelAndPaysOnlyForAWholeAd) {
  ShopStage stage;
  HeardEvents<LevelLogicEvent::OnAdCoinReward> rewards;
  std::optional<bool> feedback;
  UIManager::OpenView("GamingAdPopUp", GamingAdPopUp::Params{[&](bool hasGot) { feedback = hasGot; }});
  stage.Push("GamingAdPopUp", "Bg/WatchAdBtn");
  stage.ads.BreakOff();
  stage.Run(0.6);
  EXPECT_TRUE(rewards.empty());
  // After a broken-off ad the level stays paused and the pop-up stays open, so the second attempt
  // below can use the same button.
  EXPECT_TRUE(LevelManager::Instance().IsWorkingPauseFlag("ADShow"));

  stage.Push("GamingAdPopUp", "Bg/WatchAdBtn");
  stage.ads.Watch();
  stage.Run(0.6);
  ASSERT_EQ(rewards.size(), 1u);
  EXPECT_EQ(rewards[0].coinReward, stage.shop.GlobalData->gameAdCoins);
  EXPECT_EQ(feedback, true);
  EXPECT_FALSE(LevelManager::Instance().IsWorkingPauseFlag("ADShow"));
}

TEST(MessageBox, PaysForAWholeAdAndCloses) {
  ShopStage stage;
  int paid = 0;
  UIManager::OpenView("MessageBox",
                      MessageBox::Params{.TitleContent = "A box", .OnWatchAd = [&] { ++paid; }});
  stage.Push("MessageBox", "Content/Content/Btn/ADBtn");
  EXPECT_EQ(stage.ads.shows, 0) << "who clicks on where it comes up doesn't mean the ad";
  stage.Run(0.6);
  // The broken-off ad has to come first, since it leaves the box open for another try, while the
  // whole one closes it. The flag doubles as the expected number of payments, 0 and then 1.
  for (const bool isWhole : {false, true}) {
    stage.Push("MessageBox", "Content/Content/Btn/ADBtn");
    isWhole ? stage.ads.Watch() : stage.ads.BreakOff();
    stage.Run(0.6);
    EXPECT_EQ(paid, isWhole);
    EXPECT_EQ(stage.FindOpen("MessageBox") == nullptr, isWhole);
  }
}
