// How a unit finds its way, follows it, and arrives.
#pragma once

#include "enemies/behaviour/BehaviorTree.h"

namespace game::Enemy::Behaviors {

// It has no plan yet, has left it, or has another target.
class IsNotOnTheWay : public BT::Branch {
  using Branch::Branch;
  bool Condition() override;
};

// It is near enough to the next cell of its way.
class IsReachedPosition : public BT::Branch {
  using Branch::Branch;
  bool Condition() override;
};

class IsReachedGoal : public BT::Branch {
  using Branch::Branch;
  bool Condition() override;
};

// It stands on the target of a detour.
class IsReachedTarget : public BT::Branch {
  using Branch::Branch;
  bool Condition() override {
    return Data().TargetPos != Data().GoalPos && Data().CurrPos == Data().TargetPos;
  }
};

class ResetTarget : public BT::Node {
  Status Execute() override;
};

// Plans from the unit's cell to its goal. The first of these nodes to be ticked makes the unit's agent; the
// others of its tree fail.
class FindPath : public BT::Node {
  Status Execute() override;
  void InitAgent();

  bool m_hasAgent = false;
};

// Takes the next cell of the way.
class FindNext : public BT::Node {
  Status Execute() override;
};

// A thief who has come to where no way leads on leaps over the walls to the nearest place from which one
// does.
class LeavePocket : public BT::Node {
  Status Execute() override;
};

// Makes the nearest other cell of the unit's route its goal.
class FindNearestTarget : public BT::Node {
  Status Execute() override;
};

// Keeps the target of a walk back until that is over, and then succeeds.
class BackPointing : public BT::Node {
  Status Execute() override;

  bool JustOne = true;  // the target has yet to be changed
};

// On to the next goal of the route; at the last one the unit takes candy and is gone.
class EnterGoal : public BT::Node {
  Status Execute() override;
  bool TakeNextGoal();
};

// Takes the next cell when it is time, and walks towards it, unless a skill moves the unit.
BT::NodePtr StepAlongPath();

}  // namespace game::Enemy::Behaviors
