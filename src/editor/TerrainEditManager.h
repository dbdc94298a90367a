// The editor of the levels' maps: it owns the grid, and knows what the designer has chosen to draw with.
// Cells are (row, column). What changes tiles lies in TerrainEditManagerTiles.cpp.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/TMonoSingleton.h"
#include "editor/terrain/EditToolBase.h"
#include "engine/device/Device.h"
#include "levelmap/EditorTile.h"

namespace game {

class IAdditionalItem;
class WaterMesh;

class TerrainEditManager : public TSceneSingleton<TerrainEditManager>, public QuitGuard {
 public:
  static constexpr Int2 kNoCell{-1, -1};
  static constexpr float Size = 1;  // of a cell's edge
  enum class SizeResult { Done, OutOfRange, Unchanged };
  enum class Origin { New, Level, Challenge };

  Ref<SceneObject> m_Mask;  // covers the editor while it starts
  Int2 MaxSize{64, 64};
  FIELDS(TerrainEditManager, m_Mask, MaxSize)

  EditorTileGrid Tiles;
  int Level = -1;
  Origin From = Origin::New;  // loaded from that level or challenge, or saved there
  ToolMode currentToolMode = ToolMode::Normal;
  TileMode currentTileMode = TileMode::Road;
  int currentTileID = -1;
  int PreRotateAngle = 0;  // of new tiles
  Ref<SceneObject> SelectTile;
  Int2 SelectTilePos = kNoCell;

  void Init();
  // When the start-up has ended.
  void PreInit();
  // Forgets the items.
  void Clear() { m_additionalItems.clear(); }

  // --- The grid ---

  Int2 currentSize() const { return Tiles.Size(); }
  // A new, empty one.
  SizeResult SetSize(Int2 size);
  // The same, as large as the old one.
  void Empty() { MakeGrid(currentSize()); }
  // False, and the old map stays, when the file can't be read.
  bool ReEdit(int level, bool isDare);
  void AddLine(bool isCol, int index, bool isFont);
  // Never the only one.
  void DeleteLine(bool isCol, int index);

  Bounds GetBounds() const;
  Int2 GetValidIndex(Int2 index) const;
  // These give kNoCell outside the grid.
  Int2 GetTileIndex(Vec3 position) const;
  // The one whose wall or floor is seen under the pointer, as if the ignored walls weren't there.
  Int2 getClickIndex(const std::set<const SceneObject*>& ignored = {}) const;

  // --- Tiles ---

  // The one that is chosen in the palette, or none.
  const ObjectTemplate* GetSelectTile() const;
  // Whether the chosen tile fits there.
  bool isValid(Int2 pivot) const;
  // Whether a placed tile fits as it is turned now.
  bool isValid(const SceneObject& tile, Int2 pivot) const;
  void AddTile(Int2 pivot);
  // Seats a tile anew after it was turned or moved.
  void ModifyTile(Int2 oldPivot, Int2 newPivot, TileMode mode);
  // From any of its cells, with the items on its own. A moving wall goes first, and alone.
  void DeleteTile(Int2 pos, TileLayer layer);
  // The moving wall, else the upper tile, else the floor. None outside the grid.
  SceneObject* TopTile(Int2 index) const;
  bool HasWall(Int2 cell) const;
  Int2 PivotOf(Int2 cell, TileLayer layer) const;

  // --- Items: traps, candy and spawn points ---

  // Shows a record. Throws when it is shown already.
  IAdditionalItem& AddAdditionalItem(std::shared_ptr<AdditionalItemDataBase> data, Int2 index);
  IAdditionalItem* GetAdditionalItem(const AdditionalItemDataBase* data) const;
  void RemoveAdditionalItem(const AdditionalItemDataBase* data);
  void AddSceneObject(SceneObject& object) { object.GetTransform().SetParent(Root); }

  // --- Saving and trying ---

  bool HasUnsavedWork() const;
  bool MayQuit() override;
  // The map is that level's or challenge's from then on, unless the file can't be written.
  void SaveTerrainData(int level);
  void SaveDareTerrainData(int id);
  bool SaveTerrainData2Temp();
  void EnterTrapTest();
  // Before the game plays a map in place of the editor's scene, and after it. False, with a tip, when the
  // one that is being drawn would be lost.
  bool PutAside();
  void TakeUp();
  // The sandbox builds tiles of its own in their place.
  void ShowTiles(bool isShown);

  void OnCreate() override;
  void OnFrame() override;

 private:
  // False, with a tip, when there is no map. What the designer hasn't applied stays out of the file.
  bool PrepareSave() const;
  void FinishSave(bool isSaved, int number, Origin origin);
  void MakeGrid(Int2 size);
  WaterMesh& Water();
  // Centres a new grid on the origin and turns the camera to it.
  void LayOut();
  void DrawTerrainWire();
  // One line more or fewer, at that place.
  void ShiftLines(bool isCol, int at, int change);
  bool Fits(const std::vector<Int2>& cells, TileMode mode, const SceneObject* self) const;
  void Cover(Int2 pivot, TileLayer layer);
  void Uncover(Int2 pivot, TileLayer layer);
  void RelinkFootprints();
  void RedrawWater();

  Ref<Transform> Root, Root_Line, TerrainWire;
  Ref<WaterMesh> m_waterMesh;
  std::vector<std::shared_ptr<IAdditionalItem>> m_additionalItems;
  std::string m_saved;  // the map's text, as it was written or read last
};

}  // namespace game
