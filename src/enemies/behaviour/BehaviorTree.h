// The tree that decides what a unit does in each fixed step, and the nodes that give it its shape:
//
//   return New<Sequence>(New<AlwaysSuccess>(New<Burning>()), New<IsOnGround>(New<Walk>()));
#pragma once

#include <memory>
#include <vector>

#include "enemies/behaviour/Blackboard.h"

namespace game::BT {

class BehaviorTree;

class Node {
 public:
  enum class Status : unsigned char { INVALID, SUCCESS, FAILURE, RUNNING, ABORTED };
  using enum Status;

  virtual ~Node() = default;

  // Begins anew unless it is running, and ends unless it goes on.
  Status Tick() {
    if (CurrStatus != RUNNING) Initialize();
    CurrStatus = Execute();
    if (CurrStatus != RUNNING) Terminate(CurrStatus);
    return CurrStatus;
  }
  void Reset() { CurrStatus = INVALID; }
  void Abort();
  bool IsTerminated() const { return CurrStatus == SUCCESS || CurrStatus == FAILURE; }
  bool IsRunning() const { return CurrStatus == RUNNING; }
  virtual void SetBT(BehaviorTree& tree) { behaviorTree = &tree; }
  virtual void Initialize() {}
  virtual void Terminate(Status /*status*/) {}

 protected:
  virtual Status Execute() = 0;

  Blackboard& Board() const;
  InternalBlackboardData& Data() const;
  EnemyController& Unit() const { return *Data().EnemyController; }
  Transform& Body() const;

  BehaviorTree* behaviorTree = nullptr;

 public:
  Status CurrStatus = INVALID;
};

using NodePtr = std::unique_ptr<Node>;
using Status = Node::Status;

template <class T, class... Args>
NodePtr New(Args... args) {
  return std::make_unique<T>(std::move(args)...);
}

class BehaviorTree {
 public:
  BehaviorTree(SceneObject& owner, NodePtr root);
  // One tick, while it is active.
  void Update();

  bool Active = true;
  Transform& transform;
  Blackboard blackboard;

 private:
  NodePtr m_root;
};

inline Blackboard& Node::Board() const { return behaviorTree->blackboard; }
inline InternalBlackboardData& Node::Data() const { return Board().InternalData(); }
inline Transform& Node::Body() const { return behaviorTree->transform; }

class Composite : public Node {
 public:
  template <class... Nodes>
  explicit Composite(Nodes... nodes) {
    children.reserve(sizeof...(nodes));
    (children.push_back(std::move(nodes)), ...);
  }
  void SetBT(BehaviorTree& tree) override;

 protected:
  // Ticks one child after the other for as long as they answer goOn. A running one is resumed.
  Status TickWhile(Status goOn);

  unsigned currChildIndex = 0;
  std::vector<NodePtr> children;
};

// Goes on while its children succeed.
class Sequence : public Composite {
 public:
  using Composite::Composite;

 protected:
  Status Execute() override { return TickWhile(SUCCESS); }
};

// Goes on while its children fail.
class Selector : public Composite {
 public:
  using Composite::Composite;

 protected:
  Status Execute() override { return TickWhile(FAILURE); }
};

// Ticks all its children, and ends when enough of them have succeeded, or else failed.
class Parallel : public Composite {
 public:
  static constexpr int kAll = -1;

  template <class... Nodes>
  Parallel(int successCount, int failureCount, Nodes... nodes)
      : Composite(std::move(nodes)...), m_successCount(successCount), m_failureCount(failureCount) {}

 protected:
  Status Execute() override;
  void Terminate(Status status) override;

 private:
  int m_successCount, m_failureCount;
};

class Decorator : public Node {
 public:
  explicit Decorator(NodePtr child) : child(std::move(child)) {}
  void SetBT(BehaviorTree& tree) override;

 protected:
  NodePtr child;
};

// Swaps success and failure.
class Inverter : public Decorator {
 public:
  using Decorator::Decorator;

 protected:
  Status Execute() override;
};

class AlwaysSuccess : public Decorator {
 public:
  using Decorator::Decorator;

 protected:
  Status Execute() override;
};

// Fails without ticking its child unless its condition holds.
class Branch : public Decorator {
 public:
  using Decorator::Decorator;

 protected:
  virtual bool Condition() = 0;
  Status Execute() override { return Condition() ? child->Tick() : FAILURE; }
};

}  // namespace game::BT
