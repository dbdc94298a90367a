/*
 * Sets off as a dart with the speed of its trap's values, and with a size that follows its damage.
 */
#include "traps/projectiles/BladeShadow.h"

#include "fx/sound/AudioManager.h"
#include "traps/shooting/RulingBlade.h"

namespace game {

REGISTER_CLASS(BladeShadow)

void BladeShadow::Init() {
  Dart::Init();
  // Has to come after Dart::Init, which resets it.
  m_isExitWall = true;  // it sets off in the open
  m_originIntensity = dynamic_cast<const TrapInfo_RulingBlade&>(*m_trap->Info).BulletSpeed;
  m_velocity = GetTransform().Forward() * m_originIntensity;
  // With bounds 10 and 30, damage 20 gives 0.5.
  const float share = InverseLerp(DamageBoundForScale.x, DamageBoundForScale.y, m_damage);
  Model->SetLocalScale(Vec3::One() * Lerp(ScaleRange.x, ScaleRange.y, share));
}

void BladeShadow::PlayHitSound() { AudioManager::Instance().PlayAudio(AudioType::trap_hit_dart); }

}  // namespace game
