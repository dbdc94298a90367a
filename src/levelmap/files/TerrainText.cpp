/*
 * Turns a map's text into a grid of cells. Read cuts the text into rows and cells, ReadCell cuts a
 * cell into tokens, and ReadItem or ReadTile takes a token apart. Both get parameters from
 * ReadRecord, which creates a record by class name and lets ReadPairs overwrite its defaults. A
 * Place is handed down all the way, so that messages can name the spot and the form can decide how
 * names are read.
 */
#include "levelmap/files/TerrainText.h"

#include "config/CfgManager.h"
#include "config/TileTables.h"

namespace game::TerrainText {

namespace {

using Pieces = std::vector<std::string_view>;

struct Place {
  std::string_view map;
  Form form{};
  int row = 0, column = 0;

  template <class... Values>
  void Report(std::string_view problem, const Values&... values) const {
    Log::Error("{0}, row {1}, column {2}: {3}", map, row, column, Format(problem, values...));
  }
};

bool ReadValue(std::string_view text, int& value) { return ParseInt(text, value); }
bool ReadValue(std::string_view text, float& value) {
  return ParseFloat(text, value) && std::isfinite(value);
}
bool ReadValue(std::string_view text, bool& value) {
  value = EqualsIgnoringCase(text, "True");
  return value || EqualsIgnoringCase(text, "False");
}

// The pairs are those of "(key:value&key:value)".
void ReadPairs(ATileDataBase& record, std::string_view pairs, const Place& place) {
  const auto defaults = record.GetParams();
  for (const std::string_view pair : Split(pairs, '&')) {
    const Pieces parts = Split(pair, ':');
    if (parts.size() != 2) {
      place.Report("{0} & {1}, parse error", record.GetClassName(), pairs);
      continue;
    }
    // In the compact form "ID" becomes "TrapID" for a SceneTrapItemData. A name without a whole
    // name is looked up as it stands, so whole names work in both forms.
    std::string name = place.form == Form::Compact ? record.GetWholeFieldName(parts[0]) : "";
    if (name.empty()) name = parts[0];
    const ATileDataBase::Value* known = defaults.Find(name);
    if (!known) continue;
    // The copy of the default holds the field's type, by which std::visit picks the fitting
    // ReadValue; SetValue would ignore a value of another type.
    ATileDataBase::Value value = *known;
    if (std::visit([&](auto& typed) { return ReadValue(parts[1], typed); }, value))
      record.SetValue(name, value);
    else
      place.Report("{0}, parse error", pairs);
  }
}

std::shared_ptr<ATileDataBase> ReadRecord(std::string_view className, std::string_view block,
                                          const Place& place) {
  if (Trim(className).empty()) return nullptr;
  const auto record = ATileDataBase::Create(className);
  if (!record) place.Report("{0} isn't found", className);
  // The first and last characters are dropped as the brackets: "(ID:3)" leaves "ID:3". A block of
  // two characters or fewer leaves the defaults.
  if (record && block.size() > 2) ReadPairs(*record, block.substr(1, block.size() - 2), place);
  return record;
}

bool ReadItem(const Pieces& fields, const Place& place, Cell& cell) {
  if (fields.size() < 3) return false;
  // A record that can't be created or isn't an item adds nothing, yet the token counts as read, so
  // ReadCell doesn't report it again.
  if (auto item = std::dynamic_pointer_cast<AdditionalItemDataBase>(ReadRecord(fields[1], fields[2], place)))
    cell.items.push_back(std::move(item));
  return true;
}

bool ReadTile(const Pieces& fields, const Place& place, Cell& cell) {
  TileToken token;
  int number = 0;
  if (fields.size() < 3 || !ParseInt(fields[0], number) || !ParseInt(fields[1], token.kind.id) ||
      !ParseInt(fields[2], token.turn))
    return false;
  // The cast takes any number; the table lookup below decides whether there is such a tile.
  token.kind.mode = static_cast<TileMode>(number);
  const auto keyOf =
      place.form == Form::Compact ? TileModeTranslation::ModeIDForDareKey : TileModeTranslation::ModeIDKey;
  token.info = CfgManager::GetTable<TileInfoTable>().GetRecord(keyOf(token.kind.mode, token.kind.id));
  if (!token.info) {
    // A server may know kinds that this version doesn't.
    if (place.form == Form::LevelFile) place.Report("there is no tile '{0}_{1}'", fields[0], fields[1]);
    return true;
  }
  // The class comes from the tile's table record, not from the text. Without a fourth field the
  // new record keeps its defaults.
  token.data = ReadRecord(token.info->DataClassName, fields.size() > 3 ? fields[3] : "", place);
  cell.tiles.push_back(std::move(token));
  return true;
}

Cell ReadCell(std::string_view text, const Place& place) {
  Cell cell;
  // Only empty text makes a hole; a cell whose tokens all fail has no tiles but is no hole.
  cell.isHole = text.empty();
  for (const std::string_view token : Split(text, ' ')) {
    if (token.empty()) continue;
    const Pieces fields = Split(token, '_');
    const bool isItem = fields[0] == "Item" || (place.form == Form::Compact && fields[0] == "T");
    if (!(isItem ? ReadItem(fields, place, cell) : ReadTile(fields, place, cell)))
      place.Report("'{0}' can't be read", token);
  }
  return cell;
}

}  // namespace

Grid<Cell> Read(std::string_view text, Form form, std::string_view name) {
  Pieces rows = Split(text, form == Form::Compact ? '#' : '\n');
  for (std::string_view& row : rows)
    if (row.ends_with('\r')) row.remove_suffix(1);
  // This comes after the carriage returns are cut, so that blank lines ending in them go too. Row
  // numbers don't count blank lines.
  std::erase(rows, "");
  if (rows.empty()) return {};
  const size_t width = Split(rows[0], ',').size(), longest = kLongestSide;
  if (std::max(rows.size(), width) > longest) Log::Error("{0} is too large, and is cut off.", name);

  Grid<Cell> grid(
      {static_cast<int>(std::min(rows.size(), longest)), static_cast<int>(std::min(width, longest))});
  for (int row = 0; row < grid.Size().x; ++row) {
    Pieces cells = Split(rows[static_cast<size_t>(row)], ',');
    // The message points at the first column that is missing or too many: 5 cells instead of 7
    // give column 5.
    if (cells.size() != width)
      Place{name, form, row, static_cast<int>(std::min(cells.size(), width))}.Report(
          "{0} cells instead of {1}", cells.size(), width);
    cells.resize(width);
    for (int column = 0; column < grid.Size().y; ++column)
      grid[{row, column}] = ReadCell(cells[static_cast<size_t>(column)], {name, form, row, column});
  }
  return grid;
}

std::optional<Kind> ReadKindName(std::string_view name) {
  const Pieces fields = Split(name, '_');
  const auto mode = TypeOf<TileMode>().enumeration->ValueOf(fields[0]);
  int id = 0;
  if (!mode || fields.size() < 2 || !ParseInt(fields[1], id)) return std::nullopt;
  return Kind{static_cast<TileMode>(*mode), id};
}

}  // namespace game::TerrainText
