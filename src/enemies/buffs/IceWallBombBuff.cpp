/*
 * Blows the unit up when m_countDown has passed or a wind-up is over, whichever comes first.
 * Explode only begins the wind-up; Update then counts m_windUpTimer and calls Blast, which removes
 * the buff, kills the unit and deals damage by kind of victim.
 */
#include "enemies/buffs/IceWallBombBuff.h"

#include "enemies/AreaQueries.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "fx/sound/AudioManager.h"
#include "traps/tiles/IceWall.h"

namespace game {

namespace {
constexpr float kBombWindUpTime = 0.4f;
}

IceWallBombBuff::IceWallBombBuff(float countDown, float range, float enemyDamage, float iceWallDamage,
                                 float otherDamage, Transform* explodePos)
    : m_countDown(countDown),
      m_range(range),
      m_enemyDamage(enemyDamage),
      m_iceWallDamage(iceWallDamage),
      m_otherDamage(otherDamage),
      m_explodePos(explodePos) {}

std::shared_ptr<IBuff> IceWallBombBuff::Clone() const {
  return std::make_shared<IceWallBombBuff>(m_countDown, m_range, m_enemyDamage, m_iceWallDamage,
                                           m_otherDamage, m_explodePos);
}

void IceWallBombBuff::OnGetBuff() {
  constexpr int kFuseCoat = 1084;
  m_timer = 0;
  m_effect = UnitEffects::Coat(Unit(), kFuseCoat);
}

void IceWallBombBuff::Update() {
  m_timer += Time::Delta();
  if (m_isReadyExplode) {
    m_windUpTimer += Time::Delta();
    // Set again in each step of the wind-up, so the unit stays stopped even if the flag is cleared
    // in between.
    Unit().InternalData().StopWalkFlag.Set(true);
  }
  // The countdown goes on during the wind-up: with 5 seconds and an Explode at 4.8, the blast
  // comes after 0.2, not 0.4.
  if (m_timer > m_countDown || m_windUpTimer >= kBombWindUpTime) Blast();
}

void IceWallBombBuff::Explode() {
  // Further calls change nothing, so the attack animation isn't started over.
  if (std::exchange(m_isReadyExplode, true)) return;
  Unit().InternalData().StopWalkFlag.Set(true);
  Unit().animator().Play("Attack", kBombWindUpTime, true, false);
}

void IceWallBombBuff::Blast() {
  constexpr int kIceWallBlast = 1079;
  // Falls back to the unit's own place if no transform was given or it has gone. It is read before
  // the unit is killed.
  const Vec3 center = m_explodePos ? m_explodePos->Position() : Unit().GetTransform().Position();
  RemoveSelf();
  Unit().Kill(false);
  for (IDamageable* victim : CircleCollection::CollectDamageable(center, m_range)) {
    const float damage = dynamic_cast<EnemyController*>(victim) ? m_enemyDamage
                         : dynamic_cast<IceWall*>(victim)       ? m_iceWallDamage
                                                                : m_otherDamage;
    victim->GetDamage(damage, this);
  }
  UnitEffects::PlayAt(kIceWallBlast, center, 2 * m_range);
  AudioManager::Instance().PlayAudio(AudioType::bombfish_effect_explode);
}

}  // namespace game
