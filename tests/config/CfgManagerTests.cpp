/*
 * Checks how CSV text becomes typed tables and how the game asks them. CfgManager stores a text
 * under a table's name, reads it by the columns registered for that record, and hands it out
 * through GetTable, where records are found by one or more key columns. Tables come in either as
 * text, as ready records, or from the files that a registry lists. Each test makes its own
 * TestHost before it stores anything, which also gathers the log. The last tests cover the
 * questions asked of levels and score bands.
 */
#include "config/CfgManager.h"

#include <gtest/gtest.h>

#include "config/CfgTableRegistry.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/LevelTables.h"
#include "config/Tables.h"
#include "config/TrapTables.h"
#include "config/WaveTables.h"
#include "engine/assets/Assets.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

// The keys in the table's own order, which is the order of the rows and not of the numbers.
template <class T>
std::vector<int> Ids(T table) {
  std::vector<int> ids;
  for (const auto& record : table) ids.push_back(record.ID);
  return ids;
}

const std::string kTipsHead = "ID,Content,StartShowLevel\nint,string,int\n,,\n,,\n,,\n";

TEST(CfgManager, KeepsRowsInOrderAndFindsThem) {
  TestHost host;
  // Rows whose first cell is empty or begins with "#", "--" or "@" are skipped. A single minus is
  // a number, so -1 is kept.
  CfgManager::Instance().Store("Tips", kTipsHead + "3,c,1\n#1,no\n--2,no\n@,no\n,no\n-1,minus,2\n1,a,5\n",
                               "Tips.csv");
  const auto tips = CfgManager::GetTable<TipsTable>();
  EXPECT_EQ(Ids(tips), (std::vector<int>{3, -1, 1}));
  EXPECT_EQ(tips.GetRecord(-1)->Content, "minus");
  EXPECT_EQ(tips.GetRecord(2), nullptr);
}

TEST(CfgManager, ReportsWhatItCantReadOnce) {
  TestHost host;
  CfgManager::Instance().Store("Tips", kTipsHead + "3,c,1\n1,a,x5\n3,again,2\n", "Tips.csv");
  EXPECT_EQ(host.TakeLog(LogLevel::Error),
            (std::vector<std::string>{"Tips.csv\nline 7, column StartShowLevel: 'x5' is no int\n",
                                      "Tips.csv\nline 8, column ID: the key of line 6 again\n"}));
  const auto tips = CfgManager::GetTable<TipsTable>();
  EXPECT_EQ(Ids(tips), (std::vector<int>{3, 1}));
  EXPECT_EQ(tips.GetRecord(3)->Content, "again");
  EXPECT_EQ(tips.GetRecord(1)->StartShowLevel, 0);
}

TEST(CfgManager, ABlankNumberIsZeroWhateverTheRecordBeginsWith) {
  TestHost host;
  CfgManager::Instance().Store("TrapLimitationInfo",
                               "LevelID,TrapID,Limitation\nint,int,int\n,,\n,,\n,,\n1,2,\n", "Limits.csv");
  // Both key columns are needed to find the record; the empty last cell reads as 0 without a
  // complaint.
  EXPECT_EQ(CfgManager::GetTable<TrapLimitationInfoTable>().GetRecord(1, 2)->Limitation, 0);
}

TEST(CfgManager, RejectsWhatIsNoSuchTable) {
  TestHost host;
  auto& manager = CfgManager::Instance();
  const std::pair<const char*, std::string> cases[] = {
      {"Tips", "ID,Content\nint,string\n,\n,\n,\n"},             // a column is missing
      {"Tips", "ID,Content,Level\nint,string,float\n,,\n,,\n"},  // another type
      {"Tips", "ID,Content,Level\nint,string,int\n"},            // no separators
      {"FlagsConfig", "Name\nstring\n \n \n \nfr,en\n"},
      {"Nothing", kTipsHead},
  };
  for (const auto& [name, text] : cases) EXPECT_ANY_THROW(manager.Store(name, text, "Tips.csv")) << text;
  // A text that is refused leaves no table behind, and asking for one gives an empty table and a
  // log entry instead of a failure.
  EXPECT_EQ(CfgManager::GetTable<TipsTable>().Count(), 0u);
  EXPECT_TRUE(host.Logged("[ConfigTable]: table 'TipsTable' is not found."));
}

TEST(CfgManager, PacksKeys) {
  EXPECT_EQ(ASubTable::GetParamKeySeg(-1), -1);
  // The first key fills the lower 32 bits, the second begins at bit 32 and the third at bit 48.
  EXPECT_EQ(ASubTable::GetParamKeySeg(101, 3), 3 * (1LL << 32) + 101);
  EXPECT_EQ(ASubTable::GetParamKeySeg(1001, 2, 1), (1LL << 48) + 2 * (1LL << 32) + 1001);
  // Next to a second key, -1 is cut to its lower 32 bits. With its sign extended it would
  // overwrite the second key.
  EXPECT_EQ(ASubTable::GetParamKeySeg(-1, 1), (1LL << 32) + 0xFFFFFFFFLL);

  TestHost host;
  CfgManager::Instance().Store<EnemyGeneratorTipTable>(
      {{-1, LevelMode::Easy, {1}}, {-1, LevelMode::Hard, {2}}});
  const auto tips = CfgManager::GetTable<EnemyGeneratorTipTable>();
  // The same -1 twice, told apart by the mode alone; a mode that wasn't stored finds nothing.
  EXPECT_EQ(tips.GetRecord(-1, LevelMode::Hard)->Round, std::vector<int>{2});
  EXPECT_EQ(tips.GetRecord(-1, LevelMode::Normal), nullptr);
}

// Each table's key columns must be of the kinds that its GetRecord takes, and lead the file.
TEST(CfgManager, KnowsAllTables) {
  // The totals here and below are fixed on purpose: whoever adds or removes a table or a column
  // has to change them too.
  EXPECT_EQ(AllTables().size(), 67u);
  size_t columns = 0;
  for (const TableKind& kind : AllTables()) {
    columns += ColumnsOf(kind.record).size();
    // Finding the very same entry also proves that no two tables share a name.
    EXPECT_EQ(FindTable(kind.name), &kind);
  }
  EXPECT_EQ(columns, 651u);
  EXPECT_TRUE(FindTable("_TileInfo"));
  const auto enemy = ColumnsOf(FindTable("EnemyInfo")->record);
  EXPECT_EQ(enemy.size(), 30u);
  EXPECT_EQ(enemy[17].name, "Health_Easy");
}

TEST(CfgManager, LoadsWhatTheRegistryLists) {
  TestHost host;
  Assets::Write("Tables/Tips.csv", kTipsHead + "1,a,1\n");
  Assets::Write("Tables/Flags.csv", "Name\nstring\n \n \n \nfr\n");
  Assets::Write("Tables/Broken.csv", "ID\nint");
  const auto registry = std::make_shared<CfgTableRegistry>();
  // Two entries can be loaded, one file is broken and one doesn't exist. Neither of the bad ones
  // may keep the tables after it from loading.
  registry->subTableInfos = {{"Tips", "Tables/Tips.csv"},
                             {"SeasonInfo", "Tables/Broken.csv"},
                             {"Account", "Tables/Missing.csv"},
                             {"FlagsConfig", "Tables/Flags.csv"}};
  CachedAssets()["CfgTableRegistry"] = registry;

  auto& manager = CfgManager::Instance();
  host.Await(manager.Preload({"Tips"}));
  // Tips is emptied after its preload, so the one record found later shows that Init didn't read
  // the file again.
  Assets::Write("Tables/Tips.csv", kTipsHead);
  std::vector<float> progress;
  host.Await(manager.Init([&](float done) { progress.push_back(done); }));

  EXPECT_EQ(CfgManager::GetTable<TipsTable>().Count(), 1u);  // not loaded again
  EXPECT_TRUE(CfgManager::GetTable<FlagsConfigTable>().GetRecord("fr"));
  // With four tables listed a step is a quarter. Two of them can't be loaded, and the progress
  // ends at a half.
  EXPECT_EQ(progress, (std::vector<float>{0.25f, 0.5f}));
  EXPECT_TRUE(host.Logged("[CfgManager] Load 'SeasonInfo' error."));
  EXPECT_TRUE(host.Logged("[CfgManager]: Init Account failed."));
  EXPECT_TRUE(CachedAssets().Contains("CfgTableRegistry"));

  // An unknown name fails the whole request at once, with no need to wait; the error is thrown
  // when the result is asked for.
  const auto unknown = manager.Preload({"Nothing", "Tips"});
  EXPECT_TRUE(unknown.HasFailed());
  EXPECT_ANY_THROW(unknown.Result());
}

// A level that counts in full: a master with scene resources. Tests then change the one thing they
// are about.
LevelInfo Level(int id, Int2 place, bool isMaster = true) {
  LevelInfo level;
  level.ID = id;
  level.ChapterAndLevel = place;
  level.IsMaster = isMaster;
  level.MaxHealth = 30;
  level.CandyFactor = 10;
  level.hasSceneResources = true;
  level.CandyRewardMode = {1, 1};
  return level;
}

TEST(LevelTables, CountCandies) {
  LevelInfo level = Level(1, {1, 1});
  EXPECT_EQ(LevelInfoTableExtension::GetTotalCandy(level, LevelMode::Hard), 3);
  // One mode gives 3 candies. The pair {1, 1} makes 9 over the modes, {2, 0} only 3, and a level
  // without scene resources none.
  const std::tuple<Int2, bool, int> cases[] = {{{1, 1}, true, 9}, {{2, 0}, true, 3}, {{1, 1}, false, 0}};
  for (const auto& [mode, hasScene, total] : cases) {
    TestHost host;
    level.CandyRewardMode = mode;
    level.hasSceneResources = hasScene;
    CfgManager::Instance().Store<LevelInfoTable>({level});
    EXPECT_EQ(LevelInfoTableExtension::GetTotalCandy(CfgManager::GetTable<LevelInfoTable>()), total);
  }
}

TEST(LevelTables, KnowChaptersAndChains) {
  TestHost host;
  // Levels 2 and 3 share the last place of chapter 2, and chapter 3 has no master level.
  std::vector<LevelInfo> levels = {Level(1, {2, 1}, false), Level(2, {2, 2}), Level(3, {2, 2}),
                                   Level(4, {3, 1}, false)};
  // Of the next levels, 9 isn't in the table and 4 is no master, so 2 is the next master level.
  levels[0].NextLevel = {9, 4, 2};
  levels[0].NextStageID = 4;
  CfgManager::Instance().Store<LevelInfoTable>(levels);
  using Levels = LevelInfoTableExtension;
  EXPECT_EQ(Levels::ChapterFirstLevelInfo(2)->ID, 1);
  // The later row wins a shared place. Only masters can be a chapter's final level, so chapter 3
  // has none, while its first level need not be one.
  EXPECT_EQ(Levels::ChapterFinalLevelInfo(2)->ID, 3);
  EXPECT_EQ(Levels::ChapterFinalLevelInfo(3), nullptr);
  // The highest chapter number, not the number of chapters present, which is two.
  EXPECT_EQ(Levels::GetChapterCount(), 3);
  EXPECT_EQ(Levels::GetNextMasterLevel(levels[0]), 2);
  EXPECT_EQ(Levels::GetNextMasterLevel(levels[1]), 0);
  EXPECT_EQ(Levels::GetNextSubLevel(&levels[0])->ID, 4);
  // Looks backwards for the level that leads to this one; -1 says that none does.
  EXPECT_EQ(Levels::GetUnlockLevel(4), 1);
  EXPECT_EQ(Levels::GetUnlockLevel(7), -1);
}

TEST(LevelTables, RewardScoresByBands) {
  TestHost host;
  // A band ends just before its upper limit: 999 gets 0.5 and 1000 already 1. The limit -1 leaves
  // the last band open, and a score below the first band gets -1.
  CfgManager::Instance().Store<ScoreRewardMapTable>({{0, 1000, 0.5f}, {1, 2000, 1}, {2, -1, 1.5f}});
  const auto bands = CfgManager::GetTable<ScoreRewardMapTable>();
  const std::pair<int, float> cases[] = {{-1, -1.0f}, {999, 0.5f}, {1000, 1.0f}, {5000, 1.5f}};
  for (const auto& [score, reward] : cases)
    EXPECT_EQ(ScoreRewardMapTableExtension::GetReward(bands, score), reward) << score;
}

}  // namespace
