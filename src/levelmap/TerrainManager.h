// The map of the running level. It builds the map from its text, answers the questions of TerrainEvent and
// TerrainAttribute, and decides where traps may stand. Without a map, every answer is "no cell".
#pragma once

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "core/GameTypes.h"
#include "core/MathExt.h"
#include "core/Subscriptions.h"
#include "core/TMonoSingleton.h"
#include "levelmap/EditorTile.h"
#include "levelmap/Tile.h"
#include "levelmap/paths/Graph.h"

namespace game {

class BornPointController;
class DecalEffect;
class ISceneItem;
class TerrainDisplays;
class TerrainSigns;
class TrapPlacement;
class WaterMesh;

class TerrainManager : public TSceneSingleton<TerrainManager> {
 public:
  TerrainManager();
  ~TerrainManager() override;

  float Size = 1;  // of a cell's edge
  float HalfSize() const { return Size * 0.5f; }
  int Level = 0;
  Ref<Transform> Root_Terrain, Root_Dynamic;
  TileGrid Tiles;
  EditorTileGrid TerrainTiles;
  std::vector<Int2> VirtualWallList;               // cells that some thieves take for walls
  float RandomWallObsWeight = 0;                   // and what these cost them
  std::map<int, MoveTile*> MoveTileComponentList;  // by their ids
  std::vector<Int2> BornPoints, EndPoints;         // of all rounds

  // Building and clearing: TerrainManagerBuild.cpp.

  // The level's rounds must be known by then. False, with an error in the log, when there is no such map.
  bool Init(int level);
  // The challenge's map, whose rounds come later.
  bool InitDare(int level, std::string_view map);
  // Only the cells, of a map whose objects and colliders are somebody else's. corner: its upper left one.
  void InitBare(TileGrid tiles, Vec3 corner);
  void InitBornAndEnd();
  // Brings the candy, the spawn points and, unless the level is resumed, the map's own traps.
  void InitSceneItem(bool isInitBreakLevel);
  void InitSceneItemDare(bool isInitBreakLevel) { InitSceneItem(isInitBreakLevel); }
  void HideDynamicRoot();
  void Clear();
  bool IsBuilt() const { return Tiles.Contains({0, 0}); }
  // The water of maps that are built from the editor's tiles.
  WaterMesh& Water();

  // Spawn points and candy.

  SceneObject& InstantiateBornPoint(Vec3 position, Quat rotation, Transform* parent);
  void AddSpawn(SceneObject& object, Int2 cell);
  void AddTerminal(Int2 cell) { m_endItem.push_back(cell); }
  const std::vector<Int2>& GetSpawnIndexes() const { return m_spItem; }
  const std::vector<Int2>& GetTerminalIndexes() const { return m_endItem; }
  void HideUnusedSpawn(const std::vector<Int2>& usedSpawn);
  // None where the map has no spawn point.
  BornPointController* GetBornPointController(Int2 cell) const;

  // Questions.

  // Outside the map: the nearest cell with alwayValid, else Vector2IntExt::Null.
  Int2 Position2GridIndex(Vec3 position, bool alwayValid = false) const;
  bool VerifyGridIndex(Int2 index) const { return Tiles.Contains(index); }
  Int2 GetValidIndex(Int2 index) const;
  // Where things stand on the cell; zero outside the map.
  Vec3 GridIndex2Position(Int2 index) const;
  // None outside the map.
  Tile* GetTile(Int2 index) const { return Tiles.Find(index); }
  Tile* GetTileAt(Vec3 position) const { return GetTile(Position2GridIndex(position)); }
  EditorTile* GetEditorTile(Int2 index) const {
    return TerrainTiles.Contains(index) ? TerrainTiles[index].get() : nullptr;
  }
  bool IsTrack(Int2 index) const;
  bool isWater(int row, int column) const;
  Bounds BoundingBox() const;
  static Vec3 RaycastXOZPanel(const Ray& ray, float y);
  // The cell's place that a dragged trap snaps to. Outside the map: the place on the ground with alwayValid,
  // else one that isn't Vector3Ext::IsValid.
  Vec3 GetRaycastGridPosition(const Ray& ray, bool alwayValid, bool isWall) const;
  // Always the same one until Clear, brought up to date.
  const Graph& GetPathfindingGraph();
  // Row, column and LevelMapItem of each.
  const std::vector<SerializableVector3Int>& GetRemovedMapItem() const { return m_removedMapItems; }

  // What is shown.

  // Raise or sink a wall's block.
  void ControlWall(Int2 index, bool isShow);
  void ControlMoveTile(int id, bool isShow);
  // The cells that a trap of these kinds can cover now. Not for those on walls.
  std::set<Int2> FindRoom(TrapType types, const std::vector<Int2>& occupancies) const;
  void AddRoadSign(const Tile& tile);
  void SwitchFloorSigns();  // once traps or walls have come or gone
  void ShowReplaceSign(const Tile& tile);
  void HideReplaceSign(const Tile& tile);
  void ShowMoveTileSign(int id, bool isShow);
  // A lesson has switched the signs off.
  bool IsSignInvalid() const;
  // Leaves a stain, if the settings allow them.
  void SetDecal(Vec3 position);

  void OnFixedStep() override;
  void OnDestroy() override;

 private:
  struct SceneItem {
    Int2 cell;
    std::unique_ptr<ISceneItem> item;
  };

  void RegisterEvents();
  void ListenForDisplays();
  void ListenForChanges();
  void ListenForQuestions();
  std::any GetAttribute(int id);
  float GetAttribute_float(int id);

  void Begin(int level);
  bool ParseTerrainData();
  bool ParseDareTerrainData(std::string_view map);
  bool Build(bool isParsed);
  void Forget();
  void PlaceTile(Int2 cell);
  void InitTileInfo(Int2 cell);
  void InitTerrainCollider(Int2 cell);
  static bool InitDamageableTile(const EditorTile& described, Transform& collider);
  void InitBoundaries();
  void InitMoveTile(Int2 cell);
  void InitPortal();
  void GenerateSceneItem();
  void InitDecal();
  void ClearDecal();
  static bool CheckDecelEnable();

  Grid<Ref<SceneObject>> m_wallList;  // the blocks that sink for a trap
  std::vector<std::unique_ptr<MoveTile>> m_moveTiles;
  bool m_moveTileActive = true;
  std::vector<SceneItem> m_sceneItem;
  std::vector<Int2> m_spItem, m_endItem;
  std::vector<Ref<SceneObject>> m_spawns;  // one for each of m_spItem
  std::vector<SerializableVector3Int> m_removedMapItems;
  Graph m_graphCache;
  Ref<WaterMesh> m_waterMesh;
  Ref<DecalEffect> m_decal;
  std::unique_ptr<TrapPlacement> m_placement;
  std::unique_ptr<TerrainSigns> m_signs;
  std::unique_ptr<TerrainDisplays> m_displays;
  Subscriptions m_subscriptions{this};
};

}  // namespace game
