// The nodes of a flat tree (FlatTree.h). They name each other by their places in its list.
#pragma once

#include <vector>

#include "core/Game.h"

namespace game::BehavorTree {

class BehaviorTree;
class Blackboard;

enum class NodeStatus : unsigned char {
  UNINITIALIZED,
  SUCCESS,
  FAILURE,
  RUNNING,
  WAITING,
  ABORTED,
  SUSPENDED,
  INACTIVE
};

class ANode {
 public:
  using enum NodeStatus;
  virtual ~ANode() = default;

  virtual void Init() {}
  virtual NodeStatus Execute() = 0;
  virtual void Terminate() {}
  virtual void Reset() { CurrStatus = UNINITIALIZED; }
  virtual void Destroy() {}
  // These tell whether they have changed anything.
  virtual bool Abort();
  virtual bool SetActive(bool isActive);
  virtual bool Pause();
  virtual bool Resume();

  NodeStatus Tick() { return CurrStatus = Execute(); }
  bool IsRunning() const { return CurrStatus == RUNNING; }
  bool IsWaiting() const { return CurrStatus == WAITING; }
  bool IsFinished() const { return CurrStatus == SUCCESS || CurrStatus == FAILURE; }
  bool IsActive() const { return CurrStatus != INACTIVE; }
  int GetParent() const { return parents.empty() ? -1 : parents[0]; }

  int ID = -1;  // its place
  int Priority = 0;
  NodeStatus CurrStatus = UNINITIALIZED;
  std::vector<int> parents;

 private:
  NodeStatus m_lastStatus = UNINITIALIZED;  // before a pause
};

class ABehaviorTreeNode : public ANode {
 public:
  Blackboard& blackboard() const;
  BehaviorTree* tree = nullptr;
};

class ATaskNode : public ABehaviorTreeNode {};

// It waits while the tree runs its children, and is told what they answer.
class AInternalNode : public ABehaviorTreeNode {
 public:
  NodeStatus Execute() override { return WAITING; }
  void Reset() override;

  virtual void SetChildren(std::vector<int> indices) { children = std::move(indices); }
  const std::vector<int>& GetChildren() const { return children; }
  // Those to run now; the last of them first.
  virtual std::vector<int> GetNextChildIndices();
  virtual void SetCurrChildStatus(NodeStatus status) = 0;

 protected:
  bool HasNextChild() const { return currentChildIndex + 1 < std::ssize(children); }
  void SkipRemainChildren() { currentChildIndex = static_cast<int>(children.size()); }

  int currentChildIndex = -1;
  std::vector<int> children;
};

class ACompositeNode : public AInternalNode {
 protected:
  // Ends with the first child that answers decisive, or after the last one with otherwise.
  void Decide(NodeStatus status, NodeStatus decisive, NodeStatus otherwise);
};

class Sequence : public ACompositeNode {
 public:
  void SetCurrChildStatus(NodeStatus status) override { Decide(status, FAILURE, SUCCESS); }
};

class Selector : public ACompositeNode {
 public:
  void SetCurrChildStatus(NodeStatus status) override { Decide(status, SUCCESS, FAILURE); }
};

// Runs all its children. It succeeds when finishCount of them (-1: all) have succeeded, or without
// needSuccess have failed, and fails when that can no longer happen.
class Parallel : public ACompositeNode {
 public:
  Parallel(int finishCount, bool needSuccess, bool abortAfterFinish)
      : m_finishCount(finishCount), m_needSuccess(needSuccess), m_abortAfterFinish(abortAfterFinish) {}
  void Init() override;
  std::vector<int> GetNextChildIndices() override;
  void SetCurrChildStatus(NodeStatus status) override;

 private:
  int m_finishCount;
  bool m_needSuccess, m_abortAfterFinish;
  int m_successes = 0, m_failures = 0;
};

// With one child.
class ADecoratorNode : public AInternalNode {
 public:
  void SetChildren(std::vector<int> indices) override { children = {indices.at(0)}; }
};

class ABranch : public ADecoratorNode {
 public:
  virtual bool Condition() = 0;
  NodeStatus Execute() override { return Condition() ? WAITING : FAILURE; }
  void SetCurrChildStatus(NodeStatus status) override { CurrStatus = status; }
};

class Inverter : public ADecoratorNode {
 public:
  void SetCurrChildStatus(NodeStatus status) override;
};

class AlwaysSuccess : public ADecoratorNode {
 public:
  void SetCurrChildStatus(NodeStatus) override { CurrStatus = SUCCESS; }
};

// Runs its child until that has succeeded loopCount times; -1 for as long as it succeeds.
class Repeater : public ADecoratorNode {
 public:
  explicit Repeater(int loopCount) : m_loopCount(loopCount) {}
  void Init() override { m_successes = 0; }
  void SetCurrChildStatus(NodeStatus status) override;

 private:
  int m_loopCount;
  int m_successes = 0;
};

}  // namespace game::BehavorTree
