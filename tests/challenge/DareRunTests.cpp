/*
 * Plays challenge runs through the game's own screens. The stage downloads the challenge, puts
 * short waves and chosen cards into it and enters its scene; a test then defends, loses candy or
 * presses buttons and looks at scores, panels and chests. The order in Enter matters, since the
 * download supplies the Info that is changed before the scene is entered. Settle belongs after the
 * end of a run, when the closing view leads to the settlement panel.
 */
#include "challenge/DareLevelLogic.h"
#include "challenge/DareRewards.h"
#include "challenge/screens/DareSettlementPanel.h"
#include "core/UIViewName.h"
#include "engine/assets/Assets.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "online/AccountManager.h"
#include "tests/level/RunStage.h"
#include "ui/ingame/chests/ChestView.h"
#include "ui/ingame/placing/TrapCard.h"

namespace game {

namespace {

// The served challenge, with short waves and without its cards.
struct DareStage : RunStage {
  void Download() { ASSERT_TRUE(Await(DareManager::Instance().DownloadDareInfoAsync())); }
  void Enter(const std::string& waves, std::vector<int> cards = {}) {
    Download();
    DareManager::Instance().Info->enemy = waves;
    // The default is an empty list, which takes the served cards away so that they can't affect
    // the run.
    DareManager::Instance().Info->cardAbilities = std::move(cards);
    Play("set item 1002 1000\nanswer on");
    SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
  }
  static std::string Waves(int count) {
    std::string waves;
    // Each round is one entry that ends with a #. For a count of 2 this gives
    // 1,1,1*2&1*0,0.2,,False,False#2,1,1*2&1*0,0.2,,False,False#.
    for (int round = 1; round <= count; ++round) waves += Format("{0},1,1*2&1*0,0.2,,False,False#", round);
    return waves;
  }
  bool DefendUntilRound(int round) {
    // The scene loads over many frames, so the logic is tested for null before the round is read.
    return DefendUntil([=] { return LevelManager::Instance().Logic && Level().CurrentRound == round; });
  }
  // Clicks the closing view away and waits for the panel's button. The result is read from the
  // parameters the panel was opened with, so it is what the player is shown.
  DareSettlementResult Settle() {
    Play("wait-for view DareOverShow 20\nwait 4\nclick DareOverShow/Mask");
    Play("wait-for widget DareSettlementPanel/Root/Continue/Button 15");
    return FindOpen(UIViewName::DareSettlementPanel)
        ->As<DareSettlementPanel>()
        ->UIParameters()
        .settlementResult;
  }
};

TEST(DareRun, IsWonAndItsChestOpensOnceOnTheNextDay) {
  DareStage stage;
  stage.Enter(stage.Waves(5));
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen(UIViewName::DareOverShow); }));
  stage.Play("wait-for won 1");
  const DareSettlementResult result = stage.Settle();
  EXPECT_TRUE(result.IsWin && result.IsPerfect);
  EXPECT_EQ(result.RoundScore, 6000) << "five waves, and the fifth one's extra";
  // On top of the rounds and the coins left, each of the ten candies kept is worth 100.
  EXPECT_EQ(result.Score, 6000 + result.LeftCoins + 10 * 100);
  EXPECT_EQ(result.ReachedBox, ChestType::LevelRare);
  EXPECT_EQ(stage.FindOpen(UIViewName::DareSettlementPanel)
                ->Get<Text>("Root/RightRoot/Root/List/RankItem/Text (TMP)_Score")
                ->GetText(),
            Format("{0:N0}", result.Score));

  const auto hasCup = [&] {
    const IUIView& panel = *stage.FindOpen(UIViewName::DareSettlementPanel);
    // The cup is part of the panel in any case, and its alpha tells whether it is shown.
    return panel.Get<WidgetGroup>("Root/LeftRoot/ScoreRoot/Cup")->Alpha() == 1;
  };
  // Opens the panel again with the same result, so that a difference in the cup can come from the
  // remembered rank alone.
  const auto settleAgain = [&] {
    stage.Play("wait 1\nclose DareSettlementPanel\nwait 1");
    UIManager::OpenView<DareSettlementPanel>({.settlementResult = result});
    stage.Play("wait-for widget DareSettlementPanel/Root/Continue/Button 15\nwait 1");
  };
  EXPECT_TRUE(hasCup());
  settleAgain();
  EXPECT_FALSE(hasCup()) << "the rank is the same";
  // Another user id plays another player for one showing. It is put back before the chest is
  // looked at.
  ++AccountManager::Instance().m_uid;
  settleAgain();
  --AccountManager::Instance().m_uid;
  EXPECT_TRUE(hasCup()) << "somebody else's first rank";

  DareRewards::Store(ChestType::LevelNormal);
  // The chest has just been won, so it isn't due on the same day.
  EXPECT_FALSE(DareRewards::TakeIfDue());
  // Moves the stored time back by 25 hours, which reaches the day before at any time of day.
  GameDataTool::SetPointTimestamp("ChallengeReward", ServerManager::Instance().ServerTimestamp - 25 * 3600);
  ChestType chest;
  ASSERT_TRUE(GameDataTool::GetChallengeReward(chest));
  EXPECT_EQ(chest, ChestType::LevelRare) << "a lesser one doesn't replace it";
  UIManager::OpenView(UIViewName::DareLevelInfoPanel);
  EXPECT_TRUE(stage.RunUntil([] { return !FindComponents<ChestView>().empty(); }));
  // Opening the panel has handed the chest over, so there is none left to take.
  EXPECT_FALSE(GameDataTool::GetChallengeReward(chest));
}

TEST(DareRun, HasAStrengthOfItsOwnWhateverTheGlobeShows) {
  DareStage stage;
  // Set before the run, to show that it neither makes the thieves stronger nor is changed by the
  // run.
  LevelManager::Instance().CurrentLevelMode = LevelMode::Hard;
  stage.Enter("1,1,14*1,1");
  // Held as a reference, so the wait below sees thieves that are added later.
  const auto& thieves = EnemyGenerator::Instance().EnemyList();
  ASSERT_TRUE(stage.RunUntil([&] { return thieves.size() == 2; }, 90)) << "jellies split";
  EXPECT_EQ(thieves[1]->MaxHP(), thieves[0]->MaxHP());
  stage.Level().BackScene();
  EXPECT_TRUE(stage.WaitFor("MainMenuView"));
  EXPECT_EQ(LevelManager::Instance().CurrentLevelMode, LevelMode::Hard);
}

TEST(DareRun, GoesBackARoundAfterAReviveAndStillWaitsForItsThieves) {
  DareStage stage;
  stage.Play("give item 2002 2\nbring 2002");
  stage.Enter(stage.Waves(6));
  ASSERT_TRUE(stage.DefendUntilRound(4));
  // Noted before the loss, as the revive is expected to add 300 coins to it.
  const int coins = stage.Level().Coins();
  stage.LoseCandy(10);
  stage.Press("CandyLostPanel/Root/Coin");
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().Coins() == coins + 300; }));
  // The revive gives five candies back, and the three rounds finished before round 4 keep their
  // 3000 points.
  EXPECT_EQ(stage.Level().CurrentHealth, 5);
  EXPECT_EQ(stage.Level().Score, 3000);
  // The script throws when what it waits for doesn't come, so the exception shows that the run
  // isn't lost.
  EXPECT_THROW(stage.Play("wait-for lost 0.1"), ScriptError) << "it goes on";
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().Score == 4000; }, 60));
  stage.Run(2);
  EXPECT_EQ(stage.Level().CurrentRound, 3);
  // Two were given, and the revive has used one.
  stage.Play("expect item 2002 1");

  // Takes exactly the five candies that the revive gave.
  stage.LoseCandy(5);  // there is no second offer
  const DareSettlementResult result = stage.Settle();
  EXPECT_FALSE(result.IsWin);
  // No candy is left, so the score is made of four rounds and the coins.
  EXPECT_EQ(result.Score, 4000 + result.LeftCoins);
}

TEST(DareRun, ItsCardBansATrapAndItsPropsRunOut) {
  DareStage stage;
  stage.Play("set item 2006 9");
  stage.Enter(stage.Waves(3), {102});
  stage.Play("wait-for level 30001 40\nanswer off\nwait 1");
  // The card passed to Enter bans the trap with the id 3. Every card is looked at, so a mask on
  // another trap fails the test too.
  for (const TrapCard* card : FindComponents<TrapCard>())
    EXPECT_EQ(card->Get<SceneObject>("Background/BannedMask")->IsActive(), card->ID() == 3);
  stage.Play("key 5");
  EXPECT_FALSE(stage.FindOpen(UIViewName::TrapControl));

  // Three uses are allowed in a run although nine are owned. The fourth click brings a message
  // instead of the controls and takes nothing, which leaves 9 - 3 = 6.
  for (int used = 0; used < 3; ++used)
    stage.Play("wait 0.5\nclick ItemBar/#1/BG\nwait 1\nclick TrapControl/Button-Confirm");
  stage.Play("wait 0.5\nclick ItemBar/#1/BG\nwait-for view TipsMessageView 1\nexpect item 2006 6");
  EXPECT_FALSE(stage.FindOpen(UIViewName::TrapControl));
}

TEST(DareRun, SpeaksAnotherLanguageAsSoonAsThatIsChosen) {
  DareStage stage;
  stage.Enter("1,30,1*2,1");
  stage.Play("wait-for widget NextWave/Root/NextWaveBtn 60\nanswer off\nkey Escape\nwait 0.5");
  // The menu is open while the language changes, so its text has to be replaced in place. The
  // button behind it is checked after the menu has closed.
  stage.Play("language Spanish\nexpect text PauseMenu/Root/Level Reto");
  stage.Play("key Escape\nwait 0.5\nexpect text \"NextWave/Root/NextWaveBtn/Text (TMP)\" Empezar");
}

TEST(DareRun, GivenUpEarlyOffersNoReviveAndNoChest) {
  DareStage stage;
  stage.Enter(stage.Waves(3));
  ASSERT_TRUE(stage.DefendUntilRound(2));
  // Switches the automatic answers off, so that the test itself can press through the menu and the
  // message box.
  stage.Play("answer off");
  stage.Press("GamingPanel/UpBar/OperatorGroup/Button-Setting");
  stage.Press("PauseMenu/Root/Container/BackToSelect");
  stage.Run(0.5);  // or it would be the second half of a double click
  stage.Press("MessageBox/Content/Content/Btn/ConfirmBtn");
  // The run ended in round 2 of 3, so the settlement names no chest, and none may be stored
  // either.
  EXPECT_TRUE(stage.Settle().IsNoBox);
  EXPECT_FALSE(stage.FindOpen(UIViewName::PauseMenu));
  ChestType chest;
  EXPECT_FALSE(GameDataTool::GetChallengeReward(chest));

  stage.Press("DareSettlementPanel/Root/Continue/Button");
  ASSERT_TRUE(stage.WaitFor(UIViewName::MainMenuView));
  stage.Enter(stage.Waves(3));
  EXPECT_TRUE(stage.DefendUntilRound(2)) << "the next run isn't paused";
}

TEST(DareRun, LeftWhileTrapsAreChosenHasNoResult) {
  DareStage stage;
  stage.Play("give passed 108\ngive trap 20\ngive trap 24\ngive trap 12");  // more than can be taken along
  stage.Enter(stage.Waves(3));
  stage.Play("answer off\nwait-for view TrapSelectingView 60\nwait 1\nkey Escape");
  stage.Press("PauseMenu/Root/Container/BackToSelect");
  stage.Run(0.5);
  stage.Press("MessageBox/Content/Content/Btn/ConfirmBtn");
  EXPECT_TRUE(stage.WaitFor(UIViewName::MainMenuView));
  // Leaving before the first wave goes straight to the main menu, without the view that ends a
  // run.
  EXPECT_FALSE(stage.FindOpen(UIViewName::DareOverShow));
}

TEST(DareRun, LosesOneCandyOfTwenty) {
  DareStage stage;
  stage.Enter(stage.Waves(3));
  // Enter has only begun the change of scene, so this still reaches the level, which reads it once
  // it is made.
  DareManager::Instance().Info->levelBasicConfig.maxHealth = 20;
  ASSERT_TRUE(stage.DefendUntilRound(1));
  stage.LoseCandy(1);
  EXPECT_EQ(stage.Level().CurrentHealth, 19);
}

TEST(DareRun, TriesAMapOfTheEditorWithItsOwnWaves) {
  DareStage stage;
  stage.Download();
  DareManager& dare = DareManager::Instance();
  const std::string map = dare.GetTerrain();
  // No map with this number has been written yet, so the call logs that and keeps the downloaded
  // challenge.
  dare.SetLocalDareInfo(7);
  EXPECT_TRUE(stage.Logged("数据缺失!--[7]"));
  EXPECT_FALSE(dare.GetCards().empty()) << "the challenge stays";

  // The downloaded terrain is written as the editor's map 7, so the same call finds it the second
  // time.
  ASSERT_TRUE(Assets::WriteBuiltIn("Editor/TerrainEditDare/DareLevel7.csv", map));
  dare.SetLocalDareInfo(7);
  auto& graphs = PathfindingGraphManager::Instance();
  graphs.InitGraph(DareManager::kLevel, Graph({2, 2}), true);  // of the challenge before
  stage.Play("answer on");
  SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
  ASSERT_TRUE(stage.DefendUntilRound(1));
  // The graph of 2 by 2 put in above must have given way to one as large as the loaded map.
  EXPECT_EQ(graphs.GetCurrLevelGraphInfo(1)->GraphSize(), TerrainManager::Instance().Tiles.Size());
  // The rounds and the health are those of the editor's map, not of the served challenge.
  EXPECT_EQ(stage.Level().TotalRound(), 3);
  EXPECT_EQ(stage.Level().CurrentHealth, LevelBaseConfig().MaxHealth);
}

TEST(DareRun, WithoutAPlayableRoundLeadsBackToTheGlobe) {
  DareStage stage;
  // Neither entry can be read as a wave: the first ends after two fields, and the second has no
  // numbers.
  stage.Enter("1,2#nonsense");
  EXPECT_TRUE(stage.RunUntil([&] { return stage.Logged("The challenge can't be played"); }, 30));
  EXPECT_TRUE(stage.WaitFor(UIViewName::MainMenuView));
  stage.TakeLog();
}

}  // namespace

}  // namespace game
