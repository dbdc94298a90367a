// What traps do to a unit's body. Each node succeeds while it has the unit in its power.
#pragma once

#include <optional>

#include "core/Hold.h"
#include "enemies/behaviour/BehaviorTree.h"
#include "fx/effects/EffectHandle.h"

namespace game::Enemy::Behaviors {

// The dust behind a unit that slides or flies.
class Dust {
 public:
  void Start(EnemyController& unit);
  // False when there was none.
  bool Stop();

 private:
  std::optional<EffectHandle> m_effect;
};

// It slides and spins until friction stops it, or a wall, which may stun it.
class Pushed : public BT::Node {
  Status Execute() override;
  bool Slide();
  void closeToWall(const Collider& wall, Vec3 direction);
  void StunOnWall(Vec3 velocity);

  Dust m_dust;
  std::optional<EffectHandle> m_windEffect;
};

// It flies in an arc; head first it ends in a blast.
class Thrown : public BT::Node {
  Status Execute() override;
  void Land(bool isAtWall);
  void explode();

  Dust m_dust;
};

// It flies as a cannonball, moved by its EnemyBullet.
class Shooting : public BT::Node {
  Status Execute() override;
};

// A jolt on top of whatever else it does.
class Shifted : public BT::Node {
  Status Execute() override;
  Vec3 Braking(Vec3 way) const;
};

// A gravity field pulls a flyer's body down; afterwards it rises again.
class DropDown : public BT::Node {
  Status Execute() override;
  void Lift(float way);
  void SetInDropDown(bool isIn);

  bool m_inDropDown = false;
};

class Locked : public BT::Node {
  Status Execute() override;

  bool m_isHeld = false;
  Hold m_still;
};

// It hangs at the grab point, unless it is too heavy to be held for long.
class Grabbed : public BT::Node {
  Status Execute() override;

  float m_runtime = 0;
};

// After a strong throw it sticks in the ground head first. The node runs meanwhile.
class StickInGround : public BT::Node {
  Status Execute() override;
  void Stick();
  void Recovery();

  static constexpr float DURATION = 1;
  float m_timer = 0;
  EffectHandle m_effect;
  Hold m_still;
};

}  // namespace game::Enemy::Behaviors
