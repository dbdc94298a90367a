// A round area of a trap, made of boxes that cross in its middle.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

enum class CylinderAxis { X = 1, Y = 2, Z = 4 };
ENUM_NAMES(CylinderAxis, X, Y, Z)

class CylinderTriggerCreator : public Component {
 public:
  Vec3 center;
  int boxCount = 4;
  float radius = 0.5f;
  float height = 1;
  CylinderAxis direction = CylinderAxis::Y;
  bool isDamageTrigger = false;
  FIELDS(CylinderTriggerCreator, center, boxCount, radius, height, direction, isDamageTrigger)

  void ReInit(float newRadius);

  void OnCreate() override { Build(); }

 private:
  void Build();
  void AddBox(Quat rotation, Vec3 size);

  std::vector<Ref<SceneObject>> m_boxes;
};

}  // namespace game
