/*
 * Moves a carried effect along an arc frame by frame, then destroys its object and runs the
 * callback given to Send.
 */
#include "enemies/skills/summoning/Soul.h"

#include "enemies/skills/EnemySkillManager.h"
#include "enemies/skills/SkillTools.h"

namespace game {

void Soul::Send(int effectID, Vec3 startPos, Vec3 targetPos, float vlocity, std::function<void()> onArrival) {
  // Placed below the manager's Leftovers and not below the sender, which may die while the soul is
  // still flying.
  Soul& soul = SceneObject::Create("Soul", &EnemySkillManager::Instance().Leftovers()).Add<Soul>();
  soul.GetTransform().SetPosition(startPos);
  soul.m_flight = ArcFlight(startPos, targetPos, kHeight, vlocity);
  soul.m_callback = std::move(onArrival);
  soul.m_effect = skill::CarriedEffect(effectID, soul.GetTransform());
}

void Soul::OnFrame() {
  GetTransform().SetPosition(m_flight.Advance(Time::Delta()));
  if (!m_flight.HasArrived()) return;
  Destroy(&Owner());
  m_callback();
}

}  // namespace game
