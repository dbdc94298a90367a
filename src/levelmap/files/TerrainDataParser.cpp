/*
 * Reads a map's text into cells, then fills an editor grid and a game grid from them and makes an
 * object under the root for each tile. Level files and challenges differ in where the text comes
 * from and in its form, and share the path through ParseText, AddTile and MakeObject. ParsePosInfo
 * must run after a parse, because it works from the names and turns of the objects made. The grids
 * are members, so the next parse replaces them.
 */
#include "levelmap/files/TerrainDataParser.h"

#include "config/CfgManager.h"
#include "config/TileTables.h"
#include "core/EditInfo.h"
#include "core/components/DestroyDelegator.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Random.h"
#include "levelmap/files/DareSurroundings.h"
#include "levelmap/files/SecenTileInfoRegistry.h"
#include "levelmap/files/TileLoader.h"
#include "levelmap/files/WaterMesh.h"

namespace game {

namespace {

using TerrainText::Form;

// From the root.
Vec3 MiddleOfCell(Int2 cell, float height) { return StepDirection(cell) + Vec3(0.5f, height, -0.5f); }

// Tiles of the base layer lie one unit below the others, at -0.5 against 0.5. Only the compact
// form scatters the heights of kinds marked for it.
float HeightOfTile(const TerrainText::TileToken& token, Form form) {
  if (TileModeTranslation::Mode2Layer(token.kind.mode) == TileLayer::Base) return -0.5f;
  return form == Form::Compact && token.info->IsRandomPlace ? Random::Range(0.2f, 0.9f) : 0.5f;
}

// A mode without a type of its own keeps what the floor gave: a MoveWall on a Road cell leaves it
// Road.
TileType TypeAfter(TileMode mode, TileType before) {
  switch (mode) {
    case TileMode::NormalWall:
      return TileType::NormalWall;
    case TileMode::DecorativeWall:
      return TileType::DecorativeWall;
    case TileMode::Water:
      return TileType::Water;
    case TileMode::Road:
      return TileType::Road;
    case TileMode::Other:
      return TileType::Other;
    default:
      return before;
  }
}

}  // namespace

SceneObject& CopyTile(const ObjectTemplate& source, Transform& root, Vec3 fromRoot, float degrees) {
  // The turn is applied after the template's own rotation, so a template that is tilted keeps its
  // tilt and is turned about the vertical.
  const Quat rotation = Quat::Euler(0, degrees, 0) * source.Root().GetTransform().LocalRotation();
  SceneObject& object = source.Copy(root.Position() + fromRoot, rotation, &root);
  object.SetName(source.Root().Name());
  return object;
}

bool TerrainDataParser::Parse(Transform& root, int chapter, int level, bool isGenerateEditorTerrain,
                              bool isGenerateDynamicTile) {
  // Not from the cache: the editor may have written it since.
  const auto file = level == -1 ? Assets::LoadBuiltIn<TextAsset>("TerrainEditTemp/TerrainTemp")
                                : Assets::Load<TextAsset>(Format("TerrainData/Level{0}.csv", level));
  // Without a file ParseText never runs, and the grids still hold the previous map.
  return file &&
         ParseText({root, chapter, level, isGenerateEditorTerrain, isGenerateDynamicTile, Form::LevelFile},
                   file->text);
}

bool TerrainDataParser::ParseDare(Transform& root, int chapter, int level, std::string_view map,
                                  bool isGenerateEditorTerrain, bool isGenerateDynamicTile) {
  if (!ParseText({root, chapter, level, isGenerateEditorTerrain, isGenerateDynamicTile, Form::Compact},
                 Trim(map))) {
    Log::Error("挑战-无地形数据");
    return false;
  }
  // Only after the parse, since the surroundings are worked out from the finished Tiles.
  if (isGenerateDynamicTile) BuildDareSurroundings(Tiles, root);
  return true;
}

bool TerrainDataParser::ParseText(const Job& job, std::string_view text) {
  const std::string name = job.form == Form::Compact ? Format("Challenge {0}", job.level)
                           : job.level == -1         ? "The editor's map"
                                                     : Format("TerrainData/Level{0}.csv", job.level);
  Grid<TerrainText::Cell> cells = TerrainText::Read(text, job.form, name);
  // The old map is dropped before it is known whether the new one has any cells, so an empty text
  // returns false and leaves empty grids.
  Tiles = TileGrid(cells.Size());
  EditorTiles = EditorTileGrid(cells.Size());
  VirtualWallList.clear();
  for (const Int2 cell : cells.Cells()) {
    EditorTiles[cell] = std::make_shared<EditorTile>();
    EditorTiles[cell]->AdditionalItem = std::move(cells[cell].items);
    // Set before the tiles are added, so a floor tile in the same cell can still change it: with
    // Water the cell ends as Water.
    if (cells[cell].isHole) Tiles[cell]->type = TileType::Sky;
    // The floor first, so that what stands on it decides what the cell is.
    for (const TileLayer layer : {TileLayer::Base, TileLayer::Upper})
      for (const TerrainText::TileToken& token : cells[cell].tiles)
        if (TileModeTranslation::Mode2Layer(token.kind.mode) == layer) AddTile(job, cell, token);
  }
  // Any map with at least one cell has this one.
  return cells.Contains({0, 0});
}

void TerrainDataParser::AddTile(const Job& job, Int2 cell, const TerrainText::TileToken& token) {
  EditorTile& editorTile = *EditorTiles[cell];
  const TileMode mode = token.kind.mode;
  const TileLayer layer = TileModeTranslation::Mode2Layer(mode);
  editorTile.TileInfos[layer] = token.info;
  SceneObject& object = MakeObject(job, cell, token);
  // A moving wall has slots of its own for data and object, so it doesn't overwrite those of
  // another tile in the same layer.
  if (mode == TileMode::MoveWall) {
    editorTile.Data[EditorTile::kMoveWallData] = token.data;
    editorTile.moveTile = &object.GetTransform();
  } else {
    editorTile.Data[layer] = token.data;
    editorTile.ObjectOf(layer) = &object;
  }

  if (layer == TileLayer::Upper && token.info->IsVirtual) {
    // The editor keeps it, or a save would lose it.
    if (job.usesSceneTiles || !job.usesEditorTiles) editorTile.UpperTile = nullptr;
    // Cells are visited one after another, so comparing with the last entry is enough to list a
    // cell once, even with two virtual tiles in it.
    if (VirtualWallList.empty() || VirtualWallList.back() != cell) VirtualWallList.push_back(cell);
    return;
  }
  // What can be crossed lies on the floor, and leaves it what it is.
  const float weight = ObstacleWeightOf(*token.info);
  // The editor's grid already has the tile by now; only the game's grid is left as the floor made
  // it.
  if (layer == TileLayer::Upper && weight != kImpassable) return;
  Tile& tile = *Tiles[cell];
  tile.type = TypeAfter(mode, tile.type);
  if (mode == TileMode::Road) tile.IsBroken = token.info->IsBroken;
  if (layer == TileLayer::Base) tile.KeepAsFloor(weight);
}

SceneObject& TerrainDataParser::MakeObject(const Job& job, Int2 cell, const TerrainText::TileToken& token) {
  const TileInfo& info = *token.info;
  const bool isWater = token.kind.mode == TileMode::Water, isCompact = job.form == Form::Compact;
  // In terrain edit mode a virtual tile gets an empty object, whichever tiles the job uses.
  const bool isSeen = !(info.IsVirtual && EditInfo::Instance().isTerrainEditMode);
  // A challenge's water is left out here because BuildDareSurroundings lays one surface under the
  // whole map.
  const bool isFromScene =
      isSeen && job.usesSceneTiles && !Trim(info.SceneTileKey).empty() && !(isCompact && isWater);
  // With both kinds of tiles allowed, this is the fallback: a tile with a blank SceneTileKey is
  // taken from the editor's set. With scene tiles alone it becomes an empty object.
  const bool isFromEditor = isSeen && !isFromScene && job.usesEditorTiles;

  const ObjectTemplate* source = nullptr;
  if (isFromScene && isCompact)
    source = SecenInfoConfig::GetDareTileReference(info.SceneTileKey).get();
  else if (isFromScene)
    source = SecenInfoConfig::GetTileReference(job.chapter, job.level, info.SceneTileKey).get();
  else if (isFromEditor && !isWater)
    source = TileLoader::Instance().Find(token.kind.mode, token.kind.id);

  const Vec3 place = MiddleOfCell(cell, HeightOfTile(token, job.form));
  const auto degrees = static_cast<float>(token.turn);
  SceneObject& object =
      source ? CopyTile(*source, job.root, place, degrees) : SceneObject::Create("", &job.root);
  // An empty object still gets the place and turn of its tile, because LinkFootprint reads the
  // turn later.
  if (!source)
    object.GetTransform().SetPositionAndRotation(job.root.Position() + place, Quat::Euler(0, degrees, 0));
  // The editor writes a map from these names.
  object.SetName(isFromEditor ? TileModeTranslation::ModeIDKey(token.kind.mode, token.kind.id) : info.Name);
  if (isFromEditor && isWater) AddWater(object, cell);
  return object;
}

void TerrainDataParser::AddWater(SceneObject& placeholder, Int2 cell) {
  // Without a mesh the water is just its empty placeholder.
  if (!WaterMesh) return;
  const Vec3 surface = MiddleOfCell(cell, -0.5f);
  WaterMesh->Add(surface);
  // Removal needs the same point that was added, so the callback keeps its own copy. It also holds
  // its own reference to the mesh, which may be gone before the placeholder is.
  placeholder.Add<DestroyDelegator>().Callback.Add([water = WaterMesh, surface] {
    if (water) water->Remove(surface);
  });
}

bool TerrainDataParser::ParsePosInfo() {
  // Cells without a tile in a layer have no object there, nor do those whose virtual wall AddTile
  // cleared.
  for (const Int2 cell : EditorTiles.Cells())
    for (const SceneObject* object : {EditorTiles[cell]->BaseTile.Get(), EditorTiles[cell]->UpperTile.Get()})
      if (object) LinkFootprint(cell, *object);
  return EditorTiles.Contains({0, 0});
}

void TerrainDataParser::LinkFootprint(Int2 cell, const SceneObject& object) {
  const auto kind = TerrainText::ReadKindName(object.Name());
  const TileInfo* info = CfgManager::GetTable<TileInfoTable>().GetRecord(object.Name());
  // The name must both read as a kind and have a record in the table. Other objects are passed
  // over and link nothing.
  if (!kind || !info) return;
  const TileLayer layer = TileModeTranslation::Mode2Layer(kind->mode);
  std::vector<Int2>& covered = EditorTiles[cell]->ChildPos[layer];
  // Emptied first, so that running this again doesn't list the cells twice.
  covered.clear();
  for (const Int2 point : info->Points) {
    const Vec3 offset(static_cast<float>(point.x), 0, static_cast<float>(point.y));
    // The points are given for an unturned tile, and the object's transform turns them: two points
    // side by side along x come to lie along z after a quarter turn.
    const Int2 other = cell + CellStep(object.GetTransform().TransformVector(offset));
    if (!EditorTiles.Contains(other)) continue;
    covered.push_back(other);
    // The tile's own cell gets no parent, though it counts among the covered ones if the points
    // include it. Where two footprints of one layer overlap, the one linked later becomes the
    // parent.
    if (other != cell) EditorTiles[other]->ParentPos[layer] = cell;
  }
}

}  // namespace game
