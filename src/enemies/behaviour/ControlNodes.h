// The conditions that steer a unit's tree, and the nodes that change its state for one step.
#pragma once

#include "enemies/behaviour/BehaviorTree.h"

namespace game::Enemy::Behaviors {

class IsHPEmpty : public BT::Branch {
  using Branch::Branch;
  bool Condition() override { return Data().CurrHP <= 0; }
};

class IsOnGround : public BT::Branch {
  using Branch::Branch;
  bool Condition() override { return Data().IsOnGround; }
};

class IsRest : public BT::Branch {
  using Branch::Branch;
  bool Condition() override { return Data().Rest; }
};

// Most units have nothing to do with most of their tree: this leaves its child alone, and answers in its
// place, until there are requests for it. After the last one it ticks it once more, so that it can tidy up.
class OnRequest : public BT::Decorator {
 public:
  using HasRequests = bool (InternalBlackboardData::*)() const;
  OnRequest(BT::Status otherwise, HasRequests hasRequests, BT::NodePtr child)
      : Decorator(std::move(child)), m_hasRequests(hasRequests), m_otherwise(otherwise) {}

 private:
  Status Execute() override {
    const bool has = (Data().*m_hasRequests)();
    return std::exchange(m_had, has) || has ? child->Tick() : m_otherwise;
  }

  HasRequests m_hasRequests;
  BT::Status m_otherwise;
  bool m_had = false;
};

// A unit that has been stopped in this step loses its velocity here.
class IsNotStopWalk : public BT::Branch {
  using Branch::Branch;
  bool Condition() override;
};

class StopWalking : public BT::Node {
  Status Execute() override;
};

// Succeeds while a skill works that the unit stands still for.
class UpdateSkill : public BT::Node {
  Status Execute() override;
};

class InterruptSkill : public BT::Node {
  Status Execute() override;
};

// Tells the unit when it has stopped walking.
class ProcessAbnormalState : public BT::Node {
  Status Execute() override;
};

}  // namespace game::Enemy::Behaviors
