/*
 * Brings a pooled hand up from one unit below a pit to the object it follows, stays on that
 * object, and gives itself back to TrapManager once the object is gone or no longer being
 * swallowed.
 */
#include "traps/holding/AbyssHand.h"

#include "core/roles/ISwallow.h"
#include "engine/base/Random.h"
#include "engine/scene/Time.h"
#include "traps/TrapManager.h"

namespace game {

REGISTER_CLASS(AbyssHand)

void AbyssHand::Grab(Vec3 pit, SceneObject& prey) {
  m_followObject = &prey;
  m_start = pit - Vec3::Up();
  m_animationTimer = 0;
  m_isInAnimation = true;
  GetTransform().SetPosition(m_start);
  GetTransform().Rotate({0, Random::Range(0.0f, 180.0f), 0});
  Owner().SetActive(true);
}

void AbyssHand::OnFrame() {
  if (!m_followObject || !m_followObject->Get<ISwallow>()->SwallowState())
    return TrapManager::Recycle(kTemplate, Owner());
  const Vec3 prey = m_followObject->GetTransform().Position();
  m_animationTimer += Time::Delta();
  // The goal is read anew in each frame, so a moving prey is still met: after 0.3 of 0.6 seconds
  // the hand is halfway between its fixed start and where he is now.
  const Vec3 place =
      m_isInAnimation ? Lerp(m_start, prey, InverseLerp(0, MoveAnimationDuration, m_animationTimer)) : prey;
  GetTransform().SetPosition(place);
  // Once this is false, place equals prey and the distance is 0, so it stays false until the next
  // Grab.
  m_isInAnimation = Distance(place, prey) >= 0.1f;
}

}  // namespace game
