/*
 * Keeps a sign in its place on a parent that may move: Init stores place and directions in the
 * parent's space, and OnFrame turns them into the world's again in each frame.
 */
#include "levelmap/signs/TerrainSignFill.h"

#include "engine/scene/Transform.h"
#include "traps/TrapManager.h"

namespace game {

REGISTER_CLASS(TerrainSignFill)

void TerrainSignFill::Init(Transform* parentTransform, Vec3 rotationForward, Vec3 offset, Vec3 rotationUp) {
  m_parent = parentTransform;
  m_forward = rotationForward;
  m_offset = offset;
  m_up = rotationUp == Vec3() ? Vec3::Up() : rotationUp;
}

bool TerrainSignFill::HasTrapSlots() {
  return TrapManager::Exists() && TrapManager::Instance().GetTrapMapUnit({0, 0});
}

void TerrainSignFill::OnFrame() {
  // Without a parent the sign stays where it was put.
  if (!m_parent || !HasTrapSlots()) return;
  const Vec3 forward = m_parent->TransformDirection(m_forward), up = m_parent->TransformDirection(m_up);
  GetTransform().SetPositionAndRotation(m_parent->TransformPoint(m_offset), Quat::LookRotation(forward, up));
}

}  // namespace game
