/*
 * Strikes at the first touch with the present share of its damage, and lowers that share after
 * each hit that lands. Misses cost nothing.
 */
#include "traps/projectiles/Dart.h"

#include "engine/physics/Collider.h"
#include "fx/sound/AudioManager.h"
#include "traps/Attenuation.h"
#include "traps/shooting/ShootingDoor.h"

namespace game {

REGISTER_CLASS(Dart)

void Dart::Init() {
  DoorProjectile::Init();
  m_dmgRate = 1;
}

void Dart::OnContactEnter(Collider& own, Collider& other) {
  DoorProjectile::OnContactEnter(own, other);
  if (Hit(other.Owner(), m_dmgRate * m_damage) == Outcome::Missed) return;
  const auto* config = dynamic_cast<const IDamageAttenuation*>(m_trap->Info.get());
  // Changed after the hit, so the first victim takes the full damage. A trap without attenuation
  // values gets the default one.
  m_dmgRate = (config ? config->GetAttenuation() : Attenuation()).After(m_dmgRate);
  if (Shift(other.Owner())) PlayHitSound();
}

void Dart::PlayHitSound() {
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_dart);
  AudioManager::Instance().PlayAudio(AudioType::Darts);
}

void Dart::Destroy() {
  DoorProjectile::Destroy();
  // The trap may be gone, or be no ShootingDoor; then nobody is told.
  if (auto* door = m_trap ? m_trap->As<ShootingDoor>() : nullptr) door->DestroyDart(*this);
}

}  // namespace game
