// How a boss leaps and rests. Each part of a leap fails until the one before has handed over to it, and runs
// on its own timer, whatever the figure does.
#pragma once

#include "enemies/behaviour/KindBlackboardData.h"

namespace game::Enemy::TreeMan {

using Action = BT::NodeOf<BossBlackboardData>;

// It crouches and turns towards where it will land.
class PreJump : public Action {
  Status Execute() override;

  static constexpr float duration = 1.3f;
  float Timer = 0;
  Vec3 targetDir;
};

// Straight up, out of the picture.
class JumpUp : public Action {
  Status Execute() override;

  static constexpr float duration = 0.6f;
  float Timer = 0;
  Vec3 JumpPos;
};

// Straight down onto its target, where it can be hit again.
class JumpDown : public Action {
  Status Execute() override;

  static constexpr float duration = 1.2f;
  static constexpr float rate = 0.8f;  // the share of that which it falls
  float Timer = 0;
  Vec3 targetPos;
};

// After a rest: asks for the leap to the jump point of the life that has ended.
class JumpToRandomPoint : public Action {
  Status Execute() override;
};

// Fails when the rest is over.
class RestTimer : public Action {
  Status Execute() override;
};

// It turns the way that its stage faces.
class Rest : public Action {
  Status Execute() override;
};

}  // namespace game::Enemy::TreeMan
