// The palette: a button for each tile of the current mode, named after the tile.
#pragma once

#include "core/TMonoSingleton.h"
#include "levelmap/TileTypes.h"

namespace game {

class WallUnitGroupView : public TSceneSingleton<WallUnitGroupView> {
 public:
  Color selectColor;
  FIELDS(WallUnitGroupView, selectColor)
  void UpdateDisplay(TileMode mode);

 private:
  void Btn_TileClick(SceneObject& button, int id);
  void Mark(const SceneObject& button, bool isChosen) const;
  Ref<SceneObject> currentSelect;
};

}  // namespace game
