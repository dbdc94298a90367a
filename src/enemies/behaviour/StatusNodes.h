// The states that a unit is in for a while. Their time is counted down on the blackboard.
#pragma once

#include <optional>

#include "core/Hold.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/BehaviorTree.h"

namespace game::Enemy::Behaviors {

// Sparks and a flinch after a hit.
class Hurt : public BT::Node {
  Status Execute() override;

  EffectHandle m_effect;
};

class Burning : public BT::Node {
  Status Execute() override;

  BodyLook m_look;
};

// All poisons hurt, and the strongest slows.
class Poisoning : public BT::Node {
  Status Execute() override;
  void ShowCloud();

  std::optional<EffectHandle> m_effect;
};

// These three succeed while the unit can't walk.
class Freeze : public BT::Node {
  Status Execute() override;
  void UnFrozen();

  BodyLook m_look;
};

class Dizzy : public BT::Node {
  Status Execute() override;

  Hold m_still;
};

// An electrified unit is stunned now and then, by chance.
class Electric : public BT::Node {
  Status Execute() override;
  void Begin();
  void End();
  void SetStunned(bool isStunned);
  void Twitch();

  bool m_isRunning = false;
  float m_stunTimer = 0, m_timerJudge = 0, m_frameTimer = 0;
  Hold m_stun;
  EffectHandle m_effect;
};

class Decelerate : public BT::Node {
  Status Execute() override;

  bool m_isWorking = false;
};

// Slows it and gives it cells to flee to. Succeeds when the fear ends.
class Fearing : public BT::Node {
  Status Execute() override;
  Int2 AnotherRefuge();

  std::optional<Int2> m_goalTarget;
};

// Succeeds while a unit that can't drown is in water.
class StayAtWater : public BT::Node {
  Status Execute() override;
  bool IsAfloat();

  float m_timer = 0;
};

}  // namespace game::Enemy::Behaviors
