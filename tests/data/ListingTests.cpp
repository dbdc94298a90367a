// A level or a trap has to be entered in several places (data/README.md): these tell which was forgotten.
#include <gtest/gtest.h>

#include <set>

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/ItemTables.h"
#include "config/LevelTables.h"
#include "config/TrapTables.h"
#include "enemies/skills/EnemySkillBase.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Scene.h"
#include "engine/interface/Sprite.h"
#include "engine/testing/TestHost.h"
#include "tests/data/GameTables.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/screens/globe/LevelSelector.h"

using namespace game;

namespace {

struct Listing : testing::Test {
  TestHost host;

  // The host is a member, so it is already made when this body runs, as UseGameTables asks.
  Listing() { UseGameTables(); }

  // In the order of the table's rows.
  static std::vector<const LevelInfo*> MainLevels() {
    // Points into the table's own rows, so the result holds only while those tables are loaded.
    std::vector<const LevelInfo*> levels;
    for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>())
      if (level.IsMaster) levels.push_back(&level);
    return levels;
  }

  static bool AtlasHas(const std::string& atlas, const std::string& sprite) {
    return Assets::Load<SpriteAtlas>(atlas)->Find(sprite) != nullptr;
  }
};

}  // namespace

// Rebuilds the chapters from the rows alone, then compares them with what the levels and
// GlobalSetting say.
TEST_F(Listing, LevelsAreNumberedInTheOrderOfTheirRows) {
  std::vector<std::vector<int>> chapters;
  for (const LevelInfo* level : MainLevels()) {
    // A level numbered 1 opens a chapter and the others join the last one: rows 1-1, 1-2, 2-1 give
    // one list of two ids and one of a single id.
    if (level->ChapterAndLevel.y == 1) chapters.emplace_back();
    // Stops here if the first row isn't the first level of a chapter, since back() needs a list to
    // return.
    ASSERT_FALSE(chapters.empty());
    chapters.back().push_back(level->ID);
    // Both numbers are counted, not read, so a gap or two swapped rows show at the level where
    // they occur.
    EXPECT_EQ(level->ChapterAndLevel.x, std::ssize(chapters)) << "ChapterAndLevel of " << level->ID;
    EXPECT_EQ(level->ChapterAndLevel.y, std::ssize(chapters.back())) << "ChapterAndLevel of " << level->ID;
  }
  EXPECT_EQ(GlobalSetting::Get().LevelIDArray, chapters);
  EXPECT_EQ(GlobalSetting::Get().LastLevelID, chapters.back().back())
      << "the ending would follow another level";
}

TEST_F(Listing, EveryLevelHasItsTileItsDialogueAndItsPlaceInOverviewAndSeason) {
  // The levels of all units together, as it doesn't matter here which unit names a level.
  std::set<int> inOverview;
  for (const auto& unit : CfgManager::GetTable<OverviewUnitToLevelInfoTable>())
    inOverview.insert(unit.Levels.begin(), unit.Levels.end());
  // Null when the current season has no row; the check of the ranges below then fails for each
  // level instead of reading it.
  const SeasonInfo* season =
      CfgManager::GetTable<SeasonInfoTable>().GetRecord(GlobalSetting::Get().CurrentSeason);
  for (const LevelInfo* level : MainLevels()) {
    const int id = level->ID;
    EXPECT_LT(id, 1000) << "such ids are those of stages";
    EXPECT_TRUE(AtlasHas("Level_MiniMap", Format("Level_MiniMap_{0}", id))) << id << " lacks its tile";
    // -1 stands for no dialogue. The asset's address is made from the level's id, not from
    // AVGDialogID.
    EXPECT_TRUE(level->AVGDialogID == -1 || Assets::Exists(Format("AVG/Level{0}.asset", id)))
        << id << " has an AVGDialogID, but no dialogue";
    EXPECT_TRUE(inOverview.contains(id) || level->PassSetting == "EasterEgg")
        << id << " is not in OverviewUnitToLevelInfo";
    // Both ends belong to the range: (101, 105) holds 101 and 105, but not 106.
    const auto holds = [id](Int2 ids) { return ids.x <= id && id <= ids.y; };
    EXPECT_TRUE(season && std::ranges::any_of(season->LevelID, holds))
        << id << " lies in no range of SeasonInfo: passing it would open nothing";
  }
}

TEST_F(Listing, EveryLevelStandsUprightOnTheGlobe) {
  const auto globe = host.Await(Scene::Load("scene_select"));
  const LevelSelector& selector = *globe->Root().GetInChildren<LevelSelector>(true);
  // The ids and the children of the root are two lists that match by index, so their lengths must
  // agree before an index from one is used in the other.
  ASSERT_EQ(selector.LevelTransformRoot->ChildCount(), selector.LevelIDs.size());
  for (const LevelInfo* level : MainLevels()) {
    SCOPED_TRACE(level->ID);
    const auto listed = std::ranges::find(selector.LevelIDs, level->ID);
    ASSERT_NE(listed, selector.LevelIDs.end());
    const Transform& place =
        *selector.LevelTransformRoot->Child(static_cast<size_t>(listed - selector.LevelIDs.begin()));
    // Equal lengths don't prove equal order; the object's name does, as it has to be the id.
    EXPECT_EQ(place.Owner().Name(), ToText(level->ID));
    // Tests place and turn together: the tile's own up axis, made 3.05 long, must end where the
    // tile is. Without a turn that is within 0.1 of (0, 3.05, 0).
    EXPECT_LT(Distance(place.LocalPosition(), place.LocalRotation() * Vec3::Up() * 3.05f), 0.1f);
  }
}

TEST_F(Listing, EveryTrapHasItsIconAndItsScrewdriver) {
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
    // Rows of higher trap levels are passed over, so one icon and one screwdriver do for the whole
    // trap.
    if (trap.Level != 1) continue;
    EXPECT_TRUE(AtlasHas("TrapIcons", Format("trap-{0}", trap.ID))) << trap.Note << " lacks its icon";
    // The screwdriver's item id is 5100 plus the trap's id, so trap 12 needs item 5112. A trap
    // that isn't displayed needs just the icon.
    EXPECT_TRUE(!trap.IsDisplay || CfgManager::GetTable<ROIItemConfigTable>().GetRecord(5100 + trap.ID))
        << trap.Note << " lacks its screwdriver";
  }
}

// What can't be read there is an error in the log.
TEST_F(Listing, EveryTrapHasItsValuesAndWhatTheLabRaises) {
  const auto upgrades = Assets::Load<TrapUpgradeConfigTable>(TrapUpgradeConfigTable::kAddress);
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
    // Called for the reading it causes; the result itself isn't needed.
    TrapInfoConfigManager::Instance().GetConfig(trap.ID, false);
    EXPECT_TRUE(trap.Level != 1 || !trap.IsDisplay || upgrades->Get(trap.ID)) << trap.Note;
  }
}

// A skill has its row, its class in the code and its file of values; the row is the starting
// point, and the other two are looked up by its id.
TEST_F(Listing, EverySkillHasItsClassAndItsValues) {
  for (const EnemySkillInfo& skill : CfgManager::GetTable<EnemySkillInfoTable>()) {
    EXPECT_TRUE(EnemySkillBase::GetSkillByID(skill.ID)) << skill.Name << " lacks its class";
    EXPECT_TRUE(Assets::Exists(SkillConfigManager::AddressOf(skill.ID))) << skill.Name << " lacks its values";
  }
}

TEST_F(Listing, EveryThiefThatIsIntroducedHasItsPageInTheManual) {
  for (const EnemyInfo& enemy : CfgManager::GetTable<EnemyInfoTable>())
    EXPECT_TRUE(!enemy.IsDisplayNewEnemyInfo ||
                CfgManager::GetTable<EnemyIntroductionTable>().GetRecord(enemy.ID))
        << enemy.Note << " lacks its row in EnemyIntroduction";
}
