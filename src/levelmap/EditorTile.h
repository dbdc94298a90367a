// What stands in a cell as the map's file says it: the objects, their kinds and parameters, and the items.
// Tile is the same cell as the rules see it.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "levelmap/Grid.h"
#include "levelmap/TileTypes.h"

namespace game {

class ATileDataBase;
class AdditionalItemDataBase;
class EditorTile;
struct TileInfo;

// The attribute TerrainAttribute::TerrainTiles is a const EditorTileGrid*; none while there is no map.
using EditorTileGrid = Grid<std::shared_ptr<EditorTile>>;

// One value for each layer, and perhaps more behind them.
template <class T, size_t kCount = 2>
struct PerLayer : std::array<T, kCount> {
  using std::array<T, kCount>::operator[];
  T& operator[](TileLayer layer) { return (*this)[static_cast<size_t>(layer)]; }
  const T& operator[](TileLayer layer) const { return (*this)[static_cast<size_t>(layer)]; }
};

class EditorTile {
 public:
  static constexpr Int2 kNoParent{-1, -1};
  static constexpr size_t kMoveWallData = 2;

  // For the editor. None for a negative row or column.
  static std::shared_ptr<EditorTile> Create(Vec3 root, int row, int column);
  // The content of a cell as a tile for another one, to which its objects slide. None outside the grid.
  static std::shared_ptr<EditorTile> MoveTo(const EditorTileGrid& grid, int row, int column, int targetRow,
                                            int targetColumn);
  static void MoveInfoTo(EditorTile& from, EditorTile& to, TileLayer layer);

  Ref<SceneObject> UpperTile, BaseTile;
  // Of a kind that covers several cells: those, at its own cell; and its own cell, at those.
  PerLayer<std::vector<Int2>> ChildPos;
  PerLayer<Int2> ParentPos{{kNoParent, kNoParent}};
  Vec3 TilePosition;  // only the editor sets it
  Ref<Transform> moveTile;
  PerLayer<const TileInfo*> TileInfos{};
  PerLayer<std::shared_ptr<ATileDataBase>, 3> Data;
  std::vector<std::shared_ptr<AdditionalItemDataBase>> AdditionalItem;

  Ref<SceneObject>& ObjectOf(TileLayer layer) { return layer == TileLayer::Base ? BaseTile : UpperTile; }
  // None when it has no data of that class.
  template <class T>
  T* GetTileData(TileLayer layer) const {
    return dynamic_cast<T*>(Data[layer].get());
  }
  template <class T>
  T* GetMoveTileData() const {
    return dynamic_cast<T*>(Data[kMoveWallData].get());
  }
  bool IsContainsTag(std::string_view tag, TileLayer layer) const;

  // With its row in TileInfo. False when something stands there already.
  bool SetUpperTile(SceneObject* object, const std::string& configName);
  // UpperTile names the object until it is gone: an ice wall finds itself there, and frees the cell.
  void DestroyUpperTile();
  void ClearTile(TileLayer layer);
};

// On a tile's object in the editor: shows its parameters while they are changed.
class AEditorTileBehaviour : public Component {
 public:
  std::shared_ptr<ATileDataBase> Data;
  void OnFrame() override { OnUpdate(); }

 protected:
  virtual void OnUpdate() {}
};

}  // namespace game
