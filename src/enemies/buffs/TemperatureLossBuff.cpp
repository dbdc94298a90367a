/*
 * Takes heat from the unit's body in each step until m_duration has passed.
 */
#include "enemies/buffs/TemperatureLossBuff.h"

#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

void TemperatureLossBuff::Update() {
  m_timer += Time::Delta();
  MaterialContainer* container = Unit().GetComponentInChildren<MaterialContainer>();
  // Without a Biological material nothing is cooled, but the time still runs.
  if (auto* body = container ? dynamic_cast<Biological*>(&container->Material()) : nullptr)
    body->Conduct(-m_secondLoss * Time::Delta());
  if (m_timer > m_duration) RemoveSelf();
}

}  // namespace game
