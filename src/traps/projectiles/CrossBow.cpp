/*
 * Slows the bolt from double to normal speed in its first moments and strikes for as long as it
 * touches someone. What Hit returns decides whether it flies on, stops, or leaves the contact to
 * the base class.
 */
#include "traps/projectiles/CrossBow.h"

#include "core/Walls.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"

namespace game {

REGISTER_CLASS(CrossBow)

namespace {
constexpr float kAccelerateDuration = 0.4f;
}

void CrossBow::Init() {
  DoorProjectile::Init();
  m_accelerateTimer = 0;
}

void CrossBow::OnFixedStep() {
  if (m_accelerateTimer < kAccelerateDuration) {
    m_accelerateTimer += Time::Delta();
    // Only the length changes, the direction stays. After 0.2 of the 0.4 seconds the factor is
    // 1.5.
    m_velocity = m_velocity.Normalized() *
                 (m_originIntensity * Lerp(2.0f, 1.0f, m_accelerateTimer / kAccelerateDuration));
  }
  DoorProjectile::OnFixedStep();
}

// A wall ends the flight before the bolt could stay in it, and some walls can be broken.
void CrossBow::OnContactEnter(Collider& own, Collider& other) {
  DoorProjectile::OnContactEnter(own, other);
  if (IsWall(other)) Hit(other.Owner(), m_damage);
}

void CrossBow::OnContactStay(Collider& own, Collider& other) {
  const Outcome outcome = Hit(other.Owner(), m_damage);
  // Nobody was hit, so the base class checks for a wall that ends the flight.
  if (outcome == Outcome::Missed) return DoorProjectile::OnContactStay(own, other);
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_dart);
  // The bolt flies on; only a survivor is pushed and stops it.
  if (outcome == Outcome::Killed) return;
  Shift(other.Owner());
  Destroy();
}

void CrossBow::Destroy() {
  DoorProjectile::Destroy();
  AudioManager::Instance().PlayAudio(AudioType::Darts);
}

}  // namespace game
