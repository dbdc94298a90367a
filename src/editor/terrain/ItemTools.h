// The tools that put traps, candy and spawn points onto a cell. Each has a bar while it is in use.
#pragma once

#include <memory>

#include "editor/terrain/SelectTool.h"
#include "levelmap/files/TileData.h"

namespace game {

class ItemInfoBar;

class ItemTool : public SelectTool {
 protected:
  ItemTool(const char* barPath, const TypeInfo& kind) : m_barPath(barPath), m_kind(kind) {}

 private:
  using Record = std::shared_ptr<AdditionalItemDataBase>;
  void OnUse() override;
  void OnEndUse() override;
  void OnSelect(Int2 index) override;
  void OnUnSelect() override;
  void Place(Record data);
  void Remove(Record data);

  const char* m_barPath;
  const TypeInfo& m_kind;  // of its records
  Ref<ItemInfoBar> m_infoBar;
};

struct SceneTrapTool : ItemTool {
  SceneTrapTool() : ItemTool("TerrainEdit/UI/SceneTrapToolInfoBar", TypeOf<SceneTrapItemData>()) {}
};
struct TerminalTool : ItemTool {
  TerminalTool() : ItemTool("TerrainEdit/UI/TerminalToolBar", TypeOf<TerminalItemData>()) {}
};
struct SpawnTool : ItemTool {
  SpawnTool() : ItemTool("TerrainEdit/UI/SpawnToolInfoBar", TypeOf<SpawnItemData>()) {}
};

}  // namespace game
