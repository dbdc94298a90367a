/*
 * Holds how nodes change status and choose children. The tree asks a waiting node for the children
 * to run and reports a child's end through SetCurrChildStatus; the node then either stays WAITING
 * for more or sets its own end.
 */
#include "enemies/flattree/FlatNodes.h"

#include "enemies/flattree/FlatTree.h"

namespace game::BehavorTree {

bool ANode::Abort() {
  if (!IsRunning()) return false;
  CurrStatus = ABORTED;
  return true;
}

bool ANode::SetActive(bool isActive) {
  if (isActive == IsActive()) return false;
  // Switching on again does not bring the old status back: the node starts over with Init.
  CurrStatus = isActive ? UNINITIALIZED : INACTIVE;
  return true;
}

bool ANode::Pause() {
  // A second pause is refused, since it would overwrite the saved status with SUSPENDED.
  if (CurrStatus == SUSPENDED || !IsActive()) return false;
  m_lastStatus = std::exchange(CurrStatus, SUSPENDED);
  return true;
}

bool ANode::Resume() {
  if (CurrStatus != SUSPENDED) return false;
  CurrStatus = m_lastStatus;
  return true;
}

Blackboard& ABehaviorTreeNode::blackboard() const { return tree->blackboard; }

void AInternalNode::Reset() {
  ANode::Reset();
  currentChildIndex = -1;
}

std::vector<int> AInternalNode::GetNextChildIndices() {
  if (!HasNextChild()) return {};
  return {children[static_cast<size_t>(++currentChildIndex)]};
}

void ACompositeNode::Decide(NodeStatus status, NodeStatus decisive, NodeStatus otherwise) {
  if (status == decisive) SkipRemainChildren();
  if (!HasNextChild()) CurrStatus = status == decisive ? decisive : otherwise;
}

void Parallel::Init() {
  const int all = static_cast<int>(children.size());
  m_finishCount = m_finishCount == -1 ? all : std::clamp(m_finishCount, 0, all);
  m_successes = m_failures = 0;
}

std::vector<int> Parallel::GetNextChildIndices() {
  if (!HasNextChild()) return {};
  // Marks all children as handed out, so that the tree gets none when it asks again after a
  // child's end.
  SkipRemainChildren();
  return {children.rbegin(), children.rend()};
}

void Parallel::SetCurrChildStatus(NodeStatus status) {
  m_successes += status == SUCCESS;
  m_failures += status == FAILURE;
  const int wanted = m_needSuccess ? m_successes : m_failures;
  const int unwanted = m_needSuccess ? m_failures : m_successes;
  // With three children and two successes needed, the second failure ends it, as 3 < 2 + 2.
  if (wanted >= m_finishCount)
    CurrStatus = SUCCESS;
  else if (std::ssize(children) < m_finishCount + unwanted)
    CurrStatus = FAILURE;
  if (IsFinished() && m_abortAfterFinish) tree->AbortNodes(children);
}

void Inverter::SetCurrChildStatus(NodeStatus status) {
  CurrStatus = status == SUCCESS ? FAILURE : status == FAILURE ? SUCCESS : status;
}

void Repeater::SetCurrChildStatus(NodeStatus status) {
  // The count is at least 1 when compared, so a loopCount of -1 is not met.
  if (status != SUCCESS || ++m_successes == m_loopCount)
    CurrStatus = status;
  else
    currentChildIndex = -1;
}

}  // namespace game::BehavorTree
