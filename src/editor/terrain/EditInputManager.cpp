/*
 * Keeps a press that began off the UI and judges it on release.
 */
#include "editor/terrain/EditInputManager.h"

#include "editor/EditorWidgets.h"
#include "engine/input/Input.h"

namespace game {

bool EditInputManager::CheckClick(int button) {
  if (Input::WentDown(button) && !EditorWidgets::IsPointerOverUI()) {
    m_press = PressBegin::Now();
    return false;
  }
  // Taking the press out makes one click count once.
  return m_press && Input::WentUp(button) && std::exchange(m_press, {})->IsTap();
}

}  // namespace game
