// What shows a cell's traps, candy and spawn points in the editor. They follow their records.
#pragma once

#include <memory>
#include <string>

#include "levelmap/files/TileData.h"

namespace game {

class IAdditionalItem {
 public:
  virtual ~IAdditionalItem() = default;
  std::shared_ptr<AdditionalItemDataBase> Data;

  // One whose model is missing stays without an object.
  void OnCreate(Int2 index);
  void OnRemove() const { Destroy(Data->editorObject); }
  void OnUpdate() const;

 protected:
  virtual std::string Model() const = 0;
  virtual std::string MissingModelText() const = 0;
  virtual float Height() const { return 0.5f; }  // above the cell's middle: on the ground
  virtual bool IsMirrored() const { return false; }
};

// All three kinds of record have an angle, in quarter turns.
int AngleOfItem(const AdditionalItemDataBase& data);

namespace AdditionalEditorItemFactory {
std::shared_ptr<IAdditionalItem> GetInstance(std::shared_ptr<AdditionalItemDataBase> data);
}

}  // namespace game
