#pragma once

#include <functional>

#include "story/cameras/LevelCamera.h"

namespace game {

// Looks down on a flat map of levels, which the player drags, and glides to one of them.
class LevelSelectorCamera : public LevelCamera {
 public:
  float viewAngle = 45;
  float viewDistance = 50;
  float autoMoveTime = 1;
  FIELDS_EXTENDING(LevelSelectorCamera, LevelCamera, viewAngle, viewDistance, autoMoveTime)

  void Init(Vec3 pivot, Bounds bounds);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRefresh() override;

 private:
  void MoveToTarget(Transform* target, std::function<void()> onCompleted);
};

}  // namespace game
