/*
 * Holds the list of table kinds and turns a CSV text into the records of one kind. ReadTable
 * splits the text, flattens the record's fields into columns, checks the head against them, then
 * parses each row cell by cell into a new record and hands it to the table. Cells find their
 * fields by place alone, so the fields must stand in the file's order. A text that doesn't fit as
 * a whole throws, while smaller mistakes go to the log and reading goes on.
 */
#include "config/Tables.h"

#include <stdexcept>

#include "config/CSVFileParser.h"
#include "config/CfgParamParser.h"
#include "config/EffectTables.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/ItemTables.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "config/TextTables.h"
#include "config/TileTables.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "config/TutorialTables.h"
#include "config/WaveTables.h"
#include "engine/base/Log.h"
#include "engine/scene/ClassInfo.h"

namespace game {

namespace {

// The table type alone supplies the whole entry, so the name, the fields and the number of key
// columns can't drift apart from its declaration.
template <class T>
TableKind Kind() {
  const TypeInfo& record = TypeOf<typename T::Record>();
  return {CfgParamParser::DataName(record.name), record, T::kKeyColumns, TypeNumber<typename T::Record>()};
}

}  // namespace

const std::vector<TableKind>& AllTables() {
  // Built on the first call and unchanged afterwards, so pointers from FindTable stay valid. A
  // table that isn't entered here can't be found by name or number.
  static const std::vector<TableKind> all = {
      Kind<ChemicalSystemConfigTable>(),
      Kind<EffectInfoTable>(),
      Kind<CardInfoTable>(),
      Kind<BuffConfigTable>(),
      Kind<EnemyInfoTable>(),
      Kind<EnemySkillInfoTable>(),
      Kind<BossCommonConfigTable>(),
      Kind<BornPointParamsTable>(),
      Kind<MessageInfoTable>(),
      Kind<EnemyIntroductionTable>(),
      Kind<PathFindingTargetConfigTable>(),
      Kind<FunctionStartSettingTable>(),
      Kind<TipsTable>(),
      Kind<FlagsConfigTable>(),
      Kind<AvatarConfigTable>(),
      Kind<SeasonInfoTable>(),
      Kind<MultiChannelConfigTable>(),
      Kind<AccountTable>(),
      Kind<GlobalSettingTable>(),
      Kind<ROIItemConfigTable>(),
      Kind<ChestInfoTable>(),
      Kind<NormalChestRewardsTable>(),
      Kind<RareChestRewardsTable>(),
      Kind<LevelNormalChestRewardsTable>(),
      Kind<LevelRareChestRewardsTable>(),
      Kind<ShopPackInfoTable>(),
      Kind<LevelInfoTable>(),
      Kind<LevelPassSettingTable>(),
      Kind<ScoreRewardMapTable>(),
      Kind<PresetTrapConfigTable>(),
      Kind<ModeMapUnlockTable>(),
      Kind<OverviewChapterToUnitInfoTable>(),
      Kind<OverviewUnitToLevelInfoTable>(),
      Kind<TimelineCutConfigTable>(),
      Kind<ROIGlobalConfigTable>(),
      Kind<CandyCountRewardInfoConfigTable>(),
      Kind<CandyCountRewardPackConfigTable>(),
      Kind<LevelRewardPackConfigTable>(),
      Kind<NewPlayerRewardsTable>(),
      Kind<MonthVipRewardsTable>(),
      Kind<ADConfigTable>(),
      Kind<AchievementConfigTable>(),
      Kind<ServerConfigTable>(),
      Kind<I18NTable>(),
      Kind<I18NUIConfigTable>(),
      Kind<TileInfoTable>(),
      Kind<TileInfo_Table>(),
      Kind<TrapEnhanceGlobalSettingTable>(),
      Kind<TrapEnhanceMatNumRequireTable>(),
      Kind<AdditionalPowerInfoTable>(),
      Kind<TrapPropertyIconMapTable>(),
      Kind<TrapLabSellConfigTable>(),
      Kind<TrapLabSellPackConfigTable>(),
      Kind<TryUsePackLevelMaskTable>(),
      Kind<TrapEnhancePackageTable>(),
      Kind<TrapInfoTable>(),
      Kind<TrapLimitationInfoTable>(),
      Kind<TrapDetailTable>(),
      Kind<TutorialsLevelMapTable>(),
      Kind<TutorialTable>(),
      Kind<TutorialLevelInfoTable>(),
      Kind<DareCommonConfigTable>(),
      Kind<EnemyGeneratorInfoTable>(),
      Kind<EnemyGeneratorInfoRandomTable>(),
      Kind<EnemyGeneratorTipTable>(),
      Kind<NextWaveTipTable>(),
      Kind<TutorialEnemyGeneratorTable>(),
  };
  return all;
}

const TableKind* FindTable(std::string_view name) {
  for (const TableKind& kind : AllTables())
    if (kind.name == name) return &kind;
  return nullptr;
}

const TableKind* FindTable(int number) {
  for (const TableKind& kind : AllTables())
    if (kind.number == number) return &kind;
  return nullptr;
}

std::vector<Column> ColumnsOf(const TypeInfo& record) {
  std::vector<Column> columns;
  for (const FieldInfo& field : record.fields) {
    const TypeInfo& type = field.type();
    // Both conditions count: a record without the ending "Set" stays one column, and so does a
    // plain field whose name happens to end that way.
    if (type.kind != TypeKind::Record || !field.name.ends_with("Set")) {
      columns.push_back({field.name, type, field.offset});
      continue;
    }
    const std::string group = field.name.substr(0, field.name.size() - 3);
    // A member's offset counts from its own set, so the set's offset is added to reach it from the
    // start of the whole record. Members aren't split any further.
    for (const FieldInfo& member : type.fields)
      columns.push_back({group + "_" + member.name, member.type(), field.offset + member.offset});
  }
  return columns;
}

namespace {

bool IsLeftOut(const std::string& firstCell) {
  // The test for a blank cell comes first, so that firstCell[0] has a character to look at. A mark
  // counts only as the very first character of the cell.
  return Trim(firstCell).empty() || firstCell[0] == '@' || firstCell[0] == '#' || firstCell.starts_with("--");
}

// Where a mistake is, and what is wrong there.
std::string Mistake(const std::string& path, int line, const std::string& column,
                    const std::string& problem) {
  return Format("{0}\nline {1}, column {2}: {3}\n", path, line, column, problem);
}

// Columns go by their place, so their names only tell whether somebody has moved them.
void CheckColumns(const std::vector<Column>& columns, const std::vector<CsvRow>& head,
                  const std::string& path) {
  const CsvRow &names = head[0], &types = head[1];
  // The message names the first column without a cell, or the last column when there are too many:
  // 3 cells for 5 columns name the fourth, 7 cells name the fifth.
  for (const CsvRow* row : {&names, &types})
    if (const size_t count = row->cells.size(); count != columns.size())
      throw std::invalid_argument(Mistake(path, row->line, columns[std::min(count, columns.size() - 1)].name,
                                          Format("{0} columns instead of {1}", count, columns.size())));
  // A wrong type stops the reading, since the cells below would be parsed as something else.
  for (size_t i = 0; i < columns.size(); ++i)
    if (!CfgParamParser::IsNamed(columns[i].type, types.cells[i]))
      throw std::invalid_argument(
          Mistake(path, types.line, columns[i].name, Format("the type can't be '{0}'", types.cells[i])));
  // Reached only when number and types fit. The first name that differs is logged, and the table
  // is still read by place.
  for (size_t i = 0; i < columns.size(); ++i)
    if (Trim(names.cells[i]) != columns[i].name)
      return Log::Write(LogLevel::Error,
                        Mistake(path, names.line, ToText(static_cast<int>(i) + 1),
                                Format("'{0}' stands where {1} is read", names.cells[i], columns[i].name)));
}

// Whoever lacks a text sees its key. A rule that is missing would change the game.
bool HasOnlyTexts(const TableKind& kind) { return kind.name == "I18N" || kind.name == "Tips"; }

// Texts and high numbers are packed into keys, so that two different ones may meet.
std::string DoubledKey(const CsvRow& earlier, const CsvRow& later, int keyColumns) {
  // Compares the key cells as written. Equal cells are a repeated key; different ones met through
  // packing, as 1 and 65537 do in a second key column, where only the low 16 bits are kept.
  const bool isSame =
      std::equal(earlier.cells.begin(), earlier.cells.begin() + keyColumns, later.cells.begin());
  return isSame ? Format("the key of line {0} again", earlier.line)
                : Format("'{0}' gives the same key as '{1}' in line {2}", later.cells[0], earlier.cells[0],
                         earlier.line);
}

}  // namespace

std::shared_ptr<ASubTable> ReadTable(const TableKind& kind, std::string_view text, const std::string& path) {
  const std::vector<CsvRow> rows = CSVFileParser::Split(text);
  // Row 3, the separators, is the last head row that is read below, so four rows must exist.
  // Records start at row 5; a text with only the head gives an empty table.
  if (rows.size() < 4) throw std::invalid_argument(path + "\nthe head of the table is incomplete");
  const std::vector<Column> columns = ColumnsOf(kind.record);
  CheckColumns(columns, rows, path);
  const std::vector<std::string>& separators = rows[3].cells;

  auto table = std::make_shared<ASubTable>(kind.record, kind.keyColumns);
  // AddRecord replaces a doubled key silently, so this map remembers which row gave each key. Its
  // pointers lead into rows, which must not change during the loop.
  std::unordered_map<int64_t, const CsvRow*> owners;  // of the keys
  for (size_t r = 5; r < rows.size(); ++r) {
    const CsvRow& row = rows[r];
    if (IsLeftOut(row.cells[0])) continue;
    const auto report = [&](const std::string& column, const std::string& problem) {
      Log::Write(LogLevel::Error, Mistake(path, row.line, column, problem));
    };
    // A comma without quotes shifts the cells behind it into the wrong columns, so the row can't
    // be used. This is settled before a record is created.
    if (row.cells.size() > columns.size()) {
      const std::string problem =
          Format("more than {0} cells; one that holds a comma stands in quotes", columns.size());
      if (!HasOnlyTexts(kind)) throw std::length_error(Mistake(path, row.line, columns.back().name, problem));
      report(columns.back().name, problem);
      continue;
    }
    // Names the first column that the row lacks: with 3 cells written of 5 it is the fourth. The
    // row is still read.
    if (const auto written = static_cast<size_t>(row.written); written < columns.size())
      report(columns[written].name, Format("{0} cells instead of {1}", written, columns.size()));
    void* const record = kind.record.create();
    for (size_t i = 0; i < columns.size(); ++i) {
      // Fresh for each cell, so one bad cell is reported under its own column and the rest of the
      // row is still parsed.
      std::string problem;
      CfgParamParser::Parse(columns[i].type, row.cells[i], separators[i],
                            static_cast<char*>(record) + columns[i].offset, problem);
      if (!problem.empty()) report(columns[i].name, problem);
    }
    // A reference to the map's entry, null for a new key. KeyOf reads the record's fields, so the
    // cells must be parsed before this.
    const CsvRow*& owner = owners[table->KeyOf(record)];
    if (owner) report(columns[0].name, DoubledKey(*owner, row, kind.keyColumns));
    // Moves on to the latest row, so a third row with the same key is reported against the second,
    // whose record it replaces.
    owner = &row;
    // The table owns the record from here on and may destroy an earlier one with the same key.
    table->AddRecord(record);
  }
  return table;
}

}  // namespace game
