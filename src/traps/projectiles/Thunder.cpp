/*
 * Drops a bolt onto a point and, when it touches terrain, opens a blast trigger for a tenth of a
 * second. m_isActive spans the time from Init to Clear, and m_isDamage divides it: before the
 * explosion only terrain matters, after it only contacts of damageTrigger do. Clear switches the
 * object off for the next throw, or destroys it if its trap is gone.
 */
#include "traps/projectiles/Thunder.h"

#include "core/roles/IDamageable.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Wait.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapBase.h"

namespace game {

REGISTER_CLASS(Thunder)

namespace {
constexpr int kThunderEffect = 1018;
}

void Thunder::Init(TrapBase& parent, Vec3 target, float speed, float damage, float range) {
  // A bolt that is still out from the last throw is put away first; for an idle one this does
  // nothing.
  Clear();
  m_isActive = true;
  m_hasArrived = false;
  m_parent = &parent;
  m_targetPos = target;
  m_damage = damage;
  m_range = range;
  Owner().SetActive(true);
  GetComponent<Collider>()->SetEnabled(true);
  Transform& place = GetTransform();
  StopAllTweenImmediately(place);
  place.SetLocalScale(Vec3::One());
  place.SetUp(place.Position() - target);
  // The duration is distance by speed: 12 units at a speed of 6 take 2 seconds.
  DoTranslate(place, target, Distance(place.Position(), target) / speed, TweenMode::Accelerated)
      .OnCompleted([this] { m_hasArrived = true; });
}

// One that has met no ground waits for its cloud's next throw, unless there will be none.
void Thunder::OnFrame() {
  if (m_isActive && m_hasArrived && !m_isDamage && !m_parent) Clear();
}

void Thunder::OnContactEnter(Collider& own, Collider& other) {
  if (!m_isActive) return;
  SceneObject& target = other.Owner();
  if (!m_isDamage) {
    if (target.Layer() == Layers::Find("Terrain")) StartRoutine(explode());
  } else if (&own.Owner() == damageTrigger && m_parent->IsTarget(target, true)) {
    m_parent->OnAttackEnemy(target);
    if (auto* victim = target.Get<IDamageable>()) victim->GetDamage(m_damage, &*m_parent);
  }
}

Routine Thunder::explode() {
  // Set before the wait, so that further terrain contacts during the blast don't start a second
  // explosion.
  m_isDamage = true;
  StopAllTweenImmediately(GetTransform());
  GetComponent<Collider>()->SetEnabled(false);
  // The trigger is 1 wide, so a range of 4 makes it 4 wide and reaches 2 to each side.
  damageTrigger->GetTransform().SetLocalScale(Vec3::One() * m_range);
  damageTrigger->SetActive(true);
  look->SetActive(false);
  EffectManager::Instance().Play(kThunderEffect, {.pos = m_targetPos});
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_thunder_boom);
  // The trigger has to stay on for a while, as the damage is dealt by the contacts that it
  // reports.
  co_await Seconds(0.1);
  Clear();
}

void Thunder::Clear() {
  if (!std::exchange(m_isActive, false)) return;
  m_isDamage = false;
  StopAllTweenImmediately(GetTransform());
  GetComponent<Collider>()->SetEnabled(false);
  damageTrigger->SetActive(false);
  look->SetActive(true);
  Owner().SetActive(false);
  if (!m_parent) Destroy(&Owner());
}

}  // namespace game
