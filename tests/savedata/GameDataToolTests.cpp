/*
 * Plays a player's progress through the static functions of GameDataTool: a fixture fills the
 * config tables, logs account 7 in, and each test then changes the record and asks what became of
 * it. To see what reached the disk, a test logs in again, since that reads the archive afresh and
 * drops whatever was only in memory. Tests about power cuts put an in-memory PretendFiles in place
 * of the real files and repeat one scenario with the cut an operation later each time, until a
 * round gets through whole. Accounts, tables, events and server time live in singletons, so the
 * order of the calls in a test matters.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapTables.h"
#include "core/EditInfo.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/events/ArchiveEvent.h"
#include "engine/assets/Assets.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "online/cloud/OSSController.h"
#include "savedata/AchievementManager.h"
#include "savedata/AchievementTypes.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/ArchiveSampleInfo.h"
#include "savedata/DataTypeBinder.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "tests/savedata/PretendFiles.h"
#include "traps/TrapInfoConfigManager.h"

using namespace game;
using testing::ElementsAre;
using Tool = GameDataTool;

namespace {

constexpr int kCoin = 1, kEnergy = 2, kTool = 5105;
constexpr int64_t kNoon = 1'700'049'600;  // a Wednesday

// A next of 0 leaves NextLevel empty, while nextSmash is stored as it is, 0 included. So 201 leads
// to 202 in both, and 202 leads nowhere.
LevelInfo Level(int id, int next, int nextSmash, Int2 place) {
  LevelInfo level;
  level.ID = id;
  if (next) level.NextLevel = {next};
  level.NextLevel_Smash = nextSmash;
  level.ChapterAndLevel = place;
  level.IsMaster = true;
  level.MaxHealth = 30;
  level.CandyFactor = 10;
  level.CandyRewardMode = {2, 1};
  return level;
}

// Two levels in one chapter, three traps, and a player who logs in.
class Progress : public testing::Test {
 protected:
  // The tables come first and Login last, because logging in builds the record from them: the new
  // player's trap 1 comes from InitTrapIDs. The member host is constructed before this body runs,
  // so Login can already step it.
  Progress() {
    auto& tables = CfgManager::Instance();
    GlobalSetting global;
    global.ID = "Global";
    global.CurrentSeason = 1;
    global.InitTrapIDs = {1};
    global.UnlockAccelerateCondition = 3;
    global.UnlockAutoAttackLevel = 202;
    tables.Store<GlobalSettingTable>({global});
    LevelInfo first = Level(201, 202, 202, {1, 1});
    // Two separate lists: after an Easy win of 201 only trap 2 is waiting, and trap 3 is not.
    first.NewTraps = {{2}, {3}};
    first.Achievement_Story = {10};
    tables.Store<LevelInfoTable>({first, Level(202, 0, 0, {1, 2})});
    tables.Store<SeasonInfoTable>({{1, "S1", {{201, 202}}, 1}});
    std::vector<TrapInfo> traps(3);
    for (int i = 0; i < 3; ++i) {
      traps[i].ID = i + 1;
      traps[i].Level = 1;
      traps[i].IsDisplay = traps[i].IsRelease = true;
    }
    tables.Store<TrapInfoTable>(traps);
    ROIGlobalConfig economy;
    economy.ID = 1;
    economy.CoinItemID = kCoin;
    economy.EnergyItemID = kEnergy;
    tables.Store<ROIGlobalConfigTable>({economy});
    TrapEnhanceGlobalSetting growth;
    growth.ID = "EnhanceSetting";
    growth.TrapMaxLevel = 5;
    growth.StageLevelLimit = {3, 6, 9};
    growth.BreakToolNumRequire = {3, 5, 8};
    // The cap on tools that the item test runs into: 8 held and 5 more make 13, so 3 are handed
    // back as extra.
    growth.BreakToolTotalLimit = 10;
    growth.BreakUpExtractPoint = 2;
    tables.Store<TrapEnhanceGlobalSettingTable>({growth});
    // Powers 5 and 7 have quality 3, the last value. Power 9 gives only its ID, so its quality is
    // 0, and power 4 is left out on purpose to stand for one the tables don't know.
    tables.Store<AdditionalPowerInfoTable>(
        {{5, "Sharp", "", "", {}, "", 1, 3}, {7, "", "", "", {}, "", 1, 3}, {9}});
    tables.Store<EnemyIntroductionTable>({{4}});
    tables.Store<CandyCountRewardInfoConfigTable>({{0, "", 2}, {1, "", 50}});
    tables.Store<FunctionStartSettingTable>({FunctionStartSetting{.ID = "Function"}});
    DataArchiveTypesChangedHistory::Init();
    Login(7);
  }

  // Serves both as the first login and as a restart. Init runs only if it hasn't yet; the uid must
  // be set before InitAccountData, which loads for the current account. One step of the host has
  // to be enough to finish the loading.
  void Login(int uid) {
    if (!Tool::Initialized()) Tool::Init();
    AccountManager::Instance().m_uid = uid;
    const Task<> loading = Tool::InitAccountData();
    host.Step();
    EXPECT_TRUE(loading.IsDone());
    host.TakeLog();  // the first start finds no archives, and says so
  }
  // Each account has a folder named by its uid, so account 7 keeps its archive in 7/GameData.sav
  // and the backup beside it with .bcp added.
  std::string File(const std::string& name) { return Application::DataFolder() + "/" + name; }

  TestHost host;
};

}  // namespace

TEST_F(Progress, AFullMedalFollowsAPartialOne) {
  // The score rises from 100 to 200, so the second result replaces the first, and its 99 candies
  // turn medal 1 into medal 2. Viewing the medal at the end of a round matters: otherwise the
  // status 1 left by the first round would satisfy the check in the second.
  for (const int medal : {1, 2}) {
    Tool::SetLevelScore(201, LevelMode::Easy, 100 * medal, medal == 1 ? 1 : 99, false);
    EXPECT_EQ(Tool::GetMedalType(201, LevelMode::Easy), medal);
    EXPECT_EQ(Tool::GetMedalStatus(201, LevelMode::Easy), 1);
    Tool::SetMedalViewed(201, LevelMode::Easy);
  }
}

TEST_F(Progress, AFirstWinUnlocksWhatItEarnsAndOutlivesARestart) {
  EXPECT_THAT(Tool::GetTrapHoldIDs(), ElementsAre(1));
  EXPECT_TRUE(Tool::IsLevelOpened(201, LevelMode::Easy));
  EXPECT_FALSE(Tool::IsLevelOpened(201, LevelMode::Normal));

  EXPECT_TRUE(Tool::SetLevelScore(201, LevelMode::Easy, 100, 99, false));
  Tool::AddLevelPlayedTimes(201, LevelMode::Easy, true);
  EXPECT_EQ(Tool::GetCandyCount(LevelMode::Easy, 201), 3);  // all that the level is worth
  EXPECT_TRUE(Tool::IsLevelOpened(201, LevelMode::Normal));
  // Winning 201 only puts 202 in the waiting state. It takes the UnlockLevel call below to open
  // it.
  EXPECT_TRUE(Tool::IsWaitUnlockLevel(202));
  EXPECT_THAT(Tool::GetNewTrapTempIDs(), ElementsAre(2));
  EXPECT_EQ(Tool::GetMedalType(201, LevelMode::Easy), 2);
  EXPECT_EQ(Tool::PopWaitUnlockAchievement(), AchievementType::FOREST_RESEARCHER);
  EXPECT_TRUE(Tool::CheckHasSomethingToGet());

  // The chapter's last level opens the hard mode, where one pass opens the next.
  Tool::UnlockLevel(202);
  Tool::SetLevelScore(202, LevelMode::Easy, 1, 1, false);
  EXPECT_EQ(Tool::GetSmashState(1), 1);
  EXPECT_TRUE(Tool::IsLevelOpened(201, LevelMode::Hard));
  EXPECT_FALSE(Tool::IsLevelOpened(202, LevelMode::Hard));
  Tool::SetLevelScore(201, LevelMode::Hard, 1, 1, false);
  EXPECT_TRUE(Tool::IsLevelOpened(202, LevelMode::Hard));
  // UnlockAutoAttackLevel is 202 in the fixture, and that level has just been won.
  EXPECT_TRUE(Tool::IsUnlockAutoAttack());

  Tool::AddCoin(50, PropComeFromType::PassLevel);
  Tool::Save(true);
  // Empties the record in memory, which the 0 coins confirm. The 50 coins after the login can
  // therefore only come from the file.
  Tool::ClearAccountData();
  EXPECT_EQ(Tool::GetCoin(), 0);
  Login(7);
  EXPECT_EQ(Tool::GetCoin(), 50);
  // Levels are counted once whatever the mode: 201 was won in Easy and Hard and 202 in Easy, which
  // makes 2.
  EXPECT_EQ(Tool::GetPassedLevel(), 2);
  // Candies add up over the modes: 3 for 201 Easy, 1 for 202 Easy and 1 for 201 Hard.
  EXPECT_EQ(Tool::GetTotalCandyCount(), 5);
}

TEST_F(Progress, ASaveThatMeetsAnotherFollowsIt) {
  Tool::AddCoin(1, PropComeFromType::Shop);
  // This save is deliberately not awaited, so the next one is asked for while it may still be
  // under way. Awaiting the second alone must be enough for both coins to be on disk; a second
  // save that was dropped or merged into the first would leave 1.
  Tool::SaveAsync(false);
  Tool::AddCoin(1, PropComeFromType::Shop);
  host.Await(Tool::SaveAsync(false));
  Login(7);
  EXPECT_EQ(Tool::GetCoin(), 2);
}

// As in a level that is interrupted: it gives back what was used in its last round.
TEST_F(Progress, DiscoveriesAreKeptAtOnceAndLeaveTheRestAsItWasSaved) {
  Tool::AddCoin(5, PropComeFromType::Shop);
  Tool::Save(false);
  Tool::AddCoin(-3, PropComeFromType::Null);
  Tool::SetNewEnemy(4);
  Tool::UnlockAchievement(AchievementType::KLAUS);
  // Nobody calls Save here; the enemy and the achievement must reach the disk by themselves in
  // this time. They may not take the whole record with them, or the login would find 5 - 3 = 2
  // coins in place of the 5 last saved.
  host.Run(0.5);
  Login(7);
  EXPECT_TRUE(Tool::IsMetEnemy(4));
  EXPECT_TRUE(Tool::IsUnlockedAchievement(AchievementType::KLAUS));
  EXPECT_EQ(Tool::GetCoin(), 5);
}

TEST_F(Progress, AResultReplacesOnlyALowerOne) {
  struct Case {
    int score, candy;
    bool help, stored;
    int candyAfter, bestAfter;
  };
  // The rows are played in order on one record, so each depends on those before it. The second
  // lowers the current candies from 3 to 1 with its equal score of 100, while the best count stays
  // 3; the two refused rows must leave exactly that.
  const Case cases[] = {
      {100, 3, false, true, 3, 3},
      {100, 1, false, true, 1, 3},  // an equal score counts
      {50, 3, false, false, 1, 3},
      {999, 3, true, false, 1, 3},  // help never replaces a pass
  };
  for (const Case& c : cases) {
    EXPECT_EQ(Tool::SetLevelScore(201, LevelMode::Easy, c.score, c.candy, c.help), c.stored) << c.score;
    EXPECT_EQ(Tool::GetCandyCount(LevelMode::Easy, 201), c.candyAfter) << c.score;
    EXPECT_EQ(Tool::GetBestCandyCount(201, LevelMode::Easy), c.bestAfter) << c.score;
  }
}

TEST_F(Progress, AnOlderArchiveKeepsItsProgressUnderNewLevelIds) {
  GameData old;
  old.levelDatas[1].levelID = 1;
  old.levelDatas[1].levelModeInfos[LevelMode::Easy] = {.Score = 5, .IsOpen = true, .CandyCount = 2};
  PretendFiles files;
  // From here on the game reads and writes this local object. It has to be taken out again with
  // Use(nullptr) before the function ends, or later tests would use a pointer to a dead object.
  SaveFiles::Use(&files);
  // Round 0 cuts the power in the first operation, round 1 in the second, and so on. The loop ends
  // with the first round whose cut number lies beyond the last operation, so every step of the
  // conversion is interrupted once.
  for (int cut = 0, finished = false; !finished; ++cut) {
    files.files = {{File("7/GameData.sav"), ArchiveOf(old, 1, 16)}};
    files.Restart();
    files.cutAt = cut;
    Login(7);
    // Has to be asked before Restart, which sets cutAt to -1 and so makes IsCut false.
    finished = !files.IsCut();
    files.Restart();
    // Nothing has been saved by hand, and the next start may find today's version.
    Login(7);
    // Level 1 of the old archive is level 201 now, and its 2 candies must have moved with it,
    // whether the first login finished the conversion or the second had to repeat it.
    EXPECT_EQ(Tool::GetCandyCount(LevelMode::Easy, 201), 2) << "cut at operation " << cut;
  }
  SaveFiles::Use(nullptr);
}

TEST_F(Progress, AnotherAccountsOldArchiveGoesToItsOwner) {
  AccountManager::Instance().m_uid = 8;
  Tool::Reset();  // the record now belongs to account 8
  // Puts the archive outside the account folders, where only the owner written in it tells whose
  // it is. Login(7) must leave it alone without a Load event, and Login(8) must pick it up with
  // exactly one.
  std::filesystem::rename(File("7/GameData.sav"), File("GameData.sav"));
  int loads = 0;
  EventManager_::Instance().AddEventListener<ArchiveEvent::Load>([&loads] { ++loads; });
  Login(7);
  EXPECT_FALSE(Tool::HasData());
  EXPECT_EQ(loads, 0);
  Login(8);
  EXPECT_TRUE(Tool::HasData());
  EXPECT_EQ(loads, 1);
}

TEST_F(Progress, AnotherAccountsArchiveLeavesThePlayerHisOwnWheneverThePowerFails) {
  // The level index serves as a mark of whose archive it is: 88 for account 8 and 77 for account
  // 7, which the end of the test checks as uid * 11.
  const auto archive = [](int uid, int level) {
    GameData data;
    data.userID = uid;
    data.lastPlayLevelIndex = level;
    return ArchiveOf(data, data.Version_Major(), data.Version_Minor());
  };
  PretendFiles files;
  SaveFiles::Use(&files);
  for (int cut = 0, finished = false; !finished; ++cut) {
    SCOPED_TRACE(cut);
    // Account 7's main file belongs to account 8, and its own progress is only in the backup. A
    // return that overwrote the backup before securing it would lose 77, and one that deleted the
    // main file too early would lose 88.
    files.files = {{File("7/GameData.sav"), archive(8, 88)}, {File("7/GameData.sav.bcp"), archive(7, 77)}};
    files.Restart();
    files.cutAt = cut;
    AccountManager::Instance().m_uid = 7;
    EXPECT_EQ(Tool::ReturnOthersArchives(), !files.IsCut());
    finished = !files.IsCut();
    files.Restart();
    // An interrupted return must be repeatable: on whatever half-done state the cut has left, the
    // second call has to finish the work and report success.
    EXPECT_TRUE(Tool::ReturnOthersArchives());
    for (const int uid : {7, 8}) {
      Login(uid);
      // Stops here on failure, because the next line reads through the record.
      ASSERT_TRUE(Tool::HasData());
      EXPECT_EQ(Tool::Record()->lastPlayLevelIndex, uid * 11);
    }
  }
  SaveFiles::Use(nullptr);
}

// The fixture's login has already loaded a record, and that alone must have created the manager.
TEST_F(Progress, ALoadedRecordStartsWhatCountsOnIt) { EXPECT_TRUE(AchievementManager::Exists()); }

TEST_F(Progress, ItemsCountAndTellOfEveryChange) {
  std::vector<int> heard;
  EventManager_::Instance().AddEventListener<ArchiveEvent::OnROIItemCountChanged>(
      [&heard](const ArchiveEvent::OnROIItemCountChanged& change) { heard.push_back(change.DeltaCount); });
  Tool::CostCoin(5, PropCostForType::BuyTrap);  // none held: nothing happens
  Tool::AddCoin(30, PropComeFromType::Shop);
  // Spending more than is held stops at 0, not at -20, but the event carries the full -50 that was
  // asked for.
  Tool::CostCoin(50, PropCostForType::BuyTrap);
  EXPECT_EQ(Tool::GetCoin(), 0);
  Tool::AddCoin(std::numeric_limits<int>::max(), PropComeFromType::Shop);
  // A second maximum would overflow an int, so the count stays at the maximum. The event again
  // tells the requested amount and not the change of 0.
  Tool::AddCoin(std::numeric_limits<int>::max(), PropComeFromType::Shop);
  EXPECT_EQ(Tool::GetCoin(), std::numeric_limits<int>::max());
  EXPECT_THAT(heard, ElementsAre(30, -50, std::numeric_limits<int>::max(), std::numeric_limits<int>::max()));

  int extra = 0;
  // The general item function passes tools on to their own count: GetROIItemCount answers 0 for
  // them at the end, yet these 8 count towards the limit of 10.
  Tool::ModifyROIItemCount(kTool, 8, PropComeFromType::Shop, PropCostForType::Null);
  EXPECT_TRUE(Tool::AddTrapBreakUpTool(kTool, 5, extra, PropComeFromType::Shop));
  EXPECT_EQ(extra, 3);
  Tool::CostTrapBreakUpTool(kTool, 4, PropCostForType::EnhanceTrap);
  // The 10 left after the cap, less the 4 spent. This count is asked for with 5, while the one by
  // tool ID takes 5105 and still answers 10 after the spending.
  EXPECT_EQ(Tool::GetTrapBreakUpToolCount(5), 6);
  EXPECT_EQ(Tool::GetTrapBreakUpToolCountByToolID(kTool), 10);
  EXPECT_EQ(Tool::GetROIItemCount(kTool), 0);
}

TEST_F(Progress, PurchasesAndCoolDownsFollowTheDevicesCalendar) {
  Time::SetZoneOffset(3600 * 8);
  constexpr int64_t kHour = 3600, kDay = 24 * kHour;
  Tool::SetBuyTimes(9, 2, kNoon, RefreshType::Day);
  // 20:00 in this zone: four hours later it is another day.
  EXPECT_EQ(Tool::GetROIItemBuyTimes(9, kNoon + 3 * kHour, RefreshType::Day), 2);
  EXPECT_EQ(Tool::GetROIItemBuyTimes(9, kNoon + 4 * kHour, RefreshType::Day), 0);
  Tool::SetBuyTimes(9, 1, kNoon, RefreshType::Week);
  EXPECT_EQ(Tool::GetROIItemBuyTimes(9, kNoon + 4 * kDay, RefreshType::Week), 1);  // Sunday
  // Wednesday plus 5 days is Monday, where a new week begins and the count is 0 again.
  EXPECT_EQ(Tool::GetROIItemBuyTimes(9, kNoon + 5 * kDay, RefreshType::Week), 0);

  EXPECT_TRUE(Tool::CheckPointColdDown("DailyPick", kNoon, 1));
  Tool::SetPointTimestamp("DailyPick", kNoon);
  EXPECT_FALSE(Tool::CheckPointColdDown("DailyPick", kNoon + 3 * kHour, 1));
  EXPECT_TRUE(Tool::CheckPointColdDown("DailyPick", kNoon + 4 * kHour, 1));
  // Counts 8 hours from the stamp, not to midnight: one hour has gone, so 7 are left.
  EXPECT_EQ(Tool::GetResetTimeSeconds("DailyPick", kNoon + kHour, 8), 7 * kHour);
  // The clock was nine days ahead, and has been set right.
  for (const char* point : {"DailyPick", "DailyGift"}) Tool::SetPointTimestamp(point, kNoon + 9 * kDay);
  EXPECT_FALSE(Tool::CheckPointColdDown("DailyPick", kNoon, 1));
  EXPECT_TRUE(Tool::CheckPointColdDown("DailyPick", kNoon + 4 * kHour, 1));
  EXPECT_EQ(Tool::GetResetTimeSeconds("DailyGift", kNoon, 8), 8 * kHour);
  EXPECT_TRUE(Tool::CheckPointColdDownBySeconds("DailyGift", kNoon + 8 * kHour, 8 * kHour));

  // CheckMonthVip takes no time as an argument; it goes by the server's timestamp, so the test
  // moves that. Thirty days from noon are over on day 31.
  ServerManager::Instance().ServerTimestamp = kNoon;
  Tool::SetVipTime(kNoon, 30);
  EXPECT_TRUE(Tool::CheckMonthVip());
  ServerManager::Instance().ServerTimestamp = kNoon + 31 * kDay;
  EXPECT_FALSE(Tool::CheckMonthVip());
}

TEST_F(Progress, TrapsGrowByPowersAndProperties) {
  for (const int power : {9, 7, 5, 4}) Tool::SetTrapAdditionalPower(1, power);
  EXPECT_THAT(Tool::GetTrapAdditionalPower(1), ElementsAre(9, 7, 5));  // three at most
  Tool::SetTrapLevel(1, 5);
  EXPECT_EQ(Tool::GetTrapQuality(1), 3);  // two of the best powers
  Tool::RemoveTrapAdditionalOnePower(1, 7);
  EXPECT_THAT(Tool::GetTrapAdditionalPower(1), ElementsAre(9, 5));
  // Removing 7 left its place free, and the new power takes that place in the middle instead of
  // going to the end.
  Tool::SetTrapAdditionalPower(1, 4);
  EXPECT_THAT(Tool::GetTrapAdditionalPower(1), ElementsAre(9, 4, 5));

  // One with values, one that the tables don't know any more, and one whose values were forgotten.
  const auto grades = [] {
    std::vector<std::pair<int, int>> skills;
    for (const auto& skill : Tool::GetTrapSkillMsg(1))
      skills.emplace_back(skill->BaseInfo.ID, skill->BaseInfo.Quality);
    return skills;
  };
  // Power 9 gets a config and 5 an empty one, while 4 has no table entry. So 4 is missing from the
  // result, and 5 still appears with quality 3 but is reported in the log.
  Assets::Write("AdditionalConfig/AdditionalConfig_9.asset", "class: AdditionalPowerConfigBase");
  Assets::Write("AdditionalConfig/AdditionalConfig_5.asset", "");
  EXPECT_THAT(grades(), ElementsAre(std::pair(9, 0), std::pair(5, 3)));
  EXPECT_TRUE(host.Logged("5(Sharp) not set Config"));
  // Asking twice must give the same object, not an equal copy made anew for each call.
  EXPECT_EQ(Tool::GetTrapSkillMsg(1)[0], Tool::GetTrapSkillMsg(1)[0]);
  host.TakeLog();

  Tool::SetTrapPropertyLevel(1, "A", 3);
  Tool::SetTrapPropertyLevel(1, "B", 2);
  // The levels are packed as decimal digits: A's 3 as it is and B's 2 as hundreds, 2 * 100 + 3.
  EXPECT_EQ(Tool::GetTrapPropertyHash(1), 203u);

  // A level that no build allows is taken back after loading.
  Assets::Write("TrapUpgradeConfigTable",
                "class: TrapUpgradeConfigTable\nconfigs: {1: [{NameI18NKey: A}, {NameI18NKey: B}]}");
  // Replaces the manager so that the table just written is the one in use.
  TrapInfoConfigManager::SetNewInstance();
  Tool::SetTrapPropertyLevel(1, "B", 17);
  Tool::UpdateTrapPropertyLevel();
  // One impossible level costs the trap all of them: B's 17 was the wrong one, but A's 3 is gone
  // as well.
  EXPECT_EQ(Tool::GetTrapPropertyLevel(1, "A"), 0);
  EXPECT_EQ(Tool::GetTrapEnhancePoint(1), 5);
  EXPECT_EQ(Tool::GetTrapExtractPoint(1), 6);
  EXPECT_TRUE(Tool::GetShowTrapLabTip());
}

TEST_F(Progress, SavedValuesAnswerByNumber) {
  using namespace GameDataAttribute;
  GlobalInfos::Set(Setting_MasterVolume, 0.5f);
  EXPECT_EQ(GlobalInfos::Get(Setting_MasterVolume), 0.5f);
  GlobalInfos::Set(LastPlayMode, 1);
  EXPECT_EQ(LevelMode(GlobalInfos::Get(LastPlayMode)), LevelMode::Normal);
  GlobalInfos::Set(CurrentSeason, 3);
  EXPECT_EQ(Tool::Record()->currentSeason, 3);
  // Not every value reads back what was set. The season lands in the record as 3 but reads as 0 by
  // number, and the flag below stays false.
  EXPECT_EQ(GlobalInfos::Get(CurrentSeason), 0);
  GlobalInfos::Set(IsViewEndTimeline, true);
  EXPECT_FALSE(GlobalInfos::Get(IsViewEndTimeline));
  Tool::SetNewEnemy(4);
  EXPECT_THAT(GlobalInfos::Get(EnemyRecord), ElementsAre(4));
  GlobalInfos::Reset(EnemyRecord);
  EXPECT_FALSE(Tool::IsMetEnemy(4));
  Tool::ClearAccountData();
  EXPECT_EQ(GlobalInfos::Get(LastPlayMode), 0);
  // The volume outlives the account's data, unlike LastPlayMode, which falls back to 0.
  EXPECT_EQ(GlobalInfos::Get(Setting_MasterVolume), 0.5f);
}

TEST_F(Progress, AnInterruptedLevelBelongsToItsAccountsProgress) {
  Tool::SetBreakLevelData(104, LevelMode::Easy, {}, {}, {});
  Tool::Reset();
  EXPECT_FALSE(Tool::CheckIsHoldingBreakLevelData());

  Tool::SetBreakLevelData(202, LevelMode::Hard, {2, 3, 4, 0}, {{{1, 5, 6}}}, {{1, 2}});
  EXPECT_TRUE(Tool::CheckIsHoldingBreakLevelData());
  EXPECT_EQ(Tool::GetBreakLevelID(), 202);
  EXPECT_EQ(Tool::GetBreakPlacedTrapDataData().PlacedTraps[0].PositionX, 5);

  // What the editor has the game play meanwhile is nobody's progress.
  EditInfo::Instance().isTerrainEditMode = true;
  // In edit mode both calls must do nothing: the first would replace level 202 with 104, and the
  // second would remove it.
  Tool::SetBreakLevelData(104, LevelMode::Easy, {}, {}, {});
  Tool::ClearBreakLevelData();
  EditInfo::Instance().isTerrainEditMode = false;
  EXPECT_EQ(Tool::GetBreakLevelID(), 202);

  AccountManager::Instance().m_uid = 8;
  EXPECT_FALSE(Tool::CheckIsHoldingBreakLevelData());
  AccountManager::Instance().m_uid = 7;
  // The question asked under account 8 has a lasting effect: going back to 7 doesn't make the
  // level resumable again, though its data, such as round 2, can still be read.
  EXPECT_FALSE(Tool::CheckIsHoldingBreakLevelData());
  EXPECT_EQ(Tool::GetBreakLevelPropertyData().Round, 2);
}

namespace {
// A storage that keeps one object in memory.
class PretendStorage : public OSSController {
 public:
  std::string stored;
  OrderedMap<std::string, std::string> pairs;
  Task<bool> Upload(std::string file, OrderedMap<std::string, std::string> given, OnCompleted done,
                    OnProgress) override {
    // Reads through SaveFiles, so it takes whichever files are in use. The archive must already
    // have been written, because a missing one isn't handled here.
    stored = *SaveFiles::Get().Read(file);
    pairs = given;
    if (done) done(true);
    co_return true;
  }
  Task<std::optional<StoredObjectMetadata>> GetMetadata(std::string) override {
    co_return StoredObjectMetadata{5, pairs};
  }
  Task<bool> Download(std::string, std::string target, OnCompleted done, OnProgress) override {
    bool isSuccess = true;
    try {
      // Writing through SaveFiles lets a power cut of PretendFiles strike in the middle of a
      // download. The exception becomes done(false), so the outcome is in the callback and not in
      // the task's result, which is true either way.
      SaveFiles::Get().Replace(target, stored);
    } catch (const std::runtime_error&) {
      isSuccess = false;
    }
    done(isSuccess);
    co_return true;
  }
};
}  // namespace

TEST_F(Progress, TheCloudCopyComesBackOverALaterArchive) {
  auto& storage = SceneObject::Create("storage").Add<PretendStorage>();
  Tool::InitOSS();
  Tool::AddCoin(300, PropComeFromType::Shop);
  // Starts with the opposite of what is expected, so that the false below proves that the callback
  // was called.
  bool uploaded = true;
  Tool::SaveAndUploadAsync(false, [&](bool isSuccess) { uploaded = isSuccess; });
  host.Run(0.1);
  EXPECT_FALSE(uploaded);  // no social account
  AccountManager::Instance().m_bindAccountID = {{AccountType::Google, "me"}};
  Tool::SaveAndUploadAsync(false, [&](bool isSuccess) { uploaded = isSuccess; });
  host.Run(0.1);
  EXPECT_TRUE(uploaded);
  EXPECT_EQ(storage.pairs.At("coin"), "300");
  // A value that isn't a number must spoil only itself: the level reads as 0 and the coins still
  // as 300.
  storage.pairs["level"] = "many";
  const Task<ArchiveSampleInfo> cloud = Tool::GetCloudArchiveSampleInfo();
  EXPECT_EQ(cloud.Result().Coin, 300);
  EXPECT_EQ(cloud.Result().Level, 0);

  Tool::AddCoin(1, PropComeFromType::Shop);
  Tool::Save(true);
  const ArchiveSampleInfo local = Tool::GetLocalArchiveSampleInfo();
  EXPECT_EQ(local.Coin, 301);
  EXPECT_EQ(local.SaveType, 1);
  EXPECT_EQ(local.Device, Device::Id());
  const std::string later = *SaveFiles::Get().Read(File("7/GameData.sav"));
  Tool::Download([](bool isSuccess) { EXPECT_TRUE(isSuccess); });
  // The download moves the replaced archive, with its 301 coins, into the backup instead of
  // discarding it.
  EXPECT_EQ(*SaveFiles::Get().Read(File("7/GameData.sav.bcp")), later);
  Tool::Save(false);  // doesn't bring the later one back
  Login(7);
  EXPECT_EQ(Tool::GetCoin(), 300);
}

TEST_F(Progress, APowerCutDuringADownloadLeavesOneOfTheTwoArchives) {
  PretendFiles files;
  SaveFiles::Use(&files);
  auto& storage = SceneObject::Create("storage").Add<PretendStorage>();
  Tool::InitOSS();
  Login(7);
  Tool::AddCoin(300, PropComeFromType::Shop);
  Tool::Save(false);
  // Hands the archive with 300 coins straight to the storage. The device then goes on to 301, so
  // the coins tell afterwards which of the two has survived.
  storage.stored = files.files[File("7/GameData.sav")];
  Tool::AddCoin(1, PropComeFromType::Shop);
  Tool::Save(false);
  const auto before = files.files;
  for (int cut = 0;; ++cut) {
    files.files = before;
    files.Restart();
    files.cutAt = cut;
    Tool::Download([](bool) {});
    const bool finished = !files.IsCut();
    files.Restart();
    Login(7);
    // A cut may leave either archive but nothing else: a half-written file or none at all would
    // show as some other count. Only the uncut last round must give the downloaded 300.
    EXPECT_THAT(Tool::GetCoin(), testing::AnyOf(300, 301)) << "cut at operation " << cut;
    if (!finished) continue;
    EXPECT_EQ(Tool::GetCoin(), 300);
    break;
  }
  SaveFiles::Use(nullptr);
}

TEST_F(Progress, StepsOfNewPlayersAreReportedOnce) {
  Tool::InitProfilerData();
  // The steps lie on both sides of multiples of 64, where flags packed into 64-bit words would
  // pass from one word to the next. Each is checked before it is set, so a flag that spills over
  // to a later step is noticed.
  for (const int step : {1, 63, 64, 65, 128}) {
    EXPECT_FALSE(Tool::GetNewUserEventFlag(step)) << step;
    Tool::SetNewUserEventFlag(step);
    EXPECT_TRUE(Tool::GetNewUserEventFlag(step)) << step;
  }
  host.TakeLog();
}
