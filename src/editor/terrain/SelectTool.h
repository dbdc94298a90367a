// Picks the topmost tile of a cell, to turn it or to change its parameters.
#pragma once

#include "editor/terrain/EditToolBase.h"

namespace game {

class TileDataInput;

class SelectTool : public EditToolBase {
 public:
  void Use() final { OnUse(); }
  void Update() override;
  void EndUse() final;

 protected:
  virtual void OnUse();
  virtual void OnEndUse();
  virtual void OnSelect(Int2 index);
  // After a click that has found no tile.
  virtual void OnUnSelect() {}

 private:
  ToolMarker m_SelectSign{"TerrainEdit/Sign/SelectSign"};
  Ref<TileDataInput> m_paramsPanel;
};

}  // namespace game
