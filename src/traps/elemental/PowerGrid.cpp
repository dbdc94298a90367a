/*
 * The current waits dark at one end until ExecuteObjectsInTrigger sends it to the other by a
 * tween, which puts it out on arrival. ExecuteObjectsInDamage shocks those it touches on the way
 * and keeps the hum in step with them. m_isAttackMoving and HurtList last until OnCDFinish, which
 * makes the next run possible.
 */
#include "traps/elemental/PowerGrid.h"

#include "core/roles/IDamageable.h"
#include "fx/effects/EffectManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

REGISTER_CLASS(PowerGrid)
REGISTER_ASSET(TrapInfo_PowerGrid)

namespace {
constexpr int kFirstCurrentEffect = 1029;  // one for each end
}

void PowerGrid::OnCreate() {
  TrapBase::OnCreate();
  Rewind();
}

void PowerGrid::OnDestroy() {
  TrapBase::OnDestroy();
  m_hum.Stop();
}

// An attack lasts for one run.
void PowerGrid::Place_() {
  TrapBase::Place_();
  // The duration is written to a clone, so the Info that was there before stays as it was.
  const auto config = Info->Clone();
  // A Speed of 4 gives a run of half a second. Zero would divide by zero, so it gets one second
  // instead.
  config->AttackDuration = config->Speed == 0 ? 1 : 2 / config->Speed;
  Info = config;
  controller->SetAttackDuration(config->AttackDuration);
  current->Element().BuffDataPack =
      std::make_shared<ElectricBuffData>(Config<TrapInfo_PowerGrid>().ElectricBuff);
}

void PowerGrid::ShowOverviewAttack() { ShowOverviewPose(); }

void PowerGrid::Rewind() {
  // A tween still running would go on moving the area after it has been put back, so it is stopped
  // first.
  StopAllTweenImmediately(*attackArea);
  attackArea->SetLocalPosition(PingtongPosition[0]->LocalPosition());
  m_locIndex = 1;
  SetLive(false);
}

void PowerGrid::SetLive(bool isLive) {
  ShowBox->SetActive(isLive);
  current->SetActive(isLive);
}

bool PowerGrid::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  return !m_isWaiting && TrapBase::OnTrapTrigger(other, triggerObject, isEnter);
}

void PowerGrid::ExecuteObjectsInTrigger() {
  // The flag is set as it is read, so repeated calls within one attack start a single run.
  if (std::exchange(m_isAttackMoving, true)) return;
  // Takes the end to run to and notes the opposite one for next time: 1 becomes 0, and 0 becomes
  // 1.
  const size_t to = std::exchange(m_locIndex, 1 - m_locIndex);
  SetLive(true);
  EffectManager::Instance().Play(kFirstCurrentEffect + static_cast<int>(to),
                                 {.pos = attackArea->Position(), .rotation = GetTransform().Rotation()});
  PlaySound(AudioType::trap_effect_current);
  DoLocalTranslate(*attackArea, PingtongPosition[to]->LocalPosition(), Info->AttackDuration,
                   TweenMode::Smooth)
      .OnCompleted([this] { SetLive(false); });
  TrapBase::ExecuteObjectsInTrigger();
}

void PowerGrid::ExecuteObjectsInDamage() {
  if (m_isWaiting) return;
  if (m_inTrapDamageGameObjects.empty())
    m_hum.Stop();
  else if (!m_hum)
    m_hum = LastingSound(AudioType::trap_effect_elc);
  for (const auto& target : UnhurtTargets()) {
    OnAttackEnemy(*target);
    auto* victim = target->Get<IDamageable>();
    if (!victim) continue;
    victim->GetDamage(GetFinalDamage(Info->Damage), this);
    HurtList.insert(target->InstanceId());
  }
  TrapBase::ExecuteObjectsInDamage();
}

bool PowerGrid::OnTrapDamageExit(SceneObject* other, SceneObject& damageObject) {
  // Whoever leaves the current comes off the list, so meeting it again in the same run hurts him
  // again.
  if (other) HurtList.erase(other->InstanceId());
  return TrapBase::OnTrapDamageExit(other, damageObject);
}

void PowerGrid::BackStateEnter() {
  TrapBase::BackStateEnter();
  // While the trap waits, ExecuteObjectsInDamage returns before it looks at the hum, so the hum is
  // ended here.
  m_hum.Stop();
}

void PowerGrid::OnCDFinish() {
  m_isAttackMoving = false;
  HurtList.clear();
}

}  // namespace game
