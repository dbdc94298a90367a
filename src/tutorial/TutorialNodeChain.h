// What lessons are made of: chains that wait for an event, then go through actions and conditions.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"

namespace game::TarnwickTutorial {

class INode : public std::enable_shared_from_this<INode> {
 public:
  virtual ~INode() = default;
  virtual void OnEnter() {}
  // Also when the chain is removed while it stands here.
  virtual void OnExit() {}
};

class IAction : public INode {
 public:
  // Asked right after OnEnter, then once in each frame.
  virtual bool IsCompleted() = 0;
};

class ICondition : public INode {
 public:
  virtual bool Condition() = 0;
  // Where the chain goes on. -1: with the next node when true, nowhere when false.
  virtual int OnTrue() = 0;
  virtual int OnFalse() = 0;
};

class IEventReceiver : public INode {
 public:
  // What to call whenever the event comes.
  virtual void OnNext(std::function<void()> callback) = 0;
};

class ConditionBase : public ICondition {
 public:
  int FalseIndex = -1, TrueIndex = -1;
  bool IsReverse = false;

  bool Condition() override { return OnCondition() != IsReverse; }
  int OnTrue() override { return TrueIndex; }
  int OnFalse() override { return FalseIndex; }

 protected:
  virtual bool OnCondition() = 0;
};

constexpr int kAnyTrap = -1;  // for nodes that take a trap's id

using Node = std::shared_ptr<INode>;
using ConditionNode = std::shared_ptr<ConditionBase>;

struct TutorialNodeChain {
  int ID = 0;
  std::vector<Node> Nodes;  // the first one is a receiver
  int Index = 0;
  bool IsRemoved = false;  // it goes after this frame's step

  bool IsFinished() const { return Index >= std::ssize(Nodes); }
  Node Current() const { return IsFinished() ? nullptr : Nodes[static_cast<size_t>(Index)]; }
};
using ChainRef = std::shared_ptr<TutorialNodeChain>;

// A value that one node leaves for a later one. Copies share it.
template <class T>
class NodeParamter {
 public:
  NodeParamter() = default;
  explicit NodeParamter(T value) { SetValue(std::move(value)); }
  bool HasValue() const { return m_slot->isSet; }
  const T& Value() const { return m_slot->value; }
  void SetValue(T value) const { *m_slot = {std::move(value), true}; }

 private:
  struct Slot {
    T value{};
    bool isSet = false;
  };
  std::shared_ptr<Slot> m_slot = std::make_shared<Slot>();
};

// The same for a component.
template <class T>
class NodeParamterRef {
 public:
  bool HasValue() const { return Value() != nullptr; }
  T* Value() const { return m_value->Get(); }
  void SetValue(T* value) const { *m_value = value; }

 private:
  std::shared_ptr<Ref<T>> m_value = std::make_shared<Ref<T>>();
};

}  // namespace game::TarnwickTutorial
