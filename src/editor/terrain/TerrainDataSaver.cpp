/*
 * Turns the editor's grid into text and stores it as a level, a challenge or a temporary map.
 * Write joins the cells, getTerrainInfoString collects what stands in one cell, and TileToken and
 * serializeParams spell out a tile with its parameters; the form chooses the names and the row
 * separator. TerrainDataManager sends a stripped copy of the grid through the same writer.
 */
#include "editor/terrain/TerrainDataSaver.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"

namespace game::TerrainDataSaver {

namespace {

using TerrainText::Form;

constexpr const char* kTempPath = "TerrainEditTemp/TerrainTemp.csv";

std::string LevelAddress(int level) { return Format("TerrainData/Level{0}.csv", level); }
std::string DarePath(int id) { return Format("Editor/TerrainEditDare/DareLevel{0}", id); }

std::string serializeParams(const ATileDataBase& data, Form form) {
  std::string text;
  for (const auto& [name, value] : data.GetParams()) {
    // A field without a short name keeps its full one, so compact text may mix both.
    const std::string shortName = form == Form::Compact ? data.GetLightweightFieldName(name) : "";
    text += Format("{0}{1}:{2}", text.empty() ? "" : "&", shortName.empty() ? name : shortName,
                   std::visit([](auto typed) { return ToText(typed); }, value));
  }
  return text;
}

std::string TileToken(const SceneObject& object, const ATileDataBase* data, Form form) {
  // The kind comes from the object's name alone, so renaming a tile's object changes or breaks
  // what is saved.
  const TerrainText::Kind kind = TerrainText::ReadKindName(object.Name()).value();
  // Rounding comes before the remainder: 89.98 gives 90, and 359.7 gives 360, which becomes 0.
  const int yaw = RoundToInt(object.GetTransform().EulerAngles().y) % 360;
  const std::string params = data ? serializeParams(*data, form) : "";
  return Format(params.empty() ? "{0}_{1}_{2}" : "{0}_{1}_{2}_({3})", static_cast<int>(kind.mode), kind.id,
                yaw, params);
}

std::string getTerrainInfoString(const EditorTile& cell, Form form) {
  std::string text;
  // A layer that points to a parent cell is left out, so a tile that covers several cells is
  // written once, at its parent.
  if (cell.BaseTile && cell.ParentPos[TileLayer::Base] == EditorTile::kNoParent)
    text += TileToken(*cell.BaseTile, cell.Data[TileLayer::Base].get(), form);
  if (cell.UpperTile && cell.ParentPos[TileLayer::Upper] == EditorTile::kNoParent)
    text += " " + TileToken(*cell.UpperTile, cell.Data[TileLayer::Upper].get(), form);
  if (cell.moveTile)
    text += " " + TileToken(cell.moveTile->Owner(), cell.Data[EditorTile::kMoveWallData].get(), form);
  // Unlike a tile, an item keeps its brackets even when it has no parameters.
  for (const auto& item : cell.AdditionalItem)
    text += Format(" {0}_{1}_({2})", form == Form::Compact ? "T" : "Item", item->GetClassName(),
                   serializeParams(*item, form));
  return text;
}

std::string WriteOlderForm(const EditorTileGrid& tiles) {
  EditorTileGrid bare(tiles.Size());
  for (const Int2 cell : tiles.Cells()) {
    // The cell is copied before it is stripped, so the grid that is being edited keeps its
    // parameters and items.
    bare[cell] = std::make_shared<EditorTile>(*tiles[cell]);
    bare[cell]->Data = {};
    bare[cell]->AdditionalItem.clear();
  }
  return Write(bare, Form::LevelFile) + "\r\n";
}

}  // namespace

std::string Write(const EditorTileGrid& tiles, Form form) {
  std::string text;
  for (const Int2 cell : tiles.Cells()) {
    // The separator goes before each cell but the first, and y = 0 begins a new row. A 2 by 2
    // level file reads "a,b", a line end, then "c,d".
    if (cell != Int2{}) text += cell.y > 0 ? "," : form == Form::Compact ? "#" : "\r\n";
    text += getTerrainInfoString(*tiles[cell], form);
  }
  return text;
}

bool Save(const EditorTileGrid& tiles, int level) {
  return Assets::Write(LevelAddress(level), Write(tiles, Form::LevelFile));
}

bool SaveDare(const EditorTileGrid& tiles, int id) {
  return Assets::WriteBuiltIn(DarePath(id) + ".csv", Write(tiles, Form::Compact));
}

bool Save2Temp(const EditorTileGrid& tiles) {
  return Assets::WriteBuiltIn(kTempPath, Write(tiles, Form::LevelFile));
}

bool IsContainLevel(int level) { return Assets::Exists(LevelAddress(level)); }
bool IsContainLevelDare(int id) { return Assets::LoadBuiltIn<TextAsset>(DarePath(id)) != nullptr; }

std::string ReadDare(int id) {
  const auto file = Assets::LoadBuiltIn<TextAsset>(DarePath(id));
  return file ? file->text : "";
}

}  // namespace game::TerrainDataSaver

namespace game::TerrainDataManager {

bool Save(const EditorTileGrid& tiles, int level) {
  // Uses the same address as the newer Save, so whichever is called last decides what the file
  // holds.
  return Assets::Write(TerrainDataSaver::LevelAddress(level), TerrainDataSaver::WriteOlderForm(tiles));
}

bool Save2Temp(const EditorTileGrid& tiles) {
  return Assets::WriteBuiltIn(TerrainDataSaver::kTempPath, TerrainDataSaver::WriteOlderForm(tiles));
}

}  // namespace game::TerrainDataManager
