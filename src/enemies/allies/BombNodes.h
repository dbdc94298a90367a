// What the wind-up bomber does.
#pragma once

#include "enemies/behaviour/BehaviorTree.h"
#include "enemies/behaviour/KindBlackboardData.h"

namespace game::Enemy::BombMan {

using Action = BT::NodeOf<BombManBbData>;

class IsCloseToTarget : public BT::NodeOf<BombManBbData, BT::Branch> {
  using NodeOf::NodeOf;
  bool Condition() override;
};

// Keeps a living target, or takes the nearest thief that it can get to. Without one it stands still.
class FindTarget : public Action {
  Status Execute() override;
};

// Fails when the target has left the road.
class FollowTarget : public Action {
  Status Execute() override;
};

class GiveUpTarget : public Action {
  Status Execute() override;
};

// Hurts friend and foe alike.
class Explode : public Action {
  Status Execute() override;
};

// Fails when its time is over.
class LifecycleTimer : public Action {
  Status Execute() override;
};

}  // namespace game::Enemy::BombMan
