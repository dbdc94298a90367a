// Builds chains. A lesson lists their nodes, and names the targets of jumps by the nodes themselves:
//
//   const Node goOn = Empty();
//   Arm({OnEnterScene(), Unless(Reverse(IsReplayed()), goOn), ShakeCamera(1, 0.4f, 0.05f), goOn,
//   StartGame()});
#pragma once

#include <concepts>
#include <initializer_list>
#include <utility>

#include "tutorial/TutorialNodeChain.h"

namespace game::TarnwickTutorial {

// One node, or several in a row.
struct Steps {
  struct Jump {
    ConditionNode from;
    bool when = true;
    Node to;
  };
  std::vector<Node> nodes;
  std::vector<Jump> jumps;

  Steps() = default;
  template <std::derived_from<INode> T>
  Steps(std::shared_ptr<T> node) : nodes{std::move(node)} {}
  Steps(std::initializer_list<Steps> parts);
};

class TutorialNodeCreator {
 public:
  static ChainRef NewChain();
  static ChainRef AddEvent(Node receiver) { return AddEvent(NewChain(), std::move(receiver)); }
  // Throws when the chain has nodes already.
  static ChainRef AddEvent(ChainRef chain, Node receiver);
  // index: where the first of them has come to stand.
  static ChainRef AddNode(ChainRef chain, const Steps& steps, int* index = nullptr);
  static ChainRef AddNode(ChainRef chain, ConditionNode condition, bool isReverse, int* index = nullptr);
  // These leave other nodes than conditions alone.
  static ChainRef GotoSuccess(ChainRef chain, int index, int successIndex);
  static ChainRef GotoFail(ChainRef chain, int index, int failIndex);
  // Runs the node of the first condition that holds. When none does, the chain ends.
  static ChainRef Switch(ChainRef chain, const std::vector<std::pair<ConditionNode, Node>>& cases);

 private:
  static inline int s_index = 0;
};

// A chain for another one to arm, and one that is armed at once.
ChainRef Script(const Steps& steps);
ChainRef Arm(const Steps& steps);

ConditionNode Reverse(ConditionNode condition);
// These jump to the target when the condition holds, or when it doesn't; else the chain goes on.
Steps When(ConditionNode condition, Node target);
Steps Unless(ConditionNode condition, Node target);
Steps Goto(Node target);
// Back to the receiver, to wait for its next event.
ConditionNode Again();

}  // namespace game::TarnwickTutorial
