#include "enemies/buffs/BombBuff.h"

#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/skills/AreaQueries.h"
#include "engine/scene/Time.h"

namespace game {

void BombBuff::Update() {
  m_timer += Time::Delta();
  if (m_timer > m_countDown) Explode();
}

void BombBuff::Explode() {
  const Vec3 center = Unit().GetTransform().Position();
  RemoveSelf();
  Unit().Kill(false);
  for (IDamageable* victim : CircleCollection::CollectDamageable(center, m_range))
    victim->GetDamage(m_damage, this);
  UnitEffects::PlayAt(1024, center, 2 * m_range);
}

}  // namespace game
