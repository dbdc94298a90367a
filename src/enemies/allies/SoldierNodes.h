// What only the tin soldiers do.
#pragma once

#include "config/AudioType.h"
#include "enemies/allies/FighterNodes.h"
#include "traps/TrapBase.h"

namespace game {

struct TrapEnemyBbData : FighterBbData {
  float AttackDistance = 0;
  bool IsRebirthing = false;
  std::shared_ptr<const ATrapInfo_EnemyTrap> Config = std::make_shared<ATrapInfo_EnemyTrap>();
  Ref<TrapBase> Parent;

  // Takes these values, if they are a soldier's.
  void Adopt(const std::shared_ptr<const TrapinfoConfigBase>& config);

  float Sight() const override { return Config->SearchTargetRange; }
  float Reach() const override { return AttackDistance; }
  float ChaseRate() const override { return Config->FollowTargetVelocityIncreaseRate; }
  float CoolDown() const override { return Config->WaitTime; }
};

namespace Enemy::EnemyTrap {

using Action = BT::NodeOf<TrapEnemyBbData>;

// With nowhere to go he pauses again.
class FindNextTarget : public Fighter::FindNextTarget {
  Status Execute() override;
};

// Only those of the other camp whom his trap may hit.
class FindAttackTarget : public Fighter::FindAttackTarget {
  bool Accepts(EnemyController& unit) const override;
};

class Death : public Action {
  Status Execute() override;
};

// Runs while he lies there.
class RebirthTimer : public Action {
  void Initialize() override;
  Status Execute() override;

  float m_timer = 0;
};

// Runs while he gets up, and then fails.
class Rebirth : public Action {
  void Initialize() override;
  Status Execute() override;
  void Terminate(Status) override;
};

// What the attacks share: he stands, swings, and turns towards his target.
class SoldierAttack : public Action {
 protected:
  // False without a target.
  bool Begin(float duration, AudioType sound);
  void Swing(float duration);
  void TurnToTarget(float share);
  // In the step that has just been added to the timer.
  bool Passes(float moment) const { return m_lastTimer <= moment && moment < m_timer; }
  void Advance() { m_lastTimer = std::exchange(m_timer, m_timer + Time::Delta()); }
  void Terminate(Status) override;

  bool m_attackFlag = false;  // he has had a target
  float m_timer = 0;

 private:
  float m_lastTimer = 0;
  Vec3 m_startForward;
};

}  // namespace Enemy::EnemyTrap

}  // namespace game
