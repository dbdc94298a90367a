/*
 * Fires a shell at a spot on the ground. AttackDelay picks the target and decides whether the gun
 * must turn, UpdateRotate turns it frame by frame and follows the target meanwhile, and
 * BackStateEnter shoots at the last m_targetPos. The shell model in the gun disappears with the
 * shot and grows back when the cooldown ends.
 */
#include "traps/shooting/Fort.h"

#include "core/Chance.h"
#include "engine/base/Text.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapTools.h"
#include "traps/projectiles/FortBullet.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(Fort)
REGISTER_ASSET(TrapInfo_Fort)

void Fort::ShowAttackArea(bool enable) { ShowCircleArea(*this, trigger->radius, enable); }

// With automatic attack or an empty area it aims at the rim of its circle, straight along the gun.
void Fort::FindTarget() {
  const Targets& targets = m_inTrapTriggerGameObjects;
  if (IsAutoAttack() || targets.empty()) {
    m_attackTarget = nullptr;
    m_targetPos = GetTransform().Position() + rotationRoot->Forward() * trigger->radius;
    return;
  }
  m_attackTarget = &AnyOf(targets)->GetTransform();
  m_targetPos = m_attackTarget->Position();
}

// A gun that has to turn does so during the attack, in place of the delay.
bool Fort::AttackDelay() {
  FindTarget();
  m_isRotate = !IsAutoAttack() &&
               Angle(rotationRoot->Forward(), LevelWay(GetTransform().Position(), m_targetPos)) >= 5;
  m_rotateTimer = 0;
  return m_isRotate;
}

void Fort::UpdateRotate() {
  if (!m_isRotate) return;
  // A target that has gone leaves its last position to aim at.
  if (m_attackTarget) m_targetPos = m_attackTarget->Position();
  m_rotateTimer += Time::Delta();
  m_isRotate = m_rotateTimer <= Info->DelayTime;
  const Vec3 aim = LevelWay(GetTransform().Position(), m_targetPos).Normalized();
  // The share grows with time: at 0.25 of a 0.5 second delay the gun covers half of what remains.
  // The step that passes the delay uses 1, which ends exactly on the aim and keeps a DelayTime of
  // 0 out of InverseLerp.
  const float share = m_isRotate ? InverseLerp(0, Info->DelayTime, m_rotateTimer) : 1;
  rotationRoot->SetForward(Lerp(rotationRoot->Forward(), aim, share));
}

void Fort::BackStateEnter() {
  TrapBase::BackStateEnter();
  if (m_isInOverview) return Shoot(GetTransform().Position() + GetTransform().Forward() * 5, 14, 0, 1);
  const auto& config = Config<TrapInfo_Fort>();
  Shoot(OnWalkingHeight(m_targetPos), config.BulletMoveSpeed, GetFinalDamage(config.Damage),
        config.BulletDamageRange);
}

void Fort::Shoot(Vec3 target, float speed, float damage, float radius) {
  const std::string key = Format("Traps/Widget/FortBullet-Lv{0}.prefab", Info->BaseInfo.Level);
  auto* shell = PopWidget<FortBullet>(key);
  // Without a template the shell model stays visible and no effect plays.
  if (!shell) return;
  shell->PoolKey = key;
  shell->GetTransform().SetPosition(shootPoint->Position());
  shell->Owner().SetActive(true);
  shell->Init(target, speed, damage, radius, *this, m_isInOverview);
  bulletModel->Owner().SetActive(false);
  shootEffect->Play();
}

void Fort::OnCDFinish() {
  bulletModel->Owner().SetActive(true);
  bulletModel->SetLocalScale({});
  DoScale(*bulletModel, Vec3::One(), 0.25f);
}

}  // namespace game
