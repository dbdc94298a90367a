/*
 * Plays whole levels through a stage that runs script commands, steps time and defends until a
 * condition holds, then checks rounds, coins, scores, saved files and open panels. Most tests
 * shorten the waves and change table rows before the level is loaded, because the level reads them
 * as it starts. What a killed game leaves behind is imitated by copying the data of the
 * interrupted level, leaving in order and putting the copy back. The stage owns the game, so each
 * test that creates one begins with fresh save data.
 */
#include <gtest/gtest.h>

#include "config/EnemyGenerateContainer.h"
#include "config/EnemyTables.h"
#include "core/ChainScheduler.h"
#include "core/TimeManager.h"
#include "core/events/EnvironmentEvent.h"
#include "core/events/TrapEvent.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "enemies/bosses/BossController.h"
#include "enemies/skills/EnemySkillBase.h"
#include "enemies/skills/EnemySkillController.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "level/LevelRules.h"
#include "level/cards/CardManager.h"
#include "level/scenery/FrozenSurface.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/signs/LineDrawer.h"
#include "savedata/AchievementManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "story/cameras/CameraController.h"
#include "tests/level/RunStage.h"
#include "traplab/selection/TrapSelectingView.h"
#include "traps/TrapBase.h"
#include "traps/building/Humanoid.h"
#include "traps/tiles/IceWall.h"
#include "ui/UIUtilities.h"
#include "ui/ingame/buffs/BuffIcon.h"
#include "ui/screens/unlocks/UnlockNewAchievementView.h"

namespace game {
namespace {

void CallWave() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::GotoNextRound>(); }

TEST(LevelRules, CountsCandiesAndGrades) {
  using enum LevelMode;
  // On Easy the candies follow what is left: 3 gives 1 and 12 gives 2. On Normal and Hard a single
  // point is enough for all 6, and on either kind of count 0 gives none.
  const std::tuple<LevelMode, int, int> candies[] = {{Easy, 3, 1},   {Easy, 0, 0}, {Easy, 12, 2},
                                                     {Normal, 1, 6}, {Hard, 1, 6}, {Hard, 0, 0}};
  for (const auto& [mode, health, kept] : candies)
    EXPECT_EQ(LevelRules::Candies(mode, health, 5), kept) << health;
  const LevelInfo stage{.A = 300, .B = 200, .C = 100};
  // The limits belong to the better grade: 300 is still an A and 299 a B. A lost level is an F
  // whatever its score.
  const std::pair<int, Grade> grades[] = {{300, Grade::A}, {299, Grade::B}, {199, Grade::C}, {99, Grade::D}};
  for (const auto& [score, grade] : grades)
    EXPECT_EQ(LevelRules::GradeOf(stage, true, score), grade) << score;
  EXPECT_EQ(LevelRules::GradeOf(stage, false, 300), Grade::F);
}

TEST(LevelManager, TimeStandsWhileAnyFlagIsSet) {
  TestHost host;
  LevelManager& level = LevelManager::Instance();
  TimeManager::Instance().SetBaseTimeScale(2);
  // Flags are kept by name and not counted: RogueCard is set twice, and one resume clears it.
  // Resuming Tutorial, which was not set, does no harm to the others.
  for (const char* flag : {"Gaming", "RogueCard", "RogueCard"}) level.Pause(flag);
  for (const char* flag : {"Gaming", "Tutorial"}) level.Resume(flag);
  EXPECT_EQ(TimeManager::Instance().BaseScale(), 0);
  level.Resume("RogueCard");
  // Time goes back to the base scale that was set before the pause, not to 1.
  EXPECT_EQ(TimeManager::Instance().BaseScale(), 2);
}

TEST(LevelFlow, EachTileSpawnsItsQueueTowardsTheGoalOfItsGroup) {
  // Lifts two members of the level logic into view, so that the spawning can be tested without a
  // scene.
  struct Rounds : LevelLogic {
    using LevelLogic::SpawnPass, LevelLogic::updateTempEnemyList;
  } level;
  // The last queue has no tile.
  const EnemyGenerateRoundInfo round{.BornPoint = {{{0, 0}, {1, 0}}, {{2, 0}}},
                                     .TargetPoint = {{0, 9}, {5, 9}},
                                     .EnemyNum = {{{7, 1}, {9, 2}}, {}, {{4, 2}}, {{8, 5}}}};
  std::string spawned;
  const auto note = [&](int id, Int2 born, Int2 goal) {
    spawned += Format("{0}:{1}>{2} ", id, born.x, goal.x);
  };
  level.updateTempEnemyList(round);
  while (level.SpawnPass(round, note)) spawned += "| ";
  // Each pass takes one thief from each queue that has some left. The first tile holds a 7 and two
  // 9s, the third two 4s, so the third pass has a single 9. The second tile's queue is empty, and
  // the fourth queue's 8s have nowhere to appear. Goals go by group: 0 for the first two tiles, 5
  // for the third.
  EXPECT_EQ(spawned, "7:0>0 4:2>5 | 9:0>0 4:2>5 | 9:0>0 ");
}

TEST(LevelFlow, AWinPaysByCandyAndScoreAndTheFirstOneMore) {
  RunStage stage;
  stage.ShortenWaves();
  for (const bool isFirst : {true, false}) {
    // Taken anew in each turn, so that the second win is measured against what the first one left.
    const int coins = GameDataTool::GetCoin(), nuts = GameDataTool::GetROIItemCount(5011);
    const int deposit = GameDataTool::GetDeposite();
    stage.Play("level 104\nwait-for round 1 10");
    TrapManager::Instance().GetInGameTraps()[0]->DestroyTrap();  // the map's fan would be sold, and score
    stage.LoseCandy(2);
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("LevelPassPanel"); }));
    const auto result = *GlobalInfos::Get(LevelLogicAttribute::SettlementResult);
    EXPECT_EQ(result.NormalEnemyKillCount, 12);
    EXPECT_EQ(result.LeftCandyCount, 4);
    EXPECT_FALSE(result.IsPerfect);
    // 400 for the candies, 280 for the coins that are left and 96 for the kills make 776.
    EXPECT_EQ(result.Score, 4 * 100 + 280 + 12 * 8);
    EXPECT_EQ(result.Grade, Grade::C);
    const int reward = 48 + (isFirst ? 4 * 5 : 0);  // 0.6 of the level's 80, and for candies beyond the best
    EXPECT_EQ(GameDataTool::GetCoin() - coins, reward);
    EXPECT_EQ(GameDataTool::GetROIItemCount(5011) - nuts, isFirst ? 5 : 0);
    // A fifth of the reward goes to the deposit in whole numbers: 68 / 5 is 13 for the first win
    // and 48 / 5 is 9 for the second.
    EXPECT_EQ(result.DepositeReward.TotalDeposite, deposit + reward / 5);
    EXPECT_EQ(GameDataTool::GetDeposite(), deposit + reward / 5);
    EXPECT_EQ(GameDataTool::GetCandyCount(LevelMode::Easy, 104), 4);
    // A won level must not be offered for continuing.
    EXPECT_FALSE(GameDataTool::CheckIsHoldingBreakLevelData());
  }
  EXPECT_EQ(LevelLogic::CalculateDepositeRaward({}).TotalDeposite, GameDataTool::GetDeposite());
  // The deposit has a ceiling of 3000; a reward of 0 leaves it as it was.
  EXPECT_EQ(LevelLogic::CalculateDepositeRaward({.TotalReward = 99999}).TotalDeposite, 3000);
}

// Notes in which order the two are stored.
struct WatchedDisk : GameStage::Disk {
  std::vector<std::string> stored;
  std::string full = "none";  // there is no room for that one
  void Write(const std::string& path, const std::string& bytes) override {
    // The name is looked for anywhere in the path, so a temporary file beside the real one fails
    // as well.
    if (path.find(full) != std::string::npos) throw std::runtime_error("the disk is full");
    SaveFiles::Write(path, bytes);
  }
  // A file counts as stored when it gets its final name. Several saves of the same file in a row
  // make one entry, so the list shows the order and not the number of writes.
  void Rename(const std::string& from, const std::string& to) override {
    SaveFiles::Rename(from, to);
    for (const char* name : {"GameData.sav", "BreakLevelData.sav"})
      if (to.ends_with(name) && (stored.empty() || stored.back() != name)) stored.emplace_back(name);
  }
  // The game goes on with its own disk, once what is being written here has failed or not.
  static void GiveBack(RunStage& stage) {
    // A write in the background may still be using this disk, so it has to finish before the disk
    // is exchanged and goes out of scope.
    DataArchiveManager::Instance().WaitForWrite();
    SaveFiles::Use(&stage.disk);
    while (stage.Logged("the disk is full")) {
    }
  }
};

// The game may end between any two writes: either the win or the interrupted level is there.
TEST(LevelFlow, AWinIsStoredBeforeTheInterruptedLevelGoes) {
  // Declared before the stage and so destroyed after it: the stage may write while it closes.
  WatchedDisk disk;
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("level 104\nwait-for round 1 10");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsOver; }));
  // Watching starts after the last kill, so that the saves of the running level don't mix with
  // those of the win.
  SaveFiles::Use(&disk);
  ASSERT_TRUE(stage.RunUntil([&] { return stage.FindOpen("LevelPassPanel"); }));
  SaveFiles::Use(&stage.disk);
  EXPECT_EQ(disk.stored, (std::vector<std::string>{"GameData.sav", "BreakLevelData.sav"}));
}

TEST(LevelFlow, OnANearlyFullDiskALevelCanStillBeTakenUpAgain) {
  WatchedDisk disk;
  RunStage stage;
  disk.full = "GameData.sav";
  SaveFiles::Use(&disk);
  // This save fails, so there is a change waiting that can't be stored. It must not block the file
  // of the interrupted level.
  GameDataTool::Save(false);
  for (int attempt = 0; attempt < 2; ++attempt) {
    stage.Play("level 104\nwait-for round 1 30");
    // The second attempt shows that a lost level doesn't make the next one wait for the data that
    // failed.
    EXPECT_EQ(std::exchange(disk.stored, {}), std::vector<std::string>{"BreakLevelData.sav"});
    stage.LoseCandy(6);
    ASSERT_TRUE(stage.RunUntil([&] { return stage.FindOpen("CandyLostPanel"); }, 30));
    disk.stored.clear();
  }
  disk.GiveBack(stage);
}

TEST(LevelFlow, OnANearlyFullDiskTheInterruptedLevelStaysUntilItsWinIsThere) {
  for (const bool isAsync : {false, true}) {
    WatchedDisk disk;
    RunStage stage;
    stage.ShortenWaves();
    // The next level is marked as passed, so it can be entered although the win of 104 isn't
    // stored yet.
    stage.Play("give passed 105\nlevel 104\nwait-for round 1 10");
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsOver; }));
    SaveFiles::Use(&disk);
    disk.full = "GameData.sav";
    ASSERT_TRUE(stage.RunUntil([&] { return stage.FindOpen("LevelPassPanel"); }));
    stage.Play("level 105\nwait-for round 2 60");
    // Playing 105 would replace the interrupted 104, the one trace of the win that is on the disk.
    // Nothing may be stored until the win itself has been.
    EXPECT_EQ(disk.stored, std::vector<std::string>());
    // First there is room for the game data alone, then for both. The interrupted level follows in
    // the second save, which keeps the order.
    for (const char* full : {"BreakLevelData.sav", "none"}) {
      disk.full = full;
      isAsync ? stage.Await(GameDataTool::SaveAsync(false)) : GameDataTool::Save(false);
    }
    EXPECT_EQ(disk.stored, (std::vector<std::string>{"GameData.sav", "BreakLevelData.sav"}));
    disk.GiveBack(stage);
  }
}

TEST(LevelFlow, TheTrapsThatAreSoldScoreOnASlowDeviceToo) {
  RunStage stage;
  stage.ShortenWaves();
  stage.Play(
      "level 104\ngive coins 1000\nplace 1 6 2\nplace 1 9 5\nplace 1 10 5\nplace 3 8 4 2\nplace 9 7 5 2");
  stage.Play("wait-for round 1 10");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsOver; }));
  const int coins = stage.Level().Coins();
  // Steps of 0.29 seconds stand for a slow device, where several sales can fall into one frame.
  // The loop is bounded in case the panel doesn't come.
  for (int frame = 0; frame < 100 && !stage.FindOpen("LevelPassPanel"); ++frame) stage.Step(0.29);
  EXPECT_GT(stage.Level().Coins(), coins);
  // The settlement has to be made after the last sale, or its coins would be fewer than the
  // level's.
  EXPECT_EQ(GlobalInfos::Get(LevelLogicAttribute::SettlementResult)->LeftCoins, stage.Level().Coins());
}

TEST(LevelFlow, CallingAWaveEarlyPaysOnceForTheTimeThatWasLeft) {
  RunStage stage;
  std::vector<int> rewards;
  EventManager_::Instance().AddEventListener<LevelLogicEvent::OnJumpWaitToWave>(
      [&](const auto& call) { rewards.push_back(call.coinReward); });
  stage.Play("level 104");
  // No wave is being waited for, so this call has no effect and doesn't appear among the rewards.
  CallWave();  // none is awaited yet
  stage.Play("wait-for round 1 10");
  CallWave();
  // Waits until a little more than half of the pause before round 2 is over, where the button
  // offers 14.
  ASSERT_TRUE(stage.DefendUntil([&] {
    return stage.Level().CurrentRound == 2 && GlobalInfos::Get(LevelLogicAttribute::IsInGenerateInterval) &&
           GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateProgressRound) > 0.51f;
  }));
  stage.Play("expect text NextWave/Root/NextWaveBtn/Reward +14");
  CallWave();
  // The second call in a row finds the waiting over and must not be paid again.
  CallWave();
  // The 0 is the call before the first wave, which is free, and the 14 matches what the button
  // showed.
  EXPECT_EQ(rewards, (std::vector{0, 14}));
  EXPECT_TRUE(stage.RunUntil([&] { return stage.Level().EnemyTotalCount > 0; }, 0.2));
}

TEST(LevelFlow, TheNextWavesBarIsFullAsItComes) {
  RunStage stage;
  stage.Play("level 104\nwait-for round 1 10");
  float fullest = 0;
  ASSERT_TRUE(stage.DefendUntil([&] {
    const bool isWaiting =
        stage.Level().CurrentRound == 2 && GlobalInfos::Get(LevelLogicAttribute::IsInGenerateInterval);
    // Overwritten in each waiting frame, so what remains is the value of the last frame before the
    // wave.
    if (isWaiting) fullest = GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateProgressRound);
    return fullest > 0 && !isWaiting;
  }));
  // The last frame lies a little before the end, which is why the bar isn't compared with 1.
  EXPECT_GT(fullest, 0.98f);
}

TEST(LevelFlow, AChaptersFirstLevelPaysForTheScoreLikeAnyOther) {
  RunStage stage;
  stage.Play("level 104");
  // The number is that of the level within its chapter, and with no candies and no kills the score
  // is all that counts.
  const auto reward = [&](int number) {
    return stage.Level().CalculateCoinRaward(number, LevelMode::Easy, 0, 0, 5000).ScoreReward;
  };
  EXPECT_GT(reward(4), 0);
  EXPECT_EQ(reward(1), reward(4));
}

TEST(LevelFlow, AReviveGoesBackARoundAndChargesNothingTwice) {
  RunStage stage;
  stage.ShortenWaves();
  // The next round waits until all thieves are beaten, so the number of thieves at the time of the
  // loss is known.
  stage.Change<LevelPassSettingTable>(
      [](auto& rules) { rules.NextRoundCondition = NextRoundCondition::ClearAllEnemy; });
  // Each round adds 10 to the health buff, which makes it a count of the rounds that were applied.
  stage.Change<EnemyGeneratorInfoTable>([](auto& wave) { wave.AdditionalBuff = {{{"Health", 10}}}; });
  const int energy = GameDataTool::GetEnergy();
  // The level begins with 280 coins, and the item that was brought along adds 200.
  stage.Play("give item 2002 2\nbring 2002\nlevel 104 Easy\nexpect coins 480\nplace 1 11 5");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().CurrentRound == 4; }));
  // Two thieves are out when the candies go, so the revive has something to clear away.
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().EnemyTotalCount == 2; }));
  stage.LoseCandy(9);
  ASSERT_TRUE(stage.FindOpen("CandyLostPanel"));
  const auto isBiteHeard = [] {
    return std::ranges::any_of(FindComponents<AudioSource>(), [](const AudioSource* source) {
      return source->IsPlaying() && source->clip->Name() == "EatCandy1";
    });
  };
  EXPECT_TRUE(stage.RunUntil(isBiteHeard, 0.1)) << "the one that loses the level";
  const int coins = stage.Level().Coins();
  // The coins for the revive are given after the loss, and the button then pays with them.
  stage.Play("wait-for lost 1\ngive item 1002 5000");
  stage.Press("CandyLostPanel/Root/Coin");
  // The game may end now.
  ASSERT_TRUE(GameDataTool::CheckIsHoldingBreakLevelData());
  // The revive is stored when it is bought: two rounds done, 5 candies, the coins at the loss plus
  // 200 and one revival used.
  const auto& [round, candies, kept, revivals] = GameDataTool::GetBreakLevelPropertyData();
  EXPECT_EQ(std::tuple(round, candies, kept, revivals), std::tuple(2, 5, coins + 200, 1));
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().Coins() == coins + 200; }));
  EXPECT_FALSE(isBiteHeard());
  // Round 3 comes again with an empty map, and the trap that was placed still stands beside the
  // map's own. One of the two items is left, so going back used up no second one.
  stage.Play(
      "wait-for round 3 2\nexpect round 3\nexpect candy 5\nexpect enemies 0\nexpect traps 2\nexpect item "
      "2002 1");
  // The energy of 5 was paid on entering and isn't asked for again.
  EXPECT_EQ(GameDataTool::GetEnergy(), energy - 5);
  // The round waits for its thieves again.
  stage.Run(12);
  stage.Play("expect round 3\nexpect enemies 2");
  // Three rounds of 10 each. Had the round that was lost been kept, or the third been added twice,
  // this would be 1.4.
  EXPECT_FLOAT_EQ(stage.Level().GetBuff("Health"), 1.3f);
}

TEST(LevelFlow, RepeatedTriesUnlockALevelsSpeedUp) {
  RunStage stage;
  // The display may be missing, which counts as no offer.
  const auto offersSpeedUp = [&] {
    stage.Play("wait-for round 1 60");
    const IUIView* hud = stage.FindOpen("GamingPanel");
    return hud && hud->GetTransform().Find("UpBar/OperatorGroup/Button-Accelerate")->Owner().IsActive();
  };
  stage.Play("level 104");
  // The number of tries comes from the settings. One restart fewer must not be enough, so each try
  // is checked before its restart.
  for (int tries = 0; tries < GlobalSetting::Get().UnlockAccelerateCondition; ++tries) {
    EXPECT_FALSE(offersSpeedUp()) << tries;
    LevelManager::Instance().Restart(true);
  }
  EXPECT_TRUE(offersSpeedUp());
}

TEST(LevelFlow, TheCounterRisesAsAWaveComes) {
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("level 104");
  for (const int round : {1, 2}) {
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().CurrentRound == round; }));
    // CurrentRound rises with the announcement and BegunRounds with the wave itself, so between
    // the two they differ by one.
    EXPECT_EQ(stage.Level().BegunRounds(), round - 1) << "it is only announced";
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().BegunRounds() == round; }));
    EXPECT_EQ(stage.Level().CurrentRound, round);
  }
}

TEST(LevelFlow, ACutSceneFollowsItsLevel) {
  RunStage stage;
  stage.Play("give passed 403\nlevel 403");
  // Makes the scene count as unseen, so that going back to the level selection has a reason to
  // play it.
  GameDataTool::ClearTimelineRecord();
  SceneManager::Instance().TryEnterLevelSelectingSecen();
  ASSERT_TRUE(stage.WaitFor("OpeningPanel"));
  // Its scene holds another one, whose actors stay away.
  EXPECT_TRUE(FindObject("Second"));
  EXPECT_FALSE(FindObject("First"));
  EXPECT_TRUE(FindObject("Late Caption"));
  EXPECT_TRUE(stage.WaitFor("MainMenuView"));
  // Having been played, it is recorded, and later returns go straight to the menu.
  EXPECT_TRUE(GameDataTool::IsViewedLevelEndTimeline(403));
}

TEST(LevelFlow, ARestartBeginsAfreshAndOffersACard) {
  RunStage stage;
  stage.ShortenWaves();
  // A trap, a card, some kills and a lost candy are collected here so that the restart has
  // something to undo.
  stage.Play("level 104\nplace 1 11 5\ngive card 1");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().CurrentRound == 2; }));
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().EnemyTotalCount == 2; }));
  stage.LoseCandy(1);
  LevelManager::Instance().Restart(true);
  // The values of a fresh level: no round, all 6 candies and the 280 coins from before the trap
  // was bought.
  stage.Play(
      "wait-for level 104 20\nexpect round 0\nexpect candy 6\nexpect coins 280\nexpect enemies 0\nexpect "
      "traps 1");  // the map's own fan
  EXPECT_TRUE(stage.Level().EnemyKillCount.empty());
  EXPECT_FALSE(CardManager::Instance().IsHoldCard(1));
  // Giving up a running level counts as one failure.
  EXPECT_EQ(GameDataTool::GetAchievementStatValue(AchievementStatType::FAILED), 1);
  // From here the test presses the buttons itself, to see the card selection before a script would
  // answer it.
  stage.Play("answer off");
  stage.Press("PreparationView/Button-Start");
  EXPECT_TRUE(stage.WaitFor("CardSelectingView"));
}

TEST(LevelFlow, BuffsAddUpAndParadeInPages) {
  RunStage stage;
  stage.Play("level 104");
  stage.Level().AddBuffs({{"Health", 20}, {"Mass", -10}, {"Damage", 5}, {"Reward", 5}});
  stage.Level().AddBuffs({{"Health", 30}, {"MoveSpeed", 5}});
  // The same buff from two calls is added up: 20 + 30 gives 1.5.
  EXPECT_FLOAT_EQ(stage.Level().GetBuff("Health"), 1.5f);
  // Five different buffs make a page of 4 and one of 1, the two for Health sharing an icon. The
  // samples lie at 1.5, 4.1 and 6.7 seconds, one within each page and one after the last.
  for (const int icons : {4, 1, 0}) {
    stage.Run(icons == 4 ? 1.5 : 2.6);
    EXPECT_EQ(std::ranges::count_if(FindComponents<BuffIcon>(), &IUIView::IsActived), icons);
  }
}

TEST(LevelFlow, IsLostByACrowdThatStays) {
  RunStage stage;
  // With this rule the crowd decides, so losing more candies than there are must not end the
  // level, and the count of 6 stays.
  stage.Change<LevelPassSettingTable>(
      [](auto& rules) { rules.FailCondition = GameFailCondition::EnemyCountLimit; });
  stage.Change<LevelInfoTable>(
      [](auto& level) { level.MaxEnemyCountLimit = 20, level.EnemyLimitCountdowm = 3; });
  stage.Play("level 104\nwait-for round 1 10");
  const auto add = [](int count) {
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::AddEnemy{1, count});
  };
  stage.LoseCandy(9);
  // At 20 the countdown of 3 seconds starts, at 19 it stops, and back at 20 it begins anew. Each
  // stretch lasts 2.9 seconds, so a countdown that merely paused would end the level in the third.
  for (const int change : {20, -1, 1}) {
    add(change);
    stage.Run(2.9);
    EXPECT_FALSE(stage.Level().IsOver);
  }
  // 2.9 + 0.3 seconds is past the countdown.
  stage.Play("wait-for lost 0.3\nexpect candy 6");
}

TEST(LevelFlow, AnInterruptedLevelGoesOnARoundEarlier) {
  RunStage stage;
  stage.ShortenWaves();
  const auto defendTo = [&](int round) {
    return stage.DefendUntil([&] { return stage.Level().CurrentRound == round; });
  };
  stage.Change<EnemyGeneratorInfoTable>([](auto& wave) { wave.AdditionalBuff = {{{"Health", 10}}}; });
  stage.Play("level 104 Normal\ngive card 3\nplace 9 11 1");
  // Breaking the ice frees the tile for a trap. A return has to remove the ice before it puts that
  // trap back, or the tile would be taken.
  TerrainManager::Instance().GetEditorTile({4, 5})->UpperTile->Get<IceWall>()->GetDamage(1e6f, nullptr);
  ASSERT_TRUE(defendTo(2));
  stage.Play("place 1 4 5");  // where the ice stood
  ASSERT_TRUE(defendTo(3));
  // What is stored is the state at the start of round 3. The trap bought after this line is
  // therefore neither there nor paid for when the level goes on.
  const int coins = stage.Level().Coins();
  stage.Play("place 1 11 5");
  ASSERT_TRUE(defendTo(4));

  // An orderly exit forgets the level: this stands for the file that a killed game leaves.
  const auto property = GameDataTool::GetBreakLevelPropertyData();
  const auto extra = GameDataTool::GetBreakLevelExtraData();
  auto traps = GameDataTool::GetBreakPlacedTrapDataData();
  // A place outside the map, as a damaged file might hold: it is reported and skipped, and the
  // other traps still come.
  traps.PlacedTraps.push_back({.ID = 1, .PositionX = 40});
  // Leaving clears the stored level, so the copy has to be put back after the menu is there and
  // not before.
  const auto interrupt = [&] {
    stage.Level().BackScene();
    EXPECT_TRUE(stage.WaitFor("MainMenuView"));
    GameDataTool::SetBreakLevelData(104, LevelMode::Normal, property, traps, extra);
  };
  interrupt();
  const int energy = GameDataTool::GetEnergy();
  // Easy is asked for, but the interrupted level goes on in the mode in which it was begun. The
  // three traps are the two from before round 3 and the map's own.
  stage.Play("level 104 Easy\nwait-for round 3 5\nexpect round 3\nexpect traps 3");
  EXPECT_TRUE(stage.Logged("Trap 1 can't be placed at (40, 0)"));
  EXPECT_EQ(LevelManager::Instance().CurrentLevelMode, LevelMode::Normal);
  EXPECT_EQ(stage.Level().Coins(), coins);
  EXPECT_EQ(GameDataTool::GetEnergy(), energy);
  // Two rounds of 10 lie behind; the third hasn't sent its wave yet.
  EXPECT_FLOAT_EQ(stage.Level().GetBuff("Health"), 1.2f);
  EXPECT_TRUE(CardManager::Instance().IsHoldCard(3));
  EXPECT_FALSE(TerrainManager::Instance().GetEditorTile({4, 5})->UpperTile);
  const auto& notes = GameDataTool::GetBreakLevelExtraData().RemovedItemPoses;
  // Removing the ice again on the return must not add a second note, or the list would grow with
  // each interruption.
  EXPECT_EQ(std::ranges::count(notes, static_cast<int>(LevelMapItem::IceWall), &SerializableVector3Int::z),
            1);
  EXPECT_EQ(GameDataTool::GetBreakPlacedTrapDataData().PlacedTraps[0].RotateY, traps.PlacedTraps[0].RotateY);
  // Coins are given first, so what refuses the trap is the occupied tile and not the price.
  EXPECT_THROW(stage.Play("give coins 500\nplace 1 4 5"), ScriptError);

  interrupt();
  // Another level pays no regard to the interrupted one: it begins at round 0 and in the mode that
  // was asked for.
  stage.Play("level 203 Easy\nexpect round 0");
  EXPECT_EQ(LevelManager::Instance().CurrentLevelMode, LevelMode::Easy);
}

TEST(LevelFlow, AnInterruptedLevelBringsItsTrapsAndThievesBackAsTheyWere) {
  enum { kPins = 1, kGlove = 6, kDartDoor = 8, kFan = 22, kKnight = 36, kCushion = 38 };
  RunStage stage;
  stage.ShortenWaves();
  stage.Change<EnemyGeneratorInfoTable>([](auto& wave) {
    // Different pairs of 1, 3, 9 and 27 have different sums, such as 1 + 9 = 10 and 3 + 9 = 12, so
    // a round that drew another buff after the return would show in the health.
    for (const float health : {1, 3, 9, 27}) wave.AdditionalBuff.push_back({{"Health", health}});
  });
  // Room for all the kinds that are chosen below.
  stage.Change<LevelInfoTable>([](LevelInfo& level) { level.TrapNum = 10; });
  for (const int kind : {kGlove, kDartDoor, kKnight, kCushion}) stage.Play(Format("give trap {0}", kind));
  // The glove goes onto the tile of the cushion that was placed a second before, so one stands on
  // the other and the order of placing matters.
  stage.Play("choose 1 6 8 36 38\nlevel 104 Normal\ngive coins 5000\nplace 38 3 7\nwait 1\nplace 6 3 7");
  stage.Play("place 8 3 3\nplace 36 4 5\nplace 1 4 1\nplace 1 11 5\nwait 1");
  // Skips traps that are already destroyed, because an upgraded one may still be found beside its
  // successor.
  const auto find = [](int kind) -> TrapBase& {
    for (TrapBase* trap : FindComponents<TrapBase>())
      if (trap->BaseID() == kind && !trap->IsDestroy()) return *trap;
    throw std::runtime_error(Format("no trap {0}", kind));
  };
  // Describes each trap by all that a return must keep. The texts go into a set, so the order of
  // the list doesn't count; angles and heights are rounded so that float noise doesn't either.
  const auto standing = [] {
    std::set<std::string> traps;
    for (const auto& trap : TrapManager::Instance().GetInGameTraps()) {
      const Transform& place = trap->GetTransform();
      const auto* soldier = trap->As<Humanoid>();
      const Int2 cell = TerrainManager::Instance().Position2GridIndex(place.Position());
      traps.insert(Format(
          "{0} on {1} {2}, turned by {3}, {4} high, by itself {5}, forbidden {6}, preset {7}, health {8}, "
          "worth {9}",
          trap->ID(), cell.x, cell.y, RoundToInt(place.EulerAngles().y) % 360,
          RoundToInt(100 * place.WorldScale().y), trap->IsAutoAttack(), static_cast<int>(trap->OperationMask),
          trap->IsPreset, soldier && soldier->Unit() ? soldier->Unit()->MaxHP() : 0,
          TrapManager::Instance().GetTrapSellPrice(*trap)));
    }
    return traps;
  };
  find(kCushion).Upgrade(0);                 // it is younger than its glove now
  TrapBase& pins = *find(kPins).Upgrade(0);  // bought first, and last in the list now
  find(kDartDoor).ToggleAutoAttackState();
  TrapBase& fan = find(kFan);
  // Moving goes in steps: take it up, set its place, check the place and confirm. Afterwards the
  // map's own fan stands where the map didn't put it.
  ASSERT_TRUE(fan.Move());
  fan.GetTransform().SetPosition(TerrainManager::Instance().GridIndex2Position({4, 2}));
  ASSERT_EQ(fan.CheckValid(), PlaceValidType::Success);
  fan.ConfirmMovement();
  stage.Run(0.5);
  const std::set<std::string> before = standing();
  // Six were placed and one belongs to the map. Two equal texts would merge into one, and this
  // count would notice.
  ASSERT_EQ(before.size(), 7u);

  float strength = 0;
  for (const int round : {2, 3, 4}) {
    // The state is stored while the trap is held, so its last confirmed place has to be the one
    // that is written.
    if (round == 3) ASSERT_TRUE(pins.Move());  // it is in the player's hand when the round begins
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().CurrentRound == round; }));
    if (round == 3) pins.CancelMovement();
    // Kept from round 3, because that is the round to which the interruption in round 4 goes back.
    if (round == 3) strength = stage.Level().GetBuff("Health");
  }
  const auto property = GameDataTool::GetBreakLevelPropertyData();
  const auto extra = GameDataTool::GetBreakLevelExtraData();
  const auto traps = GameDataTool::GetBreakPlacedTrapDataData();
  stage.Level().BackScene();
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));
  GameDataTool::SetBreakLevelData(104, LevelMode::Normal, property, traps, extra);
  stage.Play("level 104 Easy\nwait-for round 3 5");
  EXPECT_FLOAT_EQ(stage.Level().GetBuff("Health"), strength);
  stage.Play("wait 1");
  EXPECT_EQ(standing(), before);
}

TEST(LevelFlow, AnInterruptedLevelWithDrawnRoundsBringsThemAgain) {
  RunStage stage;
  stage.Play("level 304");
  // Puts the buff and the kinds and numbers of the current round into one text, so that a single
  // comparison covers all that was drawn.
  const auto thieves = [&] {
    std::string text = Format("health {0}", stage.Level().GetBuff("Health"));
    const auto round =
        EventManager_::Instance().DispatchUniqueEvent(LevelLogicEvent::GetCurrentRoundGenerateEnemy{});
    for (const Int2 kind : round->enemyList) text += Format(" {0}*{1}", kind.x, kind.y);
    return text;
  };
  std::string before;
  // Round 3 is noted when its wave has begun, and round 4 is then played up to the same point, so
  // that the stored state is the one to repeat.
  for (const int round : {3, 4}) {
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().BegunRounds() == round; }));
    if (round == 3) before = thieves();
  }
  const auto property = GameDataTool::GetBreakLevelPropertyData();
  const auto extra = GameDataTool::GetBreakLevelExtraData();
  stage.Level().BackScene();
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));
  GameDataTool::SetBreakLevelData(304, LevelMode::Easy, property, {}, extra);
  stage.Play("level 304");
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().BegunRounds() == 3; }, 30));
  // A fresh draw would give other thieves or another health; the stored one has to be used.
  EXPECT_EQ(thieves(), before);
}

TEST(LevelFlow, TheNextStageKeepsScoreCoinsAndCards) {
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("level 302\nplace 1 7 3\ngive card 1\ngive card 2");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().CurrentRound == stage.Level().TotalRound(); }));
  // Freezes the water of the first map, so that the next stage can be checked for leftovers.
  EventManager_::Instance().DispatchEvent<EnvironmentEvent::WaterFreeze>();
  EXPECT_TRUE(FindComponent<FrozenSurface>());
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsInChildLevel(); }));
  stage.Play("wait-for level 1302 40\nexpect round 0\nexpect traps 0");
  EXPECT_FALSE(FindComponent<FrozenSurface>());
  const int coins = stage.Level().Coins(), score = stage.Level().Score;
  // 320 coins at the start, 50 paid for the trap, 64 for kills and 150 more make 484. What lies
  // above that comes from the sale.
  EXPECT_GT(coins, 320 - 50 + 8 * 8 + 150);  // the trap was sold
  EXPECT_GT(score, 600);
  // The cards work on in the next stage and are applied once, not again on entering.
  EXPECT_FLOAT_EQ(TrapManager::Instance().GlobalDamageBuff.Value(), 1.2f);

  stage.Play("place 1 8 1");
  // With true this begins the current stage again, so its trap is undone, and coins and score are
  // those brought from the first map.
  LevelManager::Instance().Restart(true);
  stage.Play(Format("wait-for level 1302 40\nexpect coins {0}\nexpect score {1}", coins, score));
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("LevelPassPanel"); }));
  // The win is booked under the level that was entered, 302, and not under the stage's own number
  // 1302.
  EXPECT_TRUE(GameDataTool::IsLevelPassed(302, false));
  // With false it goes back to the trap selection and from there to the first map, where nothing
  // is carried over.
  LevelManager::Instance().Restart(false);
  stage.Play("wait-for level 302 40\nexpect level 302\nexpect coins 320\nexpect score 0");
}

TEST(LevelFlow, AWonMapIsNotLeftWithoutAQuestion) {
  RunStage stage;
  stage.ShortenWaves();
  // Presses the arrow of the trap selection and tells whether a question comes up instead of the
  // way out.
  const auto pressArrow = [&] {
    EXPECT_TRUE(stage.WaitFor("TrapSelectingView"));
    stage.Press("TrapSelectingView/Button-Back/Button");
    stage.Run(0.5);
    return stage.FindOpen("RestartPanel") != nullptr;
  };
  for (const int more : {7, 8, 10, 11}) stage.Play(Format("give trap {0}", more));  // than there are slots
  stage.Play("level 302\nanswer off");
  // On the first map there is nothing won to lose, so the arrow leads straight to the menu.
  LevelManager::Instance().Restart(false);
  EXPECT_FALSE(pressArrow());
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));

  stage.Play("answer on\nlevel 302");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsInChildLevel(); }));
  stage.Play("answer off");
  EXPECT_TRUE(pressArrow());
  // In the question, Confirm returns to the trap selection and Cancel goes to the menu.
  stage.Press("RestartPanel/bg/Confirm");
  EXPECT_TRUE(stage.WaitFor("TrapSelectingView"));
  LevelManager::Instance().Restart(true);  // the map hasn't cost anything again
  EXPECT_TRUE(pressArrow());
  stage.Press("RestartPanel/bg/Cancel");
  EXPECT_TRUE(stage.WaitFor("MainMenuView"));
}

TEST(LevelFlow, AnInterruptedLaterStageBeginsAgainWithWhatThePlayerBroughtThere) {
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("level 302\ngive card 1");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsInChildLevel(); }));
  stage.Play("wait-for level 1302 40");
  // Noted on arrival, before anything is bought. These are the values to come back to, although
  // the stage is left in round 3.
  const int coins = stage.Level().Coins(), score = stage.Level().Score;
  EXPECT_GT(score, 0);
  stage.Play("place 1 8 1\nwait-for round 1 60");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().CurrentRound == 3; }));
  const auto property = GameDataTool::GetBreakLevelPropertyData();
  auto extra = GameDataTool::GetBreakLevelExtraData();
  // Stands for a trap that was lent for a try, which has to survive the interruption too.
  extra.TrailsTraps = {10};
  const int stageID = GameDataTool::GetBreakLevelID();
  stage.Level().BackScene();
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));
  // The stored number is that of the stage, yet 302 is what the player enters below; the return
  // has to lead from one to the other.
  GameDataTool::SetBreakLevelData(stageID, LevelMode::Easy, property, {}, extra);
  stage.Play(Format("level 302\nwait-for level 1302 60\nexpect round 0\nexpect coins {0}\nexpect score {1}",
                    coins, score));
  EXPECT_TRUE(CardManager::Instance().IsHoldCard(1));
  EXPECT_EQ(stage.Level().m_tryUseInfo.trailTraps, std::vector{10});
}

TEST(LevelFlow, TheChoiceBeginsWithTheLevelsTrapsAndInARetryWithThePlayersOwn) {
  constexpr int kUnknown = 31, kLent = 10;
  RunStage stage;
  // The player owns 3 and 1 but not 31, so the first offer is the level's list without it.
  stage.Change<LevelInfoTable>([](LevelInfo& level) { level.DefaultSelectedTraps = {3, kUnknown, 1}; });
  for (const int more : {7, 8}) stage.Play(Format("give trap {0}", more));  // than there are slots
  const auto offer = [&] {
    EXPECT_TRUE(stage.WaitFor("TrapSelectingView"));
    return stage.FindOpen("TrapSelectingView")->As<TrapSelectingView>()->UIParameters().selectedTraps;
  };
  const auto choose = [](std::vector<int> traps) {
    EventManager_::Instance().DispatchEvent(TrapEvent::FinishSelectingTraps{std::move(traps)});
  };
  stage.Play("choose 9 8\nlevel 104\nanswer off");
  // The traps chosen for the level before, 9 and 8, must not show up in the offer.
  SceneManager::Instance().TryEnterLevelScene(105);  // 106, which begins without a dialogue
  EXPECT_EQ(offer(), (std::vector{3, 1}));
  EventManager_::Instance().DispatchEvent(TrapEvent::TryUseTraps{{kLent}});
  choose({8, kLent, 7});
  LevelManager::Instance().Restart(false);
  // The player's own 8 and 7 stay in their order, the lent 10 is dropped, and 3 is the first of
  // the level's traps to fill the gap.
  EXPECT_EQ(offer(), (std::vector{8, 7, 3})) << "another of the level's traps takes the lent one's place";
}

TEST(LevelFlow, ARoundIsClearedWhenNobodyIsLeftWhoeverWasToCome) {
  constexpr int kThief = 1, kJelly = 14, kUnknown = 9999;
  // The first case has one kind of thief alone. The second has one that no table knows before a
  // real one, and it must not be waited for.
  for (const std::vector<int>& kinds : {std::vector{kJelly}, {kUnknown, kThief}}) {
    RunStage stage;
    stage.Change<EnemyGeneratorInfoTable>([&](EnemyGeneratorInfo& wave) {
      wave.Interval = 5;
      wave.BornSpeed = 0.2f;
      for (auto& queue : wave.EnemyNum) {
        queue.clear();
        for (const int kind : kinds) queue.push_back({kind, 1});
      }
    });
    for (const int kind : kinds) GameDataTool::SetNewEnemy(kind);  // nobody has to be introduced
    stage.Play("give passed 301\nlevel 107\nwait-for round 1 30\nanswer off");
    // Works on a copy of the list, because each death may change the original. The first is
    // spared, so that the round ends by his reaching the candy and not by a kill.
    const auto beatAllButOne = [] {
      const auto thieves = EnemyGenerator::Instance().EnemyList();
      for (size_t i = 1; i < thieves.size(); ++i)
        if (thieves[i] && thieves[i]->IsEnabled()) thieves[i]->GetDamage(1e6f, nullptr);
    };
    // The last one walks on to the candy.
    ASSERT_TRUE(stage.RunUntil(
        [&] {
          beatAllButOne();
          return stage.FindOpen("RoundPreparationView");
        },
        200));
    // Thieves who were announced but couldn't appear must be taken off the count, or the round
    // would not end.
    EXPECT_EQ(stage.Level().EnemyTotalCount, 0);
    while (stage.Logged("There is no enemy 9999 in EnemyInfo")) {
    }
  }
}

// Two ways lead to the candy of 107.
TEST(LevelFlow, ThePlayerSeesTheNextWaysWhileHeBuildsAndEachOnce) {
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("give passed 107\nlevel 107");
  // The largest number seen at one time. Drawing the ways again each frame or for each wave would
  // push it above 2.
  size_t most = 0;
  const auto ways = [&] {
    const size_t shown = FindComponents<LineDrawer>().size();
    most = std::max(most, shown);
    return shown;
  };
  // The ways must be visible during the preparation for round 1, and gone at some moment once
  // round 2 is there.
  ASSERT_TRUE(stage.DefendUntil([&] {
    return ways() > 0 && stage.Level().CurrentRound == 1 && stage.FindOpen("RoundPreparationView");
  }));
  ASSERT_TRUE(stage.DefendUntil([&] { return ways() == 0 && stage.Level().CurrentRound == 2; }));
  EXPECT_EQ(most, 2u);
}

TEST(LevelFlow, IsNotWonWhileNewThievesAreOnTheirWay) {
  constexpr int kFerryman = 31;
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("level 104");
  const LevelLogic& level = stage.Level();
  // From here on no later wave can keep the level open, so what does must be the newcomers.
  ASSERT_TRUE(stage.DefendUntil([&] { return level.CurrentRound + 1 >= level.TotalRound(); }, 400));
  ASSERT_TRUE(stage.RunUntil([] { return GlobalInfos::Get(LevelLogicAttribute::IsFinishEnemyGenerate); }));
  const auto thieves = EnemyGenerator::Instance().EnemyList();
  Ref<EnemyController> ferryman;
  // Made by hand beside the waves; the callback hands over the unit once it is there.
  EnemyGenerator::Instance().Generate(
      kFerryman, thieves.at(0)->GetTransform().Position(), TerrainManager::Instance().EndPoints.at(0),
      [&](EnemyController& unit) { ferryman = &unit; }, 0);
  ASSERT_TRUE(stage.RunUntil([&] { return ferryman != nullptr; }));
  for (const auto& thief : thieves) thief->GetDamage(1e6f, nullptr);
  // The others are beaten first and the ferryman is brought to 5 percent, at which he leaves and
  // others are on their way.
  ferryman->SetCurrHP(0.05f * ferryman->MaxHP());
  ASSERT_TRUE(stage.RunUntil([&] { return !ferryman; }));
  stage.Run(0.1);
  // For a moment nobody is on the map, and counting only those present would already give the win.
  EXPECT_FALSE(level.IsOver);
  EXPECT_TRUE(stage.DefendUntil([&] { return level.IsOver; }));
}

TEST(LevelFlow, LeavingIsNoDeedAgainstThoseWhoAreThere) {
  constexpr int kFerryman = 31, kTamer = 33;
  using enum AchievementType;
  RunStage stage;
  stage.Change<EnemyGeneratorInfoTable>([](EnemyGeneratorInfo& wave) {
    wave.Interval = 5;
    for (auto& queue : wave.EnemyNum) queue = {{kTamer, 1}, {kFerryman, 1}};
  });
  // The run that is left early comes first, so anything that leaving unlocks wrongly is seen
  // before the win can unlock it.
  for (const bool isWon : {false, true}) {
    stage.Play("level 104\nwait-for round 1 30");
    // True while a tamer's skill 33 is at work: the moment at which her removal could be mistaken
    // for an interruption.
    const auto isCalling = [] {
      const auto& units = EnemyGenerator::Instance().EnemyList();
      return std::ranges::any_of(units, [](const auto& unit) {
        const EnemySkillBase* call = unit ? unit->skillController().GetSkill(33) : nullptr;
        return call && call->isWorking();
      });
    };
    if (isWon)
      ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("LevelPassPanel"); }, 400));
    else
      ASSERT_TRUE(stage.RunUntil(isCalling, 40));
    stage.Level().BackScene();
    ASSERT_TRUE(stage.WaitFor("MainMenuView"));
    // Clearing the map takes away both kinds without the player's doing, so neither counts as
    // interrupted or seen off.
    EXPECT_FALSE(GameDataTool::IsUnlockedAchievement(SHUT_UP)) << "Interrupt the Dragon Tamer.";
    EXPECT_EQ(GameDataTool::IsUnlockedAchievement(FALO_FORGETABLE), isWon) << "See off a Ferryman.";
    EXPECT_EQ(GameDataTool::IsUnlockedAchievement(COME_ON_MAN), isWon) << "Win without interrupting her.";
  }
}

TEST(LevelFlow, EveryFewRoundsThePlayerMayTakeOtherTraps) {
  RunStage stage;
  stage.ShortenWaves();
  // With a space of 3, the announcement comes during round 2 and the choice before round 3.
  stage.Change<LevelInfoTable>([](auto& level) { level.ReplaceTrapSpaceRound = 3; });
  stage.Play("level 104\ngive coins 500");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("ReplaceTrapTips"); }));
  EXPECT_EQ(stage.Level().CurrentRound, 2);
  stage.Play("answer off");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("TrapSelectingView"); }));
  // Far longer than a pause between waves: the level has to wait for the choice and may not go on
  // by itself.
  stage.Run(8);
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  stage.Play("expect round 2\nchoose 20 3\nanswer on\nwait-for round 3 5");
  EXPECT_EQ(*GlobalInfos::Get(LevelLogicAttribute::HoldTrapIDs), (std::vector{20, 3}));
  EXPECT_TRUE(stage.FindOpen("GamingPanel")->IsActived());
  EXPECT_FALSE(LevelManager::Instance().IsPause);
}

TEST(LevelFlow, ABossEndsTheLevelUnlessItNeverCame) {
  // 2 is a boss who comes and whose fall ends the level. 9999 has no row, so the level must say so
  // in the log and not count the missing boss as beaten.
  for (const int boss : {2, 9999}) {
    RunStage stage;
    stage.Change<BossCommonConfigTable>([&](auto& row) { row.BossID = boss, row.DeadTimeline = ""; });
    stage.Play("level 108\nwait-for round 1 10");
    // Bounded by 8 seconds, since in the second case the panel isn't expected at all.
    const bool hasEnded = stage.DefendUntil([&] { return stage.FindOpen("LevelPassPanel"); }, 8);
    EXPECT_EQ(hasEnded, boss == 2);
    EXPECT_EQ(stage.Logged("doesn't come"), boss != 2);
    while (stage.Logged("9999")) {
    }
  }
}

TEST(LevelFlow, AWinCountsThoughThePlayerLeavesDuringTheLastShow) {
  // Won and over are two moments: in 104 they fall together, while in 108 the level is won before
  // the boss's end has been shown.
  for (const int level : {104, 108}) {  // after the last kill, and while the boss falls
    RunStage stage;
    stage.ShortenWaves();
    stage.Change<BossCommonConfigTable>([](BossCommonConfig& row) { row.DisplayRound = 1; });
    stage.Play(Format("level {0}\nwait-for round 1 30", level));
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsWon(); }));
    EXPECT_EQ(stage.Level().IsOver, level == 104);
    stage.Play("wait 1");
    EXPECT_FALSE(stage.FindOpen("NextWave")->Get<SceneObject>("Root")->IsActive()) << "nobody comes any more";
    stage.Play("key Escape");
    stage.Press("PauseMenu/Root/Container/BackToSelect");
    // Leaving now has to lead through the settlement, or the win and its candies would be lost.
    EXPECT_TRUE(stage.RunUntil([&] { return stage.FindOpen("LevelPassPanel"); }, 20));
    EXPECT_GT(GameDataTool::GetCandyCount(LevelMode::Easy, level), 0);
  }
}

TEST(LevelFlow, ABossTakesNoSoldierAlong) {
  RunStage stage;
  stage.Change<BossCommonConfigTable>([](auto& row) { row.DisplayRound = 1, row.DeadTimeline = ""; });
  // The soldier stands on the map before the boss comes and is sold after the win if he is still
  // there.
  stage.Play("give trap 36\nchoose 36\nlevel 108\ngive coins 1000\nplace 36 4 4\nwait-for round 1 60");
  const int coins = stage.Level().Coins();
  const auto hasBoss = [] { return FindComponent<BossController>(); };
  ASSERT_TRUE(stage.RunUntil(hasBoss, 60));
  stage.Run(5);
  FindComponent<BossController>()->Kill(true);
  // Measured right after the kill, so that it holds the boss's own reward and nothing from the
  // sale.
  const int reward = stage.Level().Coins() - coins;
  stage.Play("wait-for won 60");
  // More than the reward means that the soldier was left standing and has been sold.
  EXPECT_GT(stage.Level().Coins(), coins + reward);
}

TEST(LevelFlow, ALevelWithoutAMapLeadsBackToTheGlobe) {
  RunStage stage;
  stage.Change<LevelInfoTable>([](auto& level) { level.TotalRound = {0, 0, 0}; });
  // The argument is one less than the level's number: 103 enters level 104, as the log shows.
  SceneManager::Instance().TryEnterLevelScene(103);
  EXPECT_TRUE(stage.WaitFor("MainMenuView"));
  EXPECT_TRUE(stage.Logged("Level 104 can't be played"));
}

TEST(LevelFlow, LeavingDuringTheFlightFreesTheCameraAndOpensNothing) {
  RunStage stage;
  SceneManager::Instance().TryEnterLevelScene(104);  // a dialogue would follow
  ASSERT_TRUE(stage.WaitFor("LevelTitleView"));
  stage.Level().BackScene();
  // Runs the full 5 seconds: anything that was planned for the end of the flight would have opened
  // by then.
  EXPECT_FALSE(
      stage.RunUntil([&] { return stage.FindOpen("AVGDialog") || stage.FindOpen("GamingPanel"); }, 5));
  // The flight is cut off before its own end, so leaving has to give the camera free.
  EXPECT_FALSE(CameraController::Instance().IsOccupied);
}

TEST(LevelFlow, AClickEndsTheFlightButNotOneThatWasMeantForTheLoadingScreen) {
  RunStage stage;
  SceneManager::Instance().TryEnterLevelScene(104);
  const auto isFlying = [] { return CameraController::Instance().IsOccupied; };
  while (!isFlying() || stage.FindOpen("Loading")) stage.Click({});
  ASSERT_TRUE(stage.WaitFor("LevelTitleView"));
  stage.Run(1);
  // After a second of flight this click is meant for it. Those made during loading were ignored,
  // or the flight would be over already.
  stage.Click({});
  EXPECT_TRUE(stage.RunUntil([&] { return !isFlying(); }, 0.5));
  // Ended early, the camera stands at the end of its path and not where the click found it.
  EXPECT_FLOAT_EQ(CameraController::Instance().levelCamera.GetDistancePercent(), 1);
  EXPECT_TRUE(UIManager::CheckIsUIInputActive());
  stage.Run(0.5);
  EXPECT_FALSE(stage.FindOpen("LevelTitleView"));
}

// It would hide the traps.
TEST(LevelFlow, AClickThatOutlastsTheFlightIsNoTapOnTheMap) {
  RunStage stage;
  SceneManager::Instance().TryEnterLevelScene(105);  // without a dialogue, which would hide the map
  const auto eye = [] { return Camera::Main() ? Camera::Main()->GetTransform().Position() : Vec3(); };
  Vec3 home;
  while (!CameraController::Instance().IsOccupied) {
    // Overwritten until the flight takes the camera, so it keeps the place to which the flight
    // returns.
    home = eye();
    stage.Step();
  }
  stage.Run(1);
  // Waits until the camera is almost home, so that the button goes down in the flight and comes up
  // after it.
  ASSERT_TRUE(stage.RunUntil([&] { return Distance(eye(), home) < 0.3f; }, 20));
  Input::SetButton(0, true);
  ASSERT_TRUE(stage.RunUntil([&] { return stage.FindOpen("TrapSelectingView") != nullptr; }, 0.2));
  Input::SetButton(0, false);
  stage.Step();
  EXPECT_FALSE(UIUtilities::CheckClick());
}

TEST(LevelFlow, LeavesNothingBehindAndRepeatsItself) {
  RunStage stage;
  // Plays the same level, leaves it and sums up in one text how the run went and what still exists
  // afterwards. Equal texts then mean both that the run repeats itself and that nothing has piled
  // up.
  const auto playAndLeave = [&] {
    stage.Play(
        "level 104\nplace 1 4 1\nplace 3 6 2\nplace 9 3 2\ngive card 6\ngive card 9\nwait-for round 3 200");
    std::string run = Format("coins {0}", stage.Level().Coins());
    for (const auto& thief : EnemyGenerator::Instance().EnemyList())
      run += Format(" {0:F2}", thief->GetTransform().Position().z);
    stage.Level().BackScene();
    EXPECT_TRUE(stage.WaitFor("MainMenuView"));
    // Gives things that end with a delay the time to do so before they are counted.
    stage.Run(8);
    int objects = 0, numbered = 0;
    // Inactive objects count too, as pooled or hidden ones would otherwise go unnoticed.
    for (const SceneObject* root : RootObjects())
      objects += static_cast<int>(root->GetAllInChildren<Transform>(true).size());
    for (int block = EventIndex::CameraEvent; block <= EventIndex::EnvironmentEvent;
         block += EventIndex::Level)
      for (int id = block; id < block + 30; ++id)
        numbered += EventManager::Instance().GetEventListenerCount(id);
    return Format("{0}; objects {1} listeners {2} + {3} timers {4} chains {5}", run, objects,
                  EventManager_::Instance().GetEventCount(), numbered, TimeManager::Instance().TimerCount(),
                  ChainScheduler::Instance().ChainCount());
  };
  playAndLeave();  // meets the thieves, and fills the pools
  // The second run sets the measure, and the third has to match it exactly.
  const std::string before = playAndLeave();
  EXPECT_EQ(playAndLeave(), before);
}

TEST(Achievements, AStatisticUnlocksAtItsGoalAndPopupsTakeTurns) {
  RunStage stage;
  stage.Run(30);  // those of the levels that were given
  using enum AchievementType;
  AchievementManager& achievements = AchievementManager::Instance();
  // Both achievements follow the same statistic: 99 is enough for the first and one short of the
  // second.
  achievements.AddStats(AchievementStatType::TERRAIN_KILL_PRO, 99);
  EXPECT_TRUE(GameDataTool::IsUnlockedAchievement(TERRAIN_KILL));
  EXPECT_FALSE(GameDataTool::IsUnlockedAchievement(TERRAIN_KILL_PRO));
  achievements.AddStats(AchievementStatType::TERRAIN_KILL_PRO, 1);
  // It is unlocked already, so this must not bring a second popup.
  achievements.UnlockAchivement(TERRAIN_KILL);
  std::vector<int> shown;
  // The condition is false each time, so this runs the whole 20 seconds and uses the check to
  // watch. An ID is noted when it differs from the last, so a popup that stays for many frames
  // counts once.
  stage.RunUntil(
      [&] {
        const auto* popup =
            dynamic_cast<UnlockNewAchievementView*>(stage.FindOpen("UnlockNewAchievementView"));
        if (popup && (shown.empty() || shown.back() != popup->UIParameters().ID))
          shown.push_back(popup->UIParameters().ID);
        return false;
      },
      20);
  EXPECT_EQ(shown, (std::vector{2, 28}));
}

}  // namespace
}  // namespace game
