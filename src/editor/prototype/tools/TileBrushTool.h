// Paints the map. A see-through tile follows the pointer; the pen places one like it with a click, the brush
// on each cell that it is dragged over. With the eraser both take the uppermost tile away instead.
#pragma once

#include "editor/prototype/model/Tile_.h"
#include "editor/prototype/tools/ATool.h"

namespace game::prototype {

class TileBrushTool : public ATool {
 public:
  void SetTileBrush(int id);
  void ClearTileBrush();
  void SetTileBrushActive(bool isShown);

 private:
  void InitOnce_() override;
  void OnEnable() override;
  void OnDisable() override;
  void Refresh_() override;

  void SetBrushType(TileBrushType type, bool isOn);
  bool Has(TileBrushType type) const { return EnumExt::Contains(brushType, type); }
  void RotateTile(bool isForward);
  bool CheckGridValid() const;
  bool IsBrushShown() const { return currTile && currTile->Owner().IsActiveSelf(); }
  bool IsStroke() const;

  Ref<Tile_> currTile;
  TileBrushType brushType{};
  int rotateRec = 0;
};

}  // namespace game::prototype
