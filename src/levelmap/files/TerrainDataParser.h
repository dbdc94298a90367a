// Turns the text of a map into its two grids and the objects of its cells.
#pragma once

#include "core/TSingleton.h"
#include "levelmap/EditorTile.h"
#include "levelmap/Tile.h"
#include "levelmap/files/TerrainText.h"

namespace game {

class WaterMesh;

class TerrainDataParser : public TSingleton<TerrainDataParser> {
 public:
  // Objects are made from the registry's tiles with isGenerateDynamicTile, else from the editor's with
  // isGenerateEditorTerrain, else they are empty. False when there is no such map. Level -1 is the editor's
  // scratch map.
  bool Parse(Transform& root, int chapter, int level, bool isGenerateEditorTerrain,
             bool isGenerateDynamicTile);
  // A challenge's map, in the form in which the server sends it.
  bool ParseDare(Transform& root, int chapter, int level, std::string_view map, bool isGenerateEditorTerrain,
                 bool isGenerateDynamicTile);
  // Links the cells of kinds that cover several. False when nothing has been parsed.
  bool ParsePosInfo();

  // Of the last map
  TileGrid Tiles;
  EditorTileGrid EditorTiles;
  std::vector<Int2> VirtualWallList;

  // Takes the water of the editor's tiles.
  Ref<game::WaterMesh> WaterMesh;

 private:
  friend class TSingleton<TerrainDataParser>;
  TerrainDataParser() = default;

  struct Job {
    Transform& root;
    int chapter, level;
    bool usesEditorTiles, usesSceneTiles;
    TerrainText::Form form;
  };
  bool ParseText(const Job& job, std::string_view text);
  void AddTile(const Job& job, Int2 cell, const TerrainText::TileToken& token);
  SceneObject& MakeObject(const Job& job, Int2 cell, const TerrainText::TileToken& token);
  void AddWater(SceneObject& placeholder, Int2 cell);
  void LinkFootprint(Int2 cell, const SceneObject& object);
};

// A copy of a tile's template, without "(Clone)" in its name.
SceneObject& CopyTile(const ObjectTemplate& source, Transform& root, Vec3 fromRoot, float degrees);

}  // namespace game
