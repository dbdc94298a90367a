// Whether the game's tables fit together: every id, text, picture and template that one names must exist.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/RewardTables.h"
#include "config/Tables.h"
#include "config/TextTables.h"
#include "config/WaveTables.h"
#include "engine/assets/Assets.h"
#include "engine/interface/Sprite.h"
#include "engine/testing/TestHost.h"
#include "shop/ShopHelper.h"
#include "tests/data/GameTables.h"

using namespace game;

namespace {

// Columns that name something. What they name: a table (by the first part of its key; 0 and -1 name nothing),
// "text", "template", or a sprite: its atlas, or "sprite" when the cell gives the atlas too.
const std::pair<const char*, const char*> kReferences[] = {
    {"Tips.Content", "text"},
    {"LevelInfo.NextLevel", "LevelInfo"},
    {"LevelInfo.NextLevel_Smash", "LevelInfo"},
    {"LevelInfo.NextStageID", "LevelInfo"},
    {"LevelInfo.PassSetting", "LevelPassSetting"},
    {"LevelInfo.BossConfigID", "BossCommonConfig"},
    {"LevelInfo.DefaultSelectedTraps", "TrapInfo"},
    {"LevelInfo.NewTraps", "TrapInfo"},
    {"LevelInfo.Title", "text"},
    {"LevelInfo.Achievement_Story", "AchievementConfig"},
    {"LevelInfo.Achievement_Smash", "AchievementConfig"},
    {"PresetTrapConfig.Level", "LevelInfo"},
    {"PresetTrapConfig.Traps", "TrapInfo"},
    {"ModeMapUnlock.MapTitle", "text"},
    {"ModeMapUnlock.MapContent", "text"},
    {"ModeMapUnlock.MapSprite", "ModeMapUnlock"},
    {"OverviewChapterToUnitInfo.Units", "OverviewUnitToLevelInfo"},
    {"OverviewChapterToUnitInfo.ChapterNameKey", "text"},
    {"OverviewUnitToLevelInfo.Levels", "LevelInfo"},
    {"OverviewUnitToLevelInfo.UnitNameKey", "text"},
    {"TimelineCutConfig.LevelID", "LevelInfo"},
    {"GlobalSetting.InitTrapIDs", "TrapInfo"},
    {"GlobalSetting.UnlockAutoAttackLevel", "LevelInfo"},
    {"GlobalSetting.LastLevelID", "LevelInfo"},
    {"GlobalSetting.CurrentSeason", "SeasonInfo"},
    {"GlobalSetting.AppraiseLevel", "LevelInfo"},
    {"GlobalSetting.LevelIDArray", "LevelInfo"},
    {"FunctionStartSetting.TrapLabUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.CardUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.CandyRewardUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.ChallengeUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.PiggyUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.TryUseUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.GoldPackUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.TurnTableUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.NewPlayerRewardsUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.AccelerateUnlockLevel", "LevelInfo"},
    {"FunctionStartSetting.HomeBtnUnlockLevelA", "LevelInfo"},
    {"FunctionStartSetting.HomeBtnUnlockLevelB", "LevelInfo"},
    {"EnemyInfo.Name", "text"},
    {"EnemyInfo.Description", "text"},
    {"EnemyInfo.NextState", "EnemyInfo"},
    {"EnemyInfo.SkillID", "EnemySkillInfo"},
    {"EnemyInfo.Icon", "sprite"},
    {"EnemyInfo.Res", "template"},
    {"EnemySkillInfo.RelySkills", "EnemySkillInfo"},
    {"EnemyIntroduction.ID", "EnemyInfo"},
    {"EnemyIntroduction.InfoId", "text"},
    {"EnemyIntroduction.SkillId", "text"},
    {"EnemyIntroduction.Detail", "text"},
    {"EnemyIntroduction.SkillDetail", "text"},
    {"EnemyIntroduction.SpriteId", "EnemyAvatar"},
    {"EnemyIntroduction.HalfAvatar", "EnemyAvatar_Half"},
    {"BossCommonConfig.BossID", "EnemyInfo"},
    {"MessageInfo.EnemyID", "EnemyInfo"},
    {"MessageInfo.SkillID", "EnemySkillInfo"},
    {"MessageInfo.DialogKey", "text"},
    {"EnemyGeneratorInfo.ID", "LevelInfo"},
    {"EnemyGeneratorInfo.EnemyNum", "EnemyInfo"},
    {"EnemyGeneratorInfoRandom.ID", "LevelInfo"},
    {"EnemyGeneratorInfoRandom.EnemyType", "EnemyInfo"},
    {"EnemyGeneratorTip.ID", "LevelInfo"},
    {"NextWaveTip.IDArray", "EnemyInfo"},
    {"NextWaveTip.I18NKey", "text"},
    {"NextWaveTip.IconPath", "sprite"},
    {"TutorialEnemyGenerator.EnemyIDxCount", "EnemyInfo"},
    {"TutorialsLevelMap.UnlockPropID", "ROIItemConfig"},
    {"TutorialsLevelMap.DialogKey", "text"},
    {"Tutorial.SpriteName", "BlackBoards"},
    {"Tutorial.TitleID", "text"},
    {"TutorialLevelInfo.ID", "LevelInfo"},
    {"TutorialLevelInfo.ShowTraps", "TrapInfo"},
    {"TutorialLevelInfo.NameKey", "text"},
    {"TutorialLevelInfo.NextLevel", "LevelInfo"},
    {"TrapInfo.Name", "text"},
    {"TrapInfo.Info", "text"},
    {"TrapInfo.Story", "text"},
    {"TrapInfo.NextLevelID", "TrapInfo"},
    {"TrapInfo.Res", "template"},
    {"TrapLimitationInfo.LevelID", "LevelInfo"},
    {"TrapLimitationInfo.TrapID", "TrapInfo"},
    {"TrapDetail.TrapID", "TrapInfo"},
    {"AdditionalPowerInfo.NameKey", "text"},
    {"AdditionalPowerInfo.DescriptionKey", "text"},
    {"AdditionalPowerInfo.IconPath", "TrapSkillIcons"},
    {"AdditionalPowerInfo.TrapMask", "TrapInfo"},
    {"TrapPropertyIconMap.PropertyI18NKeyName", "text"},
    {"TrapPropertyIconMap.IconPath", "TrapProperty"},
    {"TrapPropertyIconMap.BgPath", "TrapPropertyProgress"},
    {"TrapLabSellConfig.Key", "TrapInfo"},
    {"TrapLabSellPackConfig.Name", "text"},
    {"TrapLabSellPackConfig.Trap", "TrapInfo"},
    {"TrapLabSellPackConfig.Info", "text"},
    {"TryUsePackLevelMask.Index", "LevelInfo"},
    {"TryUsePackLevelMask.BanPackID", "TrapLabSellPackConfig"},
    {"TrapEnhancePackage.NameKey", "text"},
    {"TrapEnhancePackage.BgName", "sprite"},
    {"TrapEnhancePackage.Icon", "sprite"},
    {"TrapEnhancePackage.ItemIcon", "sprite"},
    {"TrapEnhancePackage.ItemID", "ROIItemConfig"},
    {"EffectInfo.Path", "template"},
    {"CardInfo.NameKey", "text"},
    {"CardInfo.DescriptionKey", "text"},
    {"CardInfo.Icon", "sprite"},
    {"BuffConfig.FitTrapID", "TrapInfo"},
    {"BuffConfig.Namekey", "text"},
    {"BuffConfig.Description", "text"},
    {"BuffConfig.Icon", "TrapSkillIcons"},
    {"ROIItemConfig.NameKey", "text"},
    {"ROIItemConfig.DescriptionKey", "text"},
    {"ROIItemConfig.ShortDescKey", "text"},
    {"ROIItemConfig.Icon", "sprite"},
    {"ROIItemConfig.UnlockLevel", "LevelInfo"},
    {"ROIGlobalConfig.EnergyItemID", "ROIItemConfig"},
    {"ROIGlobalConfig.CoinItemID", "ROIItemConfig"},
    {"ROIGlobalConfig.DepositeItemID", "ROIItemConfig"},
    {"ROIGlobalConfig.CardPassItemID", "ROIItemConfig"},
    {"ROIGlobalConfig.GamingAdID", "ROIItemConfig"},
    {"ROIGlobalConfig.RestartID", "ROIItemConfig"},
    {"ROIGlobalConfig.PreSelectPropID", "ROIItemConfig"},
    {"ROIGlobalConfig.InGamePropID", "ROIItemConfig"},
    {"ROIGlobalConfig.GroundCrystalLow", "ROIItemConfig"},
    {"ROIGlobalConfig.GroundCrystalHigh", "ROIItemConfig"},
    {"ROIGlobalConfig.WallCrystalLow", "ROIItemConfig"},
    {"ROIGlobalConfig.WallCrystalHigh", "ROIItemConfig"},
    {"ROIGlobalConfig.ReplaceCrystalLow", "ROIItemConfig"},
    {"ROIGlobalConfig.ReplaceCrystalHigh", "ROIItemConfig"},
    {"ROIGlobalConfig.FrozenItem", "ROIItemConfig"},
    {"ROIGlobalConfig.EnergyCrystal", "ROIItemConfig"},
    {"ROIGlobalConfig.ResetStoneLow", "ROIItemConfig"},
    {"ROIGlobalConfig.ResetStoneHigh", "ROIItemConfig"},
    {"ROIGlobalConfig.EnhanceCommonItem", "ROIItemConfig"},
    {"ROIGlobalConfig.RandomLowCrystal", "ROIItemConfig"},
    {"ROIGlobalConfig.RandomHighCrystal", "ROIItemConfig"},
    {"ROIGlobalConfig.RandomBreakToolID", "ROIItemConfig"},
    {"NormalChestRewards.ID", "reward"},
    {"RareChestRewards.ID", "reward"},
    {"LevelNormalChestRewards.ID", "reward"},
    {"LevelRareChestRewards.ID", "reward"},
    {"ShopPackInfo.Name_Key", "text"},
    {"ShopPackInfo.Items", "reward"},
    {"CandyCountRewardInfoConfig.PackID", "CandyCountRewardPackConfig"},
    {"CandyCountRewardPackConfig.Icon", "sprite"},
    {"CandyCountRewardPackConfig.RewardIDs", "reward"},
    {"CandyCountRewardPackConfig.RandomIDs", "reward"},
    {"LevelRewardPackConfig.ID", "LevelInfo"},
    {"LevelRewardPackConfig.NormalBreakToolID", "reward"},
    {"LevelRewardPackConfig.SmashBreakToolID", "reward"},
    {"NewPlayerRewards.ItemID", "reward"},
    {"MonthVipRewards.Pool", "reward"},
    {"ADConfig.ItemId", "reward"},
    {"AchievementConfig.NameKey", "text"},
    {"AchievementConfig.Description", "text"},
    {"AchievementConfig.Icon", "AchievementIcon"},
    {"AvatarConfig.Path", "sprite"},
    {"FlagsConfig.Name", "Flags"},
    {"ServerConfig.AddressRoot", "ServerConfig"},
};

// A table's number is its index in the manager's list. The name must be that of a known table, as
// the result of FindTable is used at once.
const ASubTable& Rows(std::string_view table) {
  return *CfgManager::Instance().All()[static_cast<size_t>(FindTable(table)->number)];
}

// The first parts of all keys.
std::set<std::string> KeysOf(std::string_view table);

// The numbers and texts in a cell, in their order; of a vector or a placed trap the first part.
void Collect(const TypeInfo& type, const void* value, std::vector<std::string>& found) {
  // Goes down through the type until it meets texts or ints. Lists within lists are laid flat, and
  // a record counts with its first field alone: the list (12, 5), (13, 2) gives "12" and "13".
  // Kinds not named here, such as fractions, add nothing.
  if (type.kind == TypeKind::String) {
    found.push_back(*static_cast<const std::string*>(value));
  } else if (type.kind == TypeKind::Int) {
    // Turned into text, so that ids and text keys can be compared in the same sets.
    found.push_back(std::to_string(type.ReadInt(value)));
  } else if (type.kind == TypeKind::Record) {
    // Just the first field, because in a pair such as enemy and number it is the first that names
    // a row.
    Collect(type.fields[0].type(), type.fields[0].In(value), found);
  } else if (type.kind == TypeKind::List) {
    // at() wants a pointer that isn't const, although the element is merely read here.
    for (size_t i = 0; i < type.count(value); ++i)
      Collect(type.element(), type.at(const_cast<void*>(value), i), found);
  }
}

std::vector<std::string> ValuesOf(const void* record, const Column& column) {
  std::vector<std::string> found;
  // The offset counts bytes from the start of the record, hence the cast to char before it is
  // added.
  Collect(column.type, static_cast<const char*>(record) + column.offset, found);
  return found;
}

std::set<std::string> KeysOf(std::string_view table) {
  std::set<std::string> keys;
  const ASubTable& rows = Rows(table);
  // The first column is taken as the key. Where a key has several parts, the rows (1, 2) and (1,
  // 3) both give "1", and the set keeps it once.
  const Column key = ColumnsOf(rows.RecordType())[0];
  // Takes the first value without a look at the size, so the key column has to be of a kind that
  // Collect can read.
  for (const void* record : rows.Records()) keys.insert(ValuesOf(record, key)[0]);
  return keys;
}

bool HasSprite(const std::string& atlas, const std::string& sprite) {
  // A missing atlas gives false, just like a missing sprite in an atlas that exists.
  const auto found = Assets::Load<SpriteAtlas>(atlas);
  return found && found->Find(sprite);
}

// Looks up what a cell names, by the kinds of target in kReferences. It remembers the keys of the
// tables it has read, so one object should serve a whole test: hundreds of rows ask for the same
// few tables.
class References {
 public:
  // Empty when it exists, else what is missing.
  std::string Check(const std::string& target, const std::vector<std::string>& values) {
    // This target takes the cell as one name in two parts, atlas and sprite, where the others take
    // each value for itself. An empty cell names nothing and passes; one part alone or three of
    // them fail.
    if (target == "sprite") {
      if (values.empty()) return "";
      return values.size() == 2 && HasSprite(values[0], values[1]) ? "" : "sprite " + values.back();
    }
    // Stops at the first value that is missing and names it with its target, as in "TrapInfo 999".
    // Empty texts are passed over, so a column may leave its name out.
    for (const std::string& value : values)
      if (!value.empty() && !Exists(target, value)) return target + " " + value;
    return "";
  }

 private:
  // The order decides what a target means: the special words first, then the name of a table, and
  // what is left is taken for an atlas.
  bool Exists(const std::string& target, const std::string& value) {
    if (target == "text") return Keys("I18N").contains(value);
    // A template may be a file among the assets or one that is built in; either will do.
    if (target == "template") return Assets::Exists(value) || Assets::LoadAnyBuiltIn(value);
    // A reward can also be a trap, or a new trap of the trap shop.
    if (target == "reward")
      return value == "7001" || Keys("ROIItemConfig").contains(value) || Keys("TrapInfo").contains(value);
    // ModeMapUnlock is the name of a table and of an atlas, and the column that points to it means
    // the atlas. Without the exception its sprites would be looked for among the table's keys.
    if (FindTable(target) && target != "ModeMapUnlock")
      return value == "0" || value == "-1" || Keys(target).contains(value);
    return HasSprite(target, value);
  }
  const std::set<std::string>& Keys(const std::string& table) {
    auto& keys = m_keys[table];
    // Read when first asked for. The reference that is returned stays good when more tables are
    // added, as a std::map doesn't move its entries.
    if (keys.empty()) keys = KeysOf(table);
    return keys;
  }
  // From a table's name to the first parts of its keys. They are those of the tables in use at the
  // time, so an object mustn't be kept across a change of tables.
  std::map<std::string, std::set<std::string>> m_keys;
};

TEST(GameTables, AreReadWithoutAComplaint) {
  TestHost host;
  UseGameTables();
  // Goes through the tables that the code knows, not the files that were found, so a table whose
  // file is missing or has no rows fails too.
  for (const TableKind& kind : AllTables()) EXPECT_FALSE(Rows(kind.name).Records().empty()) << kind.name;
}

// Walks the list of references: for each it finds the table and the column by name, then checks
// that column in each row.
TEST(GameTables, NameOnlyWhatExists) {
  TestHost host;
  UseGameTables();
  References references;
  for (const auto& [place, target] : kReferences) {
    const std::string path = place;
    // Split at the dot: "LevelInfo.NewTraps" is the table LevelInfo and its column NewTraps.
    const std::string table = path.substr(0, path.find('.')), field = path.substr(path.find('.') + 1);
    const ASubTable& rows = Rows(table);
    const auto columns = ColumnsOf(rows.RecordType());
    const auto column =
        std::find_if(columns.begin(), columns.end(), [&](const Column& c) { return c.name == field; });
    // A column that was renamed has to fail here; otherwise its references would go unchecked. The
    // test ends, as there is no column to read below.
    ASSERT_NE(column, columns.end()) << path;
    for (const void* record : rows.Records())
      EXPECT_EQ(references.Check(target, ValuesOf(record, *column)), "")
          << path << " of row " << ValuesOf(record, columns[0])[0];
  }
}

// Some tables are walked by number.
TEST(GameTables, CountWithoutGaps) {
  TestHost host;
  UseGameTables();
  // The table and the number of its first row.
  const std::pair<const char*, int> cases[] = {
      {"ScoreRewardMap", 0},   {"TimelineCutConfig", 0},        {"CandyCountRewardInfoConfig", 0},
      {"ADConfig", 0},         {"TrapLabSellConfig", 1},        {"AdditionalPowerInfo", 1},
      {"NewPlayerRewards", 1}, {"TrapLabSellPackConfig", 6800},
  };
  for (const auto& [name, first] : cases) {
    const ASubTable& table = Rows(name);
    // Asks for as many numbers in a row as there are rows. Three rows from 6800 must be 6800, 6801
    // and 6802; with 6803 in place of 6802 the last lookup finds nothing. The order of the rows in
    // the file doesn't matter.
    for (size_t i = 0; i < table.Records().size(); ++i)
      EXPECT_TRUE(table.GetRecord(first + static_cast<int64_t>(i)))
          << name << " " << first + static_cast<int>(i);
  }
}

TEST(GameTables, GiveNothingThatIsWorthNothing) {
  TestHost host;
  UseGameTables();
  // Kept as text, because ValuesOf gives ids as text.
  const std::set<std::string> retired{"5001", "5002", "5003", "5004", "5005", "5006", "5008", "5015", "5016"};
  for (const auto& [place, target] : kReferences) {
    const std::string path = place;
    // Reuses the list of references, so a new column of rewards is covered once it is entered
    // there. One side is a std::string to compare the letters and not the pointers.
    if (target != std::string("reward")) continue;
    const ASubTable& rows = Rows(path.substr(0, path.find('.')));
    // Searches the columns by name and reads the rows of the one that fits. A column that isn't
    // found is no failure here, since NameOnlyWhatExists asserts that it exists.
    for (const Column& column : ColumnsOf(rows.RecordType()))
      for (const void* record : rows.Records())
        if (column.name == path.substr(path.find('.') + 1))
          for (const std::string& reward : ValuesOf(record, column))
            EXPECT_FALSE(retired.contains(reward)) << path << " has " << reward;
  }
  // Holds these gifts to a stricter rule than other rewards, which may be traps.
  for (const NewPlayerRewards& gift : CfgManager::GetTable<NewPlayerRewardsTable>())
    EXPECT_FALSE(ShopHelper::IsTrap(gift.ItemID))
        << "day " << gift.ID << " brings a trap that may have been won or bought";
}

TEST(GameTables, LimitBloomAtEveryGraphicsQuality) {
  TestHost host;
  UseGameTables();
  // Tests how many limits there are, not their values. A new graphics quality needs its own entry
  // in the table and a new number here.
  EXPECT_EQ(GlobalSetting::Get().BloomMaxIteration.size(), 4u);
}

TEST(GameTables, FillTheTrapCrateOfEveryLevelWithProps) {
  TestHost host;
  UseGameTables();
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    // Null when the level's PassSetting has no row. Such a level is passed over here, as
    // NameOnlyWhatExists already tells of it.
    const LevelPassSetting* rules = LevelInfoTableExtension::GetPassSetting(level);
    // Asks for a preset row just where props are allowed in a main level; others may have one or
    // not.
    if (level.IsMaster && rules && rules->PropEnable)
      EXPECT_TRUE(CfgManager::GetTable<PresetTrapConfigTable>().GetRecord(level.ID))
          << level.ID << " has no row in PresetTrapConfig: a trap crate would be spent on nothing";
  }
}

TEST(GameTables, GiveALaterStageWhatItsLevelHas) {
  TestHost host;
  UseGameTables();
  // The three tables are fetched once, as they are asked again for each stage.
  const auto levels = CfgManager::GetTable<LevelInfoTable>();
  const auto tips = CfgManager::GetTable<EnemyGeneratorTipTable>();
  const auto crates = CfgManager::GetTable<PresetTrapConfigTable>();
  // Follows the stages of each main level. The inner loop has no step of its own: the body moves
  // on to the next stage first, and a NextStageID of 0 ends it. With 104, then 1104, then 0, the
  // row 1104 is compared with 104 and the chain is done.
  for (const LevelInfo& level : levels)
    for (const LevelInfo* stage = &level; level.IsMaster && stage->NextStageID != 0;) {
      stage = levels.GetRecord(stage->NextStageID);
      // Must end the test, because both the checks and the loop's condition read the stage.
      ASSERT_TRUE(stage) << level.ID;
      // Compared with the level itself and not with the stage before, so a difference shows at
      // each stage that has it.
      EXPECT_EQ(stage->ChapterAndLevel, level.ChapterAndLevel) << stage->ID;
      EXPECT_EQ(stage->MaxCandy(), level.MaxCandy()) << stage->ID;
      EXPECT_EQ(stage->DefaultSelectedTraps, level.DefaultSelectedTraps) << stage->ID;
      // The ! turns each pointer into whether the row is missing: both have one or neither has.
      // What the rows hold may differ.
      EXPECT_EQ(!crates.GetRecord(stage->ID), !crates.GetRecord(level.ID)) << stage->ID;
      // The tips have a row for each mode, so a stage may not lack the tip of one mode that its
      // level has.
      for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard})
        EXPECT_EQ(!tips.GetRecord(stage->ID, mode), !tips.GetRecord(level.ID, mode)) << stage->ID;
    }
}

TEST(GameTables, HaveTextsInAllLanguages) {
  TestHost host;
  UseGameTables();
  // Max is the number of languages and none itself, so the loop stops before it. A language that
  // is added to the enum is then asked of each text at once.
  for (const I18N& text : CfgManager::GetTable<I18NTable>())
    for (int language = 0; language < static_cast<int>(Language::Max); ++language)
      EXPECT_FALSE(text.ContentSet[Language{language}].empty())
          << text.Code << " in " << ToText(Language{language});
}

// Checks in both directions: first that each round a level counts has its wave, then that no wave
// lies beyond the rounds its level counts.
TEST(GameTables, HaveAllWavesOfEachLevel) {
  TestHost host;
  UseGameTables();
  const auto waves = CfgManager::GetTable<EnemyGeneratorInfoTable>();
  const auto randomWaves = CfgManager::GetTable<EnemyGeneratorInfoRandomTable>();
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    const LevelPassSetting* rules = LevelInfoTableExtension::GetPassSetting(level);
    // Leaves out levels whose rules have no row, and those of the Challenge setting, which aren't
    // held to this.
    if (!rules || level.PassSetting == "Challenge") continue;
    // Rounds count from 1, and each mode has its own total: a total of 3 in Hard asks for the
    // waves 1, 2 and 3 in Hard.
    for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard})
      for (int round = 1; round <= ForMode(level.TotalRound, mode); ++round) {
        // The rules decide which of the two tables the level takes its waves from; a row in the
        // other one doesn't help.
        const bool exists = rules->IsRandomEnemyGenerate
                                ? randomWaves.GetRecord(level.ID, round, mode) != nullptr
                                : waves.GetRecord(level.ID, round, mode) != nullptr;
        EXPECT_TRUE(exists) << "level " << level.ID << ", round " << round << ", " << ToText(mode);
      }
  }
  for (const EnemyGeneratorInfo& wave : waves) {
    // BornPoint is a list of groups of cells. EnemyNum has an entry for each cell, counted through
    // all groups, while TargetPoint has one for each group. Groups of 2 cells and 1 cell need 3
    // entries in EnemyNum and 2 in TargetPoint.
    size_t cells = 0;
    for (const auto& group : wave.BornPoint) cells += group.size();
    EXPECT_EQ(wave.EnemyNum.size(), cells) << "level " << wave.ID << ", round " << wave.Round;
    EXPECT_EQ(wave.TargetPoint.size(), wave.BornPoint.size())
        << "level " << wave.ID << ", round " << wave.Round;
    // A wave whose level has no row passes here, as NameOnlyWhatExists tells of it. Otherwise its
    // round may not exceed the total for its own mode: round 4 fails where the total is 3.
    const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(wave.ID);
    EXPECT_TRUE(!level || wave.Round <= ForMode(level->TotalRound, wave.Mode))
        << "TotalRound of level " << wave.ID << " leaves out round " << wave.Round;
  }
}

}  // namespace
