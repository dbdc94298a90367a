// A list of cards at the lower edge of the screen. Its "Button-Collapse" slides it out of the way, and back.
#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game::prototype {

class SlidingList : public Component {
 public:
  void OnCreate() override;

 private:
  void ToggleCollapse();

  std::optional<Vec3> originPosition;
  bool isCollapse = false;
  RoutineHandle m_slide;
};

}  // namespace game::prototype
