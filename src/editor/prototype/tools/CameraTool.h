// Points the game's cameras at the map: the level's own, which stays over it, or the free one. While the
// brush paints, a drag doesn't move the former.
#pragma once

#include "editor/prototype/tools/ATool.h"

namespace game::prototype {

class CameraTool : public ATool {
 private:
  void InitOnce_() override;
  void OnEnable() override;
  void OnDisable() override;
  void Refresh_() override;
  void InitCamera();
  void ToggleCameraMode(CameraMode newMode);

  // Both last while the tool is inactive.
  CameraMode mode = CameraMode::Null;
  std::optional<bool> lockMovement;  // a wish that waits for the level's camera
};

}  // namespace game::prototype
