/*
 * Moves a projectile in fixed steps until its lifetime is over, a wall contact has been marked, or
 * two reversals by wind follow too closely. SetTrapParent takes speed and direction from the trap
 * and the transform, and Init switches the flight on. A wind turns the transform and the velocity
 * at once, while Model swings after them; until that swing is over, further winds are ignored.
 * Destroy resets the state of the flight, so that the pooled object can be launched again.
 */
#include "traps/projectiles/ProjectileBase.h"

#include "config/GlobalSetting.h"
#include "engine/scene/Time.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

namespace {
constexpr float kTurnDuration = 0.2f;
}

void ProjectileBase::OnCreate() {
  m_materialContainer = GetComponentInChildren<MaterialContainer>(true);
  if (m_materialContainer) m_materialContainer->Material().OnMove.Add({this, &ProjectileBase::OnMove});
}

void ProjectileBase::SetTrapParent(TrapBase& trap, float LifeTime, float damage) {
  m_trap = &trap;
  m_lifeTime = LifeTime;
  m_damage = damage;
  m_velocity = GetTransform().Forward() * trap.Info->Speed;
  m_originIntensity = m_velocity.Length();
  Init();
}

void ProjectileBase::Init() {
  m_lifeTimer = 0;
  SetActive(true);
}

void ProjectileBase::SetActive(bool active) {
  m_isActive = active;
  SetEnabled(active);
  if (m_materialContainer) m_materialContainer->SetActive(active);
}

void ProjectileBase::Destroy() {
  EndTurn();
  m_firstCollideWithWall = false;
  m_reverseTimeStamp.reset();
  // The qualified call bypasses a subclass's override of SetActive.
  ProjectileBase::SetActive(false);
  if (m_materialContainer) m_materialContainer->ResetMaterial();
}

void ProjectileBase::OnFixedStep() {
  if (!m_isActive) return;
  // A wind has taken it away from that wall.
  if (m_turn) m_firstCollideWithWall = false;
  m_lifeTimer += Time::Delta();
  // Ending before the move keeps a marked projectile from going a step deeper into the wall.
  if (m_lifeTimer > m_lifeTime || m_firstCollideWithWall) return Destroy();
  if (m_turn) UpdateDirection();
  GetTransform().SetPosition(GetTransform().Position() + m_velocity * Time::Delta());
}

void ProjectileBase::OnMove(TriggerState triggerState, Wind& wind) {
  if (!m_isActive || m_turn) return;
  WindCalculate::Calculate(
      wind, triggerState, m_velocity, GetTransform().Position(), [this] { OnReverseDirection(); },
      [this](Vec3 direction, Vec3 position) {
        TurnDir(direction);
        m_velocity = direction * m_originIntensity;
        GetTransform().SetPosition(position);
      });
}

// Between two winds that blow against each other it would never end.
void ProjectileBase::OnReverseDirection() {
  TurnDir(-GetTransform().Forward());
  m_velocity = -m_velocity;
  // The first reversal has nothing to compare with, so it can't end the flight. With a
  // ReverseDuration of 1, reversals at 3.0 and 3.8 end it, and those at 3.0 and 4.5 don't.
  const std::optional<float> last = std::exchange(m_reverseTimeStamp, Time::Now());
  if (last && Time::Now() - *last <= GlobalSetting::Get().ReverseDuration) Destroy();
}

void ProjectileBase::TurnDir(Vec3 targetDir) {
  // The old direction has to be read before SetForward changes it. Model is then put back to it,
  // and UpdateDirection brings it round: after 0.05 of the 0.2 seconds it has done a quarter.
  m_turn = {.from = GetTransform().Forward(), .to = targetDir};
  GetTransform().SetForward(targetDir);
  if (Model) Model->SetForward(m_turn->from);
}

void ProjectileBase::UpdateDirection() {
  m_turn->timer += Time::Delta();
  if (m_turn->timer > kTurnDuration)
    EndTurn();
  else if (Model)
    Model->SetForward(Slerp(m_turn->from, m_turn->to, m_turn->timer / kTurnDuration));
}

void ProjectileBase::EndTurn() {
  if (m_turn && Model) Model->SetLocalRotation({});
  m_turn.reset();
}

bool ProjectileBase::Enter() {
  SetActive(false);
  return true;
}

void ProjectileBase::Exit(Vec3, Quat rotation) {
  // Rotating the velocity keeps its size, so a portal changes the direction but not the speed.
  m_velocity = rotation * m_velocity;
  SetActive(true);
}

}  // namespace game
