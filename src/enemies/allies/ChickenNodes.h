// What only the helper chick does.
#pragma once

#include "enemies/allies/ChickenController.h"
#include "enemies/allies/FighterNodes.h"
#include "fx/effects/EffectHandle.h"

namespace game {

struct ChickenBbData : FighterBbData {
  const ChickenController* Chicken = nullptr;  // has the numbers

  float Sight() const override { return Chicken->SearchRange; }
  float Reach() const override { return Chicken->DashRange; }
  float ChaseRate() const override { return Chicken->FollowTargetVelocityIncreaseRate; }
  float CoolDown() const override { return Chicken->AttackCD; }
};

namespace Enemy::Chicken {

// With a wake behind it.
class FollowAttackTarget : public Fighter::FollowAttackTarget {
  Status Execute() override;

  EffectHandle m_effect;
};

// With a glow around it.
class Draging : public Fighter::Draging {
  Status Execute() override;
  void Terminate(Status) override { m_effect.Stop(); }

  EffectHandle m_effect;
};

// A dash through the target, with one peck on the way.
class Attack : public BT::NodeOf<ChickenBbData> {
  void Initialize() override;
  Status Execute() override;
  void Terminate(Status) override { Fighter::EndAttack(Own()); }
  void Peck(EnemyController& target);

  Vec3 m_dir, m_startPos;
  float m_timer = 0, m_duration = 0;
  bool m_isAttacked = false;
};

// A hop towards the target, for a tree that wants to announce the dash. It fails when it is over.
class AttackJump : public Fighter::Action {
  void Initialize() override;
  Status Execute() override;

  static constexpr float DURATION = 0.3f;
  float m_timer = 0;
};

}  // namespace Enemy::Chicken

}  // namespace game
