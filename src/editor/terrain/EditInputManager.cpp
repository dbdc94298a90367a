#include "editor/terrain/EditInputManager.h"

#include "editor/EditorWidgets.h"
#include "engine/input/Input.h"
#include "engine/picture/Screen.h"

namespace game {

bool EditInputManager::CheckClick(int button) {
  if (Input::WentDown(button) && !EditorWidgets::IsPointerOverUI()) {
    isPressDown = true;
    lastPressPosition = Input::PointerPosition();
    m_pressTime = Time::UnscaledNow();
    m_pressFrame = Time::FrameCount();
    return false;
  }
  if (!isPressDown || !Input::WentUp(button)) return false;
  isPressDown = false;
  // Where frames are slow, the shortest click takes longer.
  const bool isShort =
      Time::UnscaledNow() - m_pressTime < pressTimeThreshold || Time::FrameCount() - m_pressFrame <= 2;
  return isShort && Distance(lastPressPosition, Input::PointerPosition()) <
                        moveDistanceThreshold * static_cast<float>(Screen::Size().x);
}

}  // namespace game
