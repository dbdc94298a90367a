// The screens around a level, in the whole game and with its server.
#include "config/TrapShopTables.h"
#include "core/events/TrapLabEvent.h"
#include "engine/interface/WidgetGroup.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"
#include "tests/shop/ShopStage.h"
#include "traplab/selection/TrapSelectingView.h"
#include "ui/UISpriteResources.h"

using namespace game;

// Each level is played to its end, so the score is not known beforehand. It is taken from the
// stored result, and the panel, both rows of the board and the cup are compared with it. Only
// level 302, with its two stages, has an earlier score to show.
TEST(Settlement, PutsEachScoreOnItsBoardAndStampsItsCup) {
  RunStage stage;
  stage.ShortenWaves();
  for (const int level : {104, 302}) {  // which has two stages
    SCOPED_TRACE(level);
    stage.Play(Format("level {0}", level));
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("LevelPassPanel"); }, 300));
    stage.Press("LevelPassPanel/Continue/Button");
    stage.Play("wait-for widget SettlementPanel_Mobile/Root/Continue/Button 20 GamingNewTrapPanel/Mask");

    const IUIView& panel = *stage.FindOpen("SettlementPanel_Mobile");
    const int score = GlobalInfos::Get(LevelLogicAttribute::SettlementResult)->Score;
    EXPECT_EQ(panel.Get<Text>("Root/LeftRoot/ScoreRoot/Score")->GetText(), Format("{0:N0}", score));
    EXPECT_EQ(panel.Get<SceneObject>("Root/LeftRoot/ScoreRoot/Earlier")->IsActive(), level == 302);
    // The player is the only one on the board, so the list and the player's own row show the same
    // rank and score. They differ only in the shadow, which belongs to the own row.
    for (const std::string place : {"List", "SelfRank"}) {
      const std::string row = "Root/RightRoot/Root/" + place + "/RankItem/";
      EXPECT_EQ(panel.Get<Text>(row + "Text (TMP)_Rank")->GetText(), "1");
      EXPECT_EQ(panel.Get<Text>(row + "Text (TMP)_Score")->GetText(), Format("{0:N0}", score));
      EXPECT_EQ(panel.Get<SceneObject>(row + "Shadow")->IsActive(), place == "SelfRank");
      EXPECT_FALSE(panel.Get<SceneObject>(row + "RankUp")->IsActive());
    }
    const std::string cup = "Root/LeftRoot/ScoreRoot/Cup";
    EXPECT_EQ(panel.Get<Image>(cup)->GetSprite(), UISpriteResources::LoadSprite("Cups", "cup_1"));
    EXPECT_EQ(panel.Get<WidgetGroup>(cup)->Alpha(), 1);
    EXPECT_EQ(panel.Get<WidgetGroup>(cup + "/new")->Alpha(), 1);
    // The cup must also be recorded for the level and not merely drawn on the panel.
    EXPECT_EQ(GameDataTool::GetCupIndex(level, false), 1);
  }
}

TEST(LostScreen, NamesThePageOfTheShopToWhichItLeads) {
  RunStage stage;
  stage.Play("level 104\nanswer off");
  UIManager::OpenView("FailedPanel");
  stage.Run(0.5);
  // The name is read before the press, because the button leads away from this panel. The selected
  // tab of the shop must bear the same text.
  const std::string name = Screens::Reads("FailedPanel", "Root/Item");
  stage.Press("FailedPanel/Root/Item");
  ASSERT_TRUE(stage.WaitFor("ShopPanelV2"));
  stage.Run(0.5);
  const std::string tab = "Root/Bg/TabsRoot/Bg/Tabs/Resource/Select";
  EXPECT_TRUE(Screens::Shows("ShopPanelV2", tab));
  EXPECT_EQ(Screens::Reads("ShopPanelV2", tab), name);
}

// The offer comes with a new try, never on the first run. A loan lasts for one try: the middle
// round declines and must not find the trap of the round before. The last round borrows again, for
// the replacement later in the level.
TEST(TrapPackTrial, LendsWhatThePlayerLacksToWhoTriesAgainUntilTheLevelEnds) {
  RunStage stage;
  stage.ShortenWaves();
  ScriptedAds& ads = ScriptedAds::Start();
  // Of the pack's traps 1 and 4 only 4 is missing, so it alone is lent. Without the loan the
  // choice is 1, 3, 9; with it, 4 takes the place of 9.
  stage.Change<TrapLabSellPackConfigTable>([](auto& pack) { pack.Trap = {1, 4}; });
  stage.Change<LevelInfoTable>([](auto& level) {
    level.ReplaceTrapSpaceRound = 2;
    level.TrapNum = 3;
  });
  HeardEvents<TrapLabEvent::OnShowTryUseTrapPack> offers;
  const auto choice = [&] {
    return stage.FindOpen("TrapSelectingView")->As<TrapSelectingView>()->UIParameters();
  };
  stage.Play("give passed 105\nlevel 104\nwait-for round 1 30\nanswer off");
  EXPECT_EQ(offers.size(), 0u);

  for (const bool isLent : {true, false, true}) {
    LevelManager::Instance().Restart(true);
    ASSERT_TRUE(stage.WaitFor("TrapPackTryUseView"));
    stage.Press(isLent ? "TrapPackTryUseView/FreeTry" : "TrapPackTryUseView/CloseBtn");
    // The trial is paid for by watching an ad, so the scripted one has to be watched before the
    // selection can open.
    if (isLent) ads.Watch();
    ASSERT_TRUE(stage.WaitFor("TrapSelectingView"));
    EXPECT_EQ(choice().trialTraps, isLent ? std::vector{4} : std::vector<int>());
    EXPECT_EQ(choice().selectedTraps, (std::vector{1, 3, isLent ? 4 : 9})) << "it has the last one's place";
  }
  // It isn't taken at first, and can be taken later.
  stage.Play("choose 1 3\nanswer on");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("ReplaceTrapTips"); }));
  stage.Play("answer off");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("TrapSelectingView"); }));
  EXPECT_EQ(choice().trialTraps, std::vector{4});
}
