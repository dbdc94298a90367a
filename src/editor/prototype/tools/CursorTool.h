// The cell under the pointer, and what the two buttons do. A press reads ButtonDown for one frame, Drag while
// it is held, then Click if it was short and has hardly moved, or else ButtonUp.
#pragma once

#include <array>

#include "editor/prototype/model/Terrain.h"
#include "editor/prototype/tools/ATool.h"
#include "ui/PressBegin.h"

namespace game::prototype {

class CursorTool : public ATool {
 private:
  struct Press {
    MouseState mouseState = MouseState::Null;
    PressBegin begin;
    void Update(int button);
  };

  void InitOnce_() override;
  void OnEnable() override;
  void Refresh_() override;
  std::optional<MouseState> GetMouseState(int button) const;

  Vec3 pointingGridPos = kNowhere;
  Int2 pointingGridIndex = Vector2IntExt::Null, lastIndex = Vector2IntExt::Null;
  bool isOverUI = false;
  std::array<Press, 2> m_presses;
};

}  // namespace game::prototype
