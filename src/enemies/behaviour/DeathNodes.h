// The ends of a unit. Each node succeeds from the step in which it takes the unit.
#pragma once

#include "enemies/behaviour/BehaviorTree.h"

namespace game {
class Tile;
}

namespace game::Enemy::Behaviors {

// It bursts into its pieces, or plays its own death. Fails for one that gets up again.
class Explore : public BT::Node {
  Status Execute() override;
  void TakeBodyAway();

  bool m_isDone = false;
};

// It sinks into the trap that has killed it.
class Swallow : public BT::Node {
  Status Execute() override;
};

// It drops through an abyss.
class FallDown : public BT::Node {
  Status Execute() override;

  float m_timer = 0;
};

class Drown : public BT::Node {
  Status Execute() override;
  void Begin();

  float m_timer = 0;
};

// None while the unit is in the air, or is carried.
const Tile* TileUnderfoot(const InternalBlackboardData& data);

}  // namespace game::Enemy::Behaviors
