/*
 * Turns the first hit on its own trap or soldier into a shield, then counts the fixed steps
 * through two phases, working and resting, before the next hit can raise it again. The phases
 * share one timer, and SetShielded decides whose flag is switched.
 */
#include "traps/powers/TrapNoHurtPowerBuff.h"

#include "enemies/allies/AHumanoidTrapController.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

namespace {
constexpr int kShieldEffect = 1130;
}

void TrapNoHurtPowerBuff::OnCreate() {
  m_workingTime = TrapManager::Instance().GetAdditionalCommonValue_float("noHurtTime", 0);
  m_coldDownTime = TrapManager::Instance().GetAdditionalCommonValue_float("noHurtCD", 99);
}

void TrapNoHurtPowerBuff::SetTrap(TrapBase& trap) {
  m_trap = &trap;
  m_hits.Add<TrapEvent::OnTrapGetAttack>([this](const auto& event) {
    // The event tells of any trap, so hits on others have to be sorted out.
    if (m_trap == event.Trap) Raise(m_trap->Renderers);
  });
}

void TrapNoHurtPowerBuff::OnDestroy() { m_effect.Stop(); }

void TrapNoHurtPowerBuff::Raise(const std::vector<Ref<Renderer>>& renderers) {
  // Hits during either phase are ignored, so they neither prolong the shield nor shorten the rest.
  if (m_isWorking || m_isWaitingForCD) return;
  m_isWorking = true;
  SetShielded(true);
  m_effect = EffectManager::Instance().Play(kShieldEffect, {.renderers = renderers});
}

void TrapNoHurtPowerBuff::OnFixedStep() {
  if (!m_isWorking && !m_isWaitingForCD) return;
  m_timer += Time::Delta();
  if (m_timer <= (m_isWorking ? m_workingTime : m_coldDownTime)) return;
  // Zeroed at each change of phase, so the rest begins at 0 and not at the end of the working
  // time.
  m_timer = 0;
  if (m_isWorking)
    EndWork();
  else
    m_isWaitingForCD = false;
}

void TrapNoHurtPowerBuff::EndWork() {
  m_isWorking = false;
  m_isWaitingForCD = true;
  SetShielded(false);
  m_effect.Stop();
}

void TrapNoHurtPowerBuff::SetShielded(bool isShielded) {
  if (m_trap) m_trap->canGetDamage = !isShielded;
}

void TrapNoDamageBuffHuman::SetHumanoid(AHumanoidTrapController& unit) {
  m_humanoid = &unit;
  m_hits.Add<TrapEvent::OnHumanoidGetAttack>([this](const auto& event) {
    if (m_humanoid == event.Humaniod) Raise(m_humanoid->GetRenderers());
  });
}

// Replaces the trap's version, so the inherited phases switch the soldier's flag, which has the
// opposite sense of canGetDamage.
void TrapNoDamageBuffHuman::SetShielded(bool isShielded) {
  if (m_humanoid) m_humanoid->IsNoHurt = isShielded;
}

}  // namespace game
