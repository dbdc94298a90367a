// Bring the items of a map's file into the level: its own traps, the candy, the spawn points.
#pragma once

#include <memory>

#include "core/TrapTypes.h"
#include "levelmap/files/TileData.h"

namespace game {

class ISceneItem {
 public:
  virtual ~ISceneItem() = default;
  // isInitBreakLevel: an interrupted level is resumed.
  virtual void Init(Int2 cell, bool isInitBreakLevel) = 0;
  // In each fixed step, and when the map goes.
  virtual void Update() {}
  virtual void Clear() {}
  virtual void SetData(const std::shared_ptr<AdditionalItemDataBase>& data) = 0;
};

template <class T>
class SceneItemBase : public ISceneItem {
 public:
  void SetData(const std::shared_ptr<AdditionalItemDataBase>& data) override {
    Data = std::dynamic_pointer_cast<T>(data);
  }
  std::shared_ptr<T> Data;
};

class SceneTrapItem : public SceneItemBase<SceneTrapItemData> {
 public:
  // What the player may not do with the map's own traps of that kind.
  static TrapOperation ForbiddenOperations(int kind);
  void Init(Int2 cell, bool isInitBreakLevel) override;
};

class SceneTerminalItem : public SceneItemBase<TerminalItemData> {
 public:
  void Init(Int2 cell, bool isInitBreakLevel) override;
};

class SceneSpawnItem : public SceneItemBase<SpawnItemData> {
 public:
  void Init(Int2 cell, bool isInitBreakLevel) override;
};

namespace SceneItemFactory {
// None, with an error in the log, for data of another class.
std::unique_ptr<ISceneItem> GetInstance(const std::shared_ptr<AdditionalItemDataBase>& data);
}  // namespace SceneItemFactory

}  // namespace game
