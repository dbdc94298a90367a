/*
 * Counts up to m_countDown, then kills the unit and damages what is within m_range of it.
 */
#include "enemies/buffs/BombBuff.h"

#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "engine/scene/Time.h"
#include "fx/effects/SharedEffects.h"

namespace game {

void BombBuff::Update() {
  m_timer += Time::Delta();
  if (m_timer > m_countDown) Explode();
}

void BombBuff::Explode() {
  const Vec3 center = Unit().GetTransform().Position();
  // Leaves the list before the kill. BuffController::Update still holds a pointer, so the object
  // lasts to the end of the blast.
  RemoveSelf();
  Unit().Kill(false);
  for (IDamageable* victim : CircleCollection::CollectDamageable(center, m_range))
    victim->GetDamage(m_damage, this);
  UnitEffects::PlayAt(SharedEffect::kBlackBlast, center, 2 * m_range);
}

}  // namespace game
