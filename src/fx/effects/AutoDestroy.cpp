/*
 * Adds up frame times and destroys the owner once they exceed DestroyTime.
 */
#include "fx/effects/AutoDestroy.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(AutoDestroy)

void AutoDestroy::OnFrame() {
  m_timer += Time::Delta();
  if (m_timer > DestroyTime) Destroy(&Owner());
}

}  // namespace game
