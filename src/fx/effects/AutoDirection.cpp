/*
 * Compares the position with the last one in each frame and looks along the difference.
 */
#include "fx/effects/AutoDirection.h"

#include "engine/scene/Transform.h"

namespace game {

REGISTER_CLASS(AutoDirection)

void AutoDirection::OnStart() { m_lastPos = GetTransform().Position(); }

void AutoDirection::OnFrame() {
  const Vec3 position = GetTransform().Position();
  // Standing still gives no direction, so the rotation stays.
  if (position == m_lastPos) return;
  GetTransform().SetRotation(Quat::LookRotation(position - m_lastPos));
  m_lastPos = position;
}

}  // namespace game
