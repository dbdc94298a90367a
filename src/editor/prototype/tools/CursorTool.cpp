/*
 * Reads the pointer once a frame and keeps the results for the tools that ask. The map tool turns
 * the ray into a position and the position into a cell; without its answer they become kNowhere
 * and Null.
 */
#include "editor/prototype/tools/CursorTool.h"

#include "editor/EditorWidgets.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"

namespace game::prototype {

void CursorTool::InitOnce_() {
  using namespace ToolEvent;
  Serve(CursorTool_GetCurrGridPosition, [this] { return pointingGridPos; });
  Serve(CursorTool_GetCurrGridIndex, [this] { return pointingGridIndex; });
  Serve(CursorTool_GetMouseState, {this, &CursorTool::GetMouseState});
  Serve(CursorTool_IsCursorMove_Index, [this] { return pointingGridIndex != lastIndex; });
  Serve(CursorTool_IsOverUI, [this] { return isOverUI; });
}

void CursorTool::OnEnable() {
  // After this the first cell that is pointed at counts as a move.
  pointingGridPos = kNowhere;
  pointingGridIndex = Vector2IntExt::Null;
}

void CursorTool::Refresh_() {
  // Has to come before the new index, or the two would be equal and no move would be seen.
  lastIndex = pointingGridIndex;
  const Ray ray = Camera::Main()->ScreenRay(Input::PointerPosition());
  pointingGridPos = DispatchEvent(ToolEvent::MapTool_GetRaycastGridPosition, ray).value_or(kNowhere);
  pointingGridIndex =
      DispatchEvent(ToolEvent::MapTool_Position2GridIndex, pointingGridPos).value_or(Vector2IntExt::Null);
  isOverUI = EditorWidgets::IsPointerOverUI();
  m_presses[0].Update(0);
  m_presses[1].Update(1);
}

void CursorTool::Press::Update(int button) {
  if (Input::WentDown(button)) {
    *this = {MouseState::ButtonDown, PressBegin::Now()};
    return;
  }
  // A release counts only after a press that was seen here. Click and ButtonUp end in Null one
  // frame later.
  if (mouseState != MouseState::ButtonDown && mouseState != MouseState::Drag) {
    mouseState = MouseState::Null;
    return;
  }
  mouseState = Input::IsHeld(button) ? MouseState::Drag
               : begin.IsTap()       ? MouseState::Click
                                     : MouseState::ButtonUp;
}

std::optional<MouseState> CursorTool::GetMouseState(int button) const {
  if (button != 0 && button != 1) return std::nullopt;
  return m_presses[static_cast<size_t>(button)].mouseState;
}

}  // namespace game::prototype
