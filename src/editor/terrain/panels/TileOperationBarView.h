// Turns the selected tile. A turn that isn't applied is undone when another tile is selected.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class TileOperationBarView : public TSceneSingleton<TileOperationBarView> {
 public:
  void Btn_Rotate();
  void Btn_OK();
  void Btn_Rollback();

  void OnCreate() override;
  void OnFixedStep() override;

 private:
  Ref<SceneObject> currentTile;
  Quat originRotate;
};

}  // namespace game
