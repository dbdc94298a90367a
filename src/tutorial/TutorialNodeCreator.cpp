/*
 * Joins nodes into chains and turns jumps between nodes into indices. Steps carry nodes in order,
 * along with jumps that name their targets by pointer, so parts can be nested and joined before
 * positions are known. AddNode appends them and writes the indices into the conditions. A
 * condition object holds one IsReverse and one pair of targets, so each place in a chain needs its
 * own.
 */
#include "tutorial/TutorialNodeCreator.h"

#include "tutorial/TutorialManager.h"
#include "tutorial/nodes/Conditions.h"
#include "tutorial/nodes/FlowActions.h"

namespace game::TarnwickTutorial {

namespace {

// Null for a node that isn't a ConditionBase; an index outside the chain throws from at().
ConditionBase* ConditionAt(const TutorialNodeChain& chain, int index) {
  return dynamic_cast<ConditionBase*>(chain.Nodes.at(static_cast<size_t>(index)).get());
}

Steps JumpOn(bool when, ConditionNode condition, Node target) {
  Steps steps(condition);
  steps.jumps.push_back({std::move(condition), when, std::move(target)});
  return steps;
}

}  // namespace

Steps::Steps(std::initializer_list<Steps> parts) {
  for (const Steps& part : parts) {
    nodes.insert(nodes.end(), part.nodes.begin(), part.nodes.end());
    jumps.insert(jumps.end(), part.jumps.begin(), part.jumps.end());
  }
}

ChainRef TutorialNodeCreator::NewChain() {
  return std::make_shared<TutorialNodeChain>(TutorialNodeChain{.ID = s_index++});
}

ChainRef TutorialNodeCreator::AddEvent(ChainRef chain, Node receiver) {
  if (!chain->Nodes.empty()) throw std::logic_error("Repeat EventReceiver Added!");
  return AddNode(std::move(chain), std::move(receiver));
}

ChainRef TutorialNodeCreator::AddNode(ChainRef chain, const Steps& steps, int* index) {
  std::vector<Node>& nodes = chain->Nodes;
  if (index) *index = static_cast<int>(nodes.size());
  nodes.insert(nodes.end(), steps.nodes.begin(), steps.nodes.end());
  // Resolved after the insert, so targets further down are found: in {a, Unless(c, d), b, d},
  // added to an empty chain, c gets FalseIndex 3. A target that isn't in the chain gives the index
  // past its last node.
  for (const auto& [from, when, to] : steps.jumps)
    (when ? from->TrueIndex : from->FalseIndex) =
        static_cast<int>(std::ranges::find(nodes, to) - nodes.begin());
  return chain;
}

ChainRef TutorialNodeCreator::AddNode(ChainRef chain, ConditionNode condition, bool isReverse, int* index) {
  condition->IsReverse = isReverse;
  return AddNode(std::move(chain), Steps(std::move(condition)), index);
}

ChainRef TutorialNodeCreator::GotoSuccess(ChainRef chain, int index, int successIndex) {
  if (ConditionBase* condition = ConditionAt(*chain, index)) condition->TrueIndex = successIndex;
  return chain;
}

ChainRef TutorialNodeCreator::GotoFail(ChainRef chain, int index, int failIndex) {
  if (ConditionBase* condition = ConditionAt(*chain, index)) condition->FalseIndex = failIndex;
  return chain;
}

ChainRef TutorialNodeCreator::Switch(ChainRef chain,
                                     const std::vector<std::pair<ConditionNode, Node>>& cases) {
  // Two cases become c1, n1, goto, c2, n2, goto, end at 0 to 6: c1 fails to 3, both gotos lead to
  // 6, and c2 keeps -1, which ends the chain. Since end is a node, steps added later follow
  // whichever case ran.
  const Node end = Empty();
  Steps ladder;
  for (size_t i = 0; i < cases.size(); ++i) {
    const auto& [condition, node] = cases[i];
    const Steps test = i + 1 < cases.size() ? Unless(condition, cases[i + 1].first) : Steps(condition);
    ladder = {ladder, test, node, Goto(end)};
  }
  return AddNode(std::move(chain), {ladder, end});
}

ChainRef Script(const Steps& steps) {
  return TutorialNodeCreator::AddNode(TutorialNodeCreator::NewChain(), steps);
}

ChainRef Arm(const Steps& steps) {
  const ChainRef chain = Script(steps);
  TutorialManager::Instance().AddChain(chain);
  return chain;
}

ConditionNode Reverse(ConditionNode condition) {
  condition->IsReverse = true;
  return condition;
}

Steps When(ConditionNode condition, Node target) {
  // Flipped, not set, so When(Reverse(c), t) works too. If c holds, the flipped condition is false
  // and takes the jump that Unless sets up.
  condition->IsReverse = !condition->IsReverse;
  return Unless(std::move(condition), std::move(target));
}

Steps Unless(ConditionNode condition, Node target) {
  return JumpOn(false, std::move(condition), std::move(target));
}

Steps Goto(Node target) { return JumpOn(true, AlwaysSuccess(), std::move(target)); }

ConditionNode Again() {
  const ConditionNode jump = AlwaysSuccess();
  // Index 0 is the receiver, where the manager's pass stops until the next event.
  jump->TrueIndex = 0;
  return jump;
}

}  // namespace game::TarnwickTutorial
