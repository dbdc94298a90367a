/*
 * Runs a behaviour tree from a stack of node indices: Execute pops a node, Process ticks it, a
 * waiting node pushes its children, and an ended one hands its status up through Bubble. Nodes
 * that are still running move to a second stack and go on in the next Execute. Links are needed
 * both ways, SetNodeChildren for the way down and SetNodeParents for the way up, or a parent
 * doesn't hear of its child's end.
 */
#include "enemies/flattree/FlatTree.h"

#include "engine/base/Log.h"
#include "engine/base/Reflection.h"

namespace game::BehavorTree {

namespace {

constexpr const char* kFlatTreeName = "Tarnwick.Base.BehavorTree.BehaviorTree";

AInternalNode* AsInternal(ANode* node) { return dynamic_cast<AInternalNode*>(node); }

}  // namespace

void Blackboard::Init(std::vector<std::shared_ptr<ABlackboardData>> blocks) {
  Destroy();
  m_datas = std::move(blocks);
  // Nulls are dropped here, so the loops over the blocks need no test.
  std::erase(m_datas, nullptr);
}

void Blackboard::Reset() {
  for (const auto& block : m_datas) block->Reset();
}

void Blackboard::Destroy() {
  // The list is emptied before the blocks are told, so a second Destroy finds nothing.
  for (const auto& block : std::exchange(m_datas, {})) block->Destroy();
}

int BehaviorTree::AddNode(std::unique_ptr<ANode> node) {
  node->ID = static_cast<int>(m_nodes.size());
  if (auto* own = dynamic_cast<ABehaviorTreeNode*>(node.get())) own->tree = this;
  return m_nodes.emplace_back(std::move(node))->ID;
}

bool BehaviorTree::AreNodes(const std::vector<int>& indices, const char* message) const {
  const auto wrong = std::ranges::find_if_not(indices, [&](int index) { return IsNodeIndex(index); });
  if (wrong != indices.end()) Log::Error(message, kFlatTreeName, *wrong);
  // One wrong index refuses the whole list, and an empty list is refused without a message.
  return !indices.empty() && wrong == indices.end();
}

void BehaviorTree::SetNodeParents(int index, std::vector<int> parentIndices) {
  if (IsNodeIndex(index) && AreNodes(parentIndices, "[{0}] Parent index '{1}' is not valid."))
    GetNode(index)->parents = std::move(parentIndices);
}

void BehaviorTree::SetNodeChildren(int index, std::vector<int> childIndices) {
  if (!IsNodeIndex(index) || !AreNodes(childIndices, "[{0}] Child index '{1}' is not valid.")) return;
  if (AInternalNode* node = AsInternal(GetNode(index))) node->SetChildren(std::move(childIndices));
}

void BehaviorTree::AbortNodes(const std::vector<int>& indices) {
  for (const int index : indices)
    if (IsNodeIndex(index)) m_notifiedAbortIndices.insert(index);
}

void BehaviorTree::AbortNow(int index) {
  ANode* node = GetNode(index);
  if (const AInternalNode* parent = AsInternal(node))
    for (const int child : parent->GetChildren()) AbortNow(child);
  else if (dynamic_cast<ATaskNode*>(node) || dynamic_cast<BehaviorTree*>(node))
    node->Abort();
  else
    return Log::Error("[{0}] Abort node '{1}' type error: '{2}'", kFlatTreeName, index,
                      engine::detail::RecordName(typeid(*node)));
  // The mark makes Process pass the node by without a tick. A parent gets only this, while a
  // running task also becomes ABORTED.
  m_abortNodeIndices.insert(index);
}

NodeStatus BehaviorTree::Execute() {
  if (m_nodes.empty()) return SUCCESS;
  if (m_processingNodesStack.empty()) {
    // Reversed to keep the order: if 4 and then 7 were left running, the stack becomes 7, 4 and 4
    // is popped first.
    m_processingNodesStack.assign(m_processedNodesStack.rbegin(), m_processedNodesStack.rend());
    m_processedNodesStack.clear();
  }
  if (m_processingNodesStack.empty()) m_processingNodesStack.push_back(0);
  while (true) {
    // Nodes may ask for aborts while they are processed; those wait until here, where no node is
    // in hand.
    for (const int index : std::exchange(m_notifiedAbortIndices, {})) AbortNow(index);
    if (m_processingNodesStack.empty()) return SUCCESS;
    ANode& node = *GetNode(m_processingNodesStack.back());
    m_processingNodesStack.pop_back();
    if (const std::optional<NodeStatus> end = Process(node)) return *end;
  }
}

std::optional<NodeStatus> BehaviorTree::Process(ANode& node) {
  const bool isOut = m_abortNodeIndices.contains(node.ID) || node.CurrStatus == ABORTED || !node.IsActive();
  if (!isOut && node.CurrStatus != SUSPENDED) {
    if (node.IsFinished() || node.IsWaiting()) return Complain(node);
    if (!node.IsRunning()) node.Init();
    if (node.Tick() == UNINITIALIZED || node.CurrStatus == ABORTED) return Complain(node);
  }
  if (isOut || node.IsFinished() || !node.IsActive()) {
    Bubble(node);
  } else if (node.IsRunning()) {
    m_processedNodesStack.push_back(node.ID);
  } else if (node.IsWaiting()) {
    PushChildren(node);
  } else {
    m_processingNodesStack.push_back(node.ID);  // to go on when it is resumed
    // Execute ends here, and the nodes below on the stack wait along with the paused one.
    return RUNNING;
  }
  return {};
}

NodeStatus BehaviorTree::Complain(const ANode& node) const {
  // In the order of NodeStatus. SUSPENDED and INACTIVE have no name here, as Process does not
  // complain about them; a new caller must not either.
  constexpr const char* kNames[] = {"UNINITIALIZED", "SUCCESS", "FAILURE", "RUNNING", "WAITING", "ABORTED"};
  Log::Error("[{0}] Status of node '{1}' should not be {2}", kFlatTreeName,
             engine::detail::RecordName(typeid(node)), kNames[static_cast<size_t>(node.CurrStatus)]);
  return FAILURE;
}

void BehaviorTree::PushChildren(ANode& node) {
  if (AInternalNode* parent = AsInternal(&node))
    for (const int child : parent->GetNextChildIndices()) m_processingNodesStack.push_back(child);
}

// Hands its end upwards. A parent that has ended before it, as parallel ones do, isn't begun anew by that.
void BehaviorTree::Bubble(ANode& node) {
  // Read before Reset, which sets it back to UNINITIALIZED.
  const NodeStatus status = node.CurrStatus;
  node.Terminate();
  node.Reset();
  AInternalNode* parent = AsInternal(GetNode(node.GetParent()));
  if (!parent || parent->CurrStatus == UNINITIALIZED) return;
  parent->SetCurrChildStatus(status);
  const bool hasEnded = !parent->IsWaiting() && parent->CurrStatus != SUSPENDED;
  // In a Sequence of two, the first child's success leaves the parent WAITING, so the second is
  // pushed; that one's success ends the parent, which is then bubbled itself.
  hasEnded ? Bubble(*parent) : PushChildren(*parent);
}

void BehaviorTree::Reset() {
  for (const auto& node : m_nodes) {
    if (node->CurrStatus == UNINITIALIZED) continue;
    node->Terminate();
    node->Reset();
  }
  m_processingNodesStack.clear();
  m_processedNodesStack.clear();
  ANode::Reset();
}

void BehaviorTree::Destroy() {
  // Starts at the root and follows the child links, so nodes that no parent lists aren't told.
  if (!m_nodes.empty()) DestroyFrom(0);
  blackboard.Destroy();
}

void BehaviorTree::DestroyFrom(int index) {
  if (const AInternalNode* parent = AsInternal(GetNode(index)))
    for (const int child : parent->GetChildren()) DestroyFrom(child);
  GetNode(index)->Destroy();
}

}  // namespace game::BehavorTree
