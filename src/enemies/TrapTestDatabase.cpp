/*
 * Passes the damage of hits on to listeners and adds up how long units were kept from walking. A
 * hit goes to OnHit and then to the handler of its trap. A unit's record is opened by registering,
 * collects walking time step by step, and is settled into the common total when it is
 * unregistered. Both registries go by instance id.
 */
#include "enemies/TrapTestDatabase.h"

#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"
#include "traps/TrapBase.h"

namespace game {

TrapTestDatabase::TrapTestDatabase() { s_newest = this; }

TrapTestDatabase::~TrapTestDatabase() {
  // An older database that goes must not clear a newer one.
  if (s_newest == this) s_newest = nullptr;
}

TrapTestDatabase* TrapTestDatabase::Running() { return s_newest; }

void TrapTestDatabase::RegisterDamage(const TrapBase& trap, Delegate<void(float)> handler) {
  m_damageRegistry.emplace(trap.InstanceId(), std::move(handler));
}

void TrapTestDatabase::UnRegisterDamage(const TrapBase* trap) {
  if (trap) m_damageRegistry.erase(trap->InstanceId());
}

void TrapTestDatabase::CountHit(const EnemyController& enemy, const TrapBase* trap, float damage) {
  OnHit(enemy, trap, damage);
  // Hits that only move the unit reach OnHit but not the trap's handler.
  if (damage == 0) return;
  const auto handler = trap ? m_damageRegistry.find(trap->InstanceId()) : m_damageRegistry.end();
  if (handler != m_damageRegistry.end()) handler->second(damage);
}

void TrapTestDatabase::RegisterControlTime(const EnemyController& enemy) {
  // Keeps a record that exists already; RestartControlTime overwrites it and drops its walking
  // time.
  m_controlRegistry.emplace(enemy.InstanceId(), ControlInfo{Time::Now()});
}

void TrapTestDatabase::RestartControlTime(const EnemyController& enemy) {
  m_controlRegistry[enemy.InstanceId()] = {Time::Now()};
}

void TrapTestDatabase::CountControlTime(const EnemyController& enemy) {
  if (const auto record = m_controlRegistry.find(enemy.InstanceId()); record != m_controlRegistry.end())
    record->second.WalkTime += Time::Delta();
}

void TrapTestDatabase::UnRegisterControlTime(const EnemyController& enemy) {
  constexpr float kLeastTime = 0.01f;
  const auto record = m_controlRegistry.extract(enemy.InstanceId());
  if (!record) return;
  // Registered at 10, removed at 18 and having walked for 5, a unit was held up for 3.
  const float time = Time::Now() - record.mapped().StartTime - record.mapped().WalkTime;
  if (time >= kLeastTime) OnControlTimeChanged(m_controlTime += time);
}

}  // namespace game
