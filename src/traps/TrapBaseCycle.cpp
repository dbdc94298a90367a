// A trap's round: waiting for a target, the delay, the attack, the way back and cooling down.
#include "enemies/EnemyController.h"
#include "engine/physics/Collider.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "engine/scene/Wait.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/ParticleEffect.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

namespace {

constexpr int kCoolDownEffect = 1134;

// Gives false for one that is listed already. The triggers report a target again in every step,
// and a second entry would have it handled twice in one attack.
bool AddTarget(std::vector<Ref<SceneObject>>& targets, SceneObject& object) {
  if (std::find(targets.begin(), targets.end(), &object) != targets.end()) return false;
  targets.emplace_back(&object);
  return true;
}

bool RemoveTarget(std::vector<Ref<SceneObject>>& targets, const SceneObject* object) {
  return std::erase_if(targets, [&](const auto& target) { return target == object; }) > 0;
}

// A target may change its layer or vanish while it stands in an area, so the layers are asked
// again just before the list is used.
void DropLostTargets(std::vector<Ref<SceneObject>>& targets, int layers) {
  std::erase_if(targets,
                [&](const auto& target) { return !target || !Layers::Has(layers, target->Layer()); });
}

}  // namespace

void TrapBase::OnFixedStep() {
  // One that is frozen as it is placed can't reach its first wait before it has thawed.
  if (m_isDestroyed || IsMoving || !StepFrozen() || !m_isActive) return;
  // The order lets one step carry the round on: the end of cooling down opens the wait, a target
  // starts the delay, and a delay of 0 calls for the attack at once. m_isAttack itself is set by
  // ForwardStateEnter.
  if (m_isWaiting) StepCoolDown();
  ReplaceCD = Clamp(ReplaceCD - Time::Delta(), 0, Info->ReplaceCD);
  if (m_isWaitTrigger) StepTrigger();
  if (m_isInAttackDelay) StepDelay();
  if (m_isAttack) StepAttack();
  // The attack hooks above may have destroyed the trap.
  if (!m_isDestroyed) OnFixedUpdate();
}

void TrapBase::OnFrame() {
  if (m_isDestroyed) return;
  if (m_shake.IsShaking()) StepShake();
  if (!m_isActive || IsMoving) return;
  if (m_processController) m_processController->Update();
  OnUpdate();
}

void TrapBase::StepCoolDown() {
  // The factor is a speed: at 2, a wait of 4 seconds is over in 2; at 0.5 it takes 8.
  m_triggerCDTimer -= m_cdScaleFactor.Value() * Time::Delta();
  if (m_triggerCDTimer <= 0) {
    m_isWaiting = false;
    controller->SetWaitFinish(true);
    m_isWaitTrigger = true;
    OnCDFinish();
  }
  // Comes after m_isWaiting may have been cleared, so that the step that ends the cooling down
  // also takes the ring away.
  ShowCoolDown();
}

void TrapBase::ShowCoolDown() {
  if (!m_isWaiting || !m_trapBoundsBox || m_isInOverview) {
    if (m_cdEffect) m_cdEffect->Stop();
    return m_cdEffect.reset();
  }
  if (!m_cdEffect) {
    Transform& box = m_trapBoundsBox->GetTransform();
    const Bounds bounds = m_trapBoundsBox->Bounds();
    const Vec3 above = bounds.center + Vec3(0, bounds.extents.y + 0.3f, 0);
    m_cdEffect = EffectManager::Instance().Play(kCoolDownEffect, {.pos = above, .parent = &box},
                                                [offset = above - box.Position()](EffectBase* ring) {
                                                  if (ring) ring->SetOffset(offset);
                                                });
  }
  // The ring measures against WaitTime within a burst too: with a WaitTime of 4 and an
  // AttackInterval of 1 it starts at about three quarters.
  EffectBase* effect = m_cdEffect->Effect();
  if (auto* ring = effect ? effect->As<CDTimerEffect>() : nullptr)
    ring->SetPrograss(1 - InverseLerp(0, Info->WaitTime, m_triggerCDTimer));
}

void TrapBase::StepTrigger() {
  DropLostTargets(m_inTrapTriggerGameObjects, triggerCheckLayers);
  // A burst that has begun goes on without a target.
  const bool hasReason = !m_inTrapTriggerGameObjects.empty() || IsAutoAttack() || m_isContinuousAttack;
  if (m_isInAttackDelay || !hasReason || !TriggerCondition()) return;
  m_isWaitTrigger = false;
  m_isInAttackDelay = true;
  m_delayAttackTimer = m_isContinuousAttack ? 0 : Info->DelayTime;
  controller->SetDelay();
  if (AttackDelay()) m_delayAttackTimer = 0;
  // Sets the wait that follows this attack; it doesn't run before BackStateExit. With 3
  // AttackTimes, m_attackTimes is 0, 1 and 2 here, so the first two attacks are followed by
  // AttackInterval and the third by WaitTime.
  m_triggerCDTimer = m_attackTimes + 1 < AttackTimes ? Info->AttackInterval : Info->WaitTime;
}

void TrapBase::StepDelay() {
  // A timer of 0 falls below 0 here, so the attack starts in this same step.
  m_delayAttackTimer -= Time::Delta();
  if (m_delayAttackTimer > 0) return;
  m_isInAttackDelay = false;
  controller->Attack();
  m_isContinuousAttack = true;
  if (m_processController) m_processController->OnAttack();
}

void TrapBase::StepAttack() {
  // With -1 no clock ends the attack; it lasts until BackStateEnter. Otherwise m_isAttack also
  // stays on until then, so this branch, with OnContinuousAttackEnd, runs again in each step
  // before the animator turns back.
  if (Info->AttackDuration != -1) {
    m_attackTimer += Time::Delta();
    if (m_attackTimer > Info->AttackDuration) {
      OnContinuousAttackEnd();
      controller->SetLoop(false, false);
      controller->SetBack(true);
      return;
    }
  }
  if (m_isInOverview) return;
  DropLostTargets(m_inTrapTriggerGameObjects, triggerCheckLayers);
  ExecuteObjectsInTrigger();
  // The first hook may have ended the attack or destroyed the trap, so the second isn't called
  // blindly.
  if (!m_isAttack || m_isDestroyed) return;
  DropLostTargets(m_inTrapDamageGameObjects, damageCheckLayers);
  ExecuteObjectsInDamage();
}

// From the animator

void TrapBase::WaitStateEnter() {
  m_isActive = true;
  m_isAttack = false;
  // Whoever was hit by the last attack can be hit by the next.
  HurtList.clear();
  controller->SetWaitFinish(false);
}

void TrapBase::ForwardStateEnter() {
  m_isAttack = true;
  for (const auto& container : m_materialContainer)
    if (container) container->SetAttachElementActive(true);
  if (Info->AttackDuration == -1) return;
  m_attackTimer = 0;
  controller->SetLoop(false, true);
}

void TrapBase::BackStateEnter() {
  m_isAttack = false;
  // Counts attacks that are done. The last one ends the burst, so that the next attack needs a
  // reason and its full delay again.
  if (++m_attackTimes >= AttackTimes) {
    m_isContinuousAttack = false;
    m_attackTimes = 0;
  }
  for (const auto& container : m_materialContainer)
    if (container) container->ResetMaterial();
}

// The way back isn't part of the wait, as the timer starts running only here.
void TrapBase::BackStateExit() { m_isWaiting = true; }

// From the triggers

bool TrapBase::OnTrapTrigger(SceneObject& other, SceneObject&, bool) {
  // The target is added first in any case. With automatic attack the answer is true even if the
  // list stayed as it was.
  return AddTarget(m_inTrapTriggerGameObjects, other) || IsAutoAttack();
}

bool TrapBase::OnTrapDamage(SceneObject& other, SceneObject&, bool) {
  return AddTarget(m_inTrapDamageGameObjects, other);
}

bool TrapBase::OnTrapTriggerExit(SceneObject* other, SceneObject&) {
  return RemoveTarget(m_inTrapTriggerGameObjects, other);
}

bool TrapBase::OnTrapDamageExit(SceneObject* other, SceneObject&) {
  return RemoveTarget(m_inTrapDamageGameObjects, other);
}

// Hits

TrapBase::Targets TrapBase::UnhurtTargets() const {
  Targets targets;
  for (const auto& target : m_inTrapDamageGameObjects)
    if (target && !HurtList.contains(target->InstanceId())) targets.push_back(target);
  return targets;
}

void TrapBase::OnAttackEnemy(SceneObject& target) {
  if (auto* enemy = target.Get<EnemyController>(); enemy && m_processController)
    m_processController->OnAttackEnemy(*enemy);
}

void TrapBase::OnContinueAttackEnemy(SceneObject& target) {
  if (auto* enemy = target.Get<EnemyController>(); enemy && m_processController)
    m_processController->OnContinueAttackEnemy(*enemy);
}

// Cooling down

void TrapBase::SetCDScaleFactor(float factor, std::string tag, float duration) {
  m_cdScaleFactor.Set(factor, duration, std::move(tag));
}

void TrapBase::RemoveCDScaleFactor(std::string_view tag) { m_cdScaleFactor.RemoveBuff(tag); }

void TrapBase::Decelerate(float rate, float duration) {
  // A rate of 0.3 gives the factor 0.7, and 1 stops the cooling down. Above 1 the factor would be
  // negative and the timer would run up, so such rates are ignored.
  if (rate <= 1) SetCDScaleFactor(std::min(1 - rate, m_cdScaleFactor.Value()), "Default", duration);
}

bool TrapBase::GetRemainedCD(float& seconds) const {
  // The seconds are filled in either way, but StepTrigger sets the timer before the attack, so
  // they are a running wait only when this gives true.
  seconds = std::max(m_triggerCDTimer, 0.0f);
  return m_isWaiting;
}

void TrapBase::restartCooling() {
  m_isWaiting = true;
  m_isWaitTrigger = false;
  m_triggerCDTimer = Info->WaitTime;
}

void TrapBase::FinishContinuousAttack() {
  // The next StepAttack adds its step, passes the limit and ends the attack in the usual way. With
  // an AttackDuration of -1 this has no effect.
  if (m_isAttack) m_attackTimer = Info->AttackDuration;
}

// In the lab

void TrapBase::ShowOverviewAttack() {
  m_isInOverview = true;
  controller->OverviewAttack();
  if (Info->AttackDuration == -1) return;
  m_isActive = true;
  // An earlier show that is still running would otherwise end the new one too soon.
  m_overviewRoutine.Stop();
  m_overviewRoutine = StartRoutine(HoldOverviewAttack());
}

void TrapBase::ShowOverviewPose() {
  m_isInOverview = true;
  controller->Overview();
  if (Transform* effect = GetTransform().Find("OverviewEffect"))
    effect->GetComponent<ParticleSystem>()->Play();
}

Routine TrapBase::HoldOverviewAttack() {
  controller->SetLoop(false, true);
  controller->SetBack(false);
  co_await Seconds(Info->AttackDuration);
  controller->SetLoop(false, false);
  controller->SetBack(true);
  controller->SetZeroBack(true);
}

}  // namespace game
