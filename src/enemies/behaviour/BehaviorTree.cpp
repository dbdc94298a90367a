/*
 * Passes ticks from the root down and turns the children's answers into one for their parent. A
 * node that answered RUNNING is resumed without Initialize; one that ended begins anew. The
 * constructor hands the tree to every node before the first tick, because they reach the
 * blackboard and the body through that pointer.
 */
#include "enemies/behaviour/BehaviorTree.h"

#include "engine/scene/SceneObject.h"

namespace game::BT {

void Node::Abort() {
  Terminate(ABORTED);
  CurrStatus = ABORTED;
}

BehaviorTree::BehaviorTree(SceneObject& owner, NodePtr root)
    : transform(owner.GetTransform()), m_root(std::move(root)) {
  if (m_root) m_root->SetBT(*this);
}

void BehaviorTree::Update() {
  if (Active && m_root) m_root->Tick();
}

void Composite::SetBT(BehaviorTree& tree) {
  Node::SetBT(tree);
  for (const NodePtr& child : children) child->SetBT(tree);
}

// Children before the running one aren't asked again when it resumes. With no children the answer
// is goOn.
Node::Status Composite::TickWhile(Status goOn) {
  // Counted apart from the member: a child's work may tick the whole tree out of turn.
  for (unsigned i = IsRunning() ? currChildIndex : 0; i < children.size(); ++i) {
    const Status status = children[i]->Tick();
    if (status == goOn) continue;
    currChildIndex = i;
    return status;
  }
  return goOn;
}

Node::Status Parallel::Execute() {
  int successes = 0, failures = 0;
  for (const NodePtr& child : children) {
    const Status status = child->Tick();
    successes += status == SUCCESS;
    failures += status == FAILURE;
  }
  const int all = static_cast<int>(children.size());
  // Success is tested first: with counts of 1 and kAll, one success among three children wins over
  // two failures.
  if (successes >= (m_successCount == kAll ? all : m_successCount)) return SUCCESS;
  if (failures >= (m_failureCount == kAll ? all : m_failureCount)) return FAILURE;
  return RUNNING;
}

void Parallel::Terminate(Status) {
  for (const NodePtr& child : children)
    if (child->IsRunning()) child->Abort();
}

void Decorator::SetBT(BehaviorTree& tree) {
  Node::SetBT(tree);
  child->SetBT(tree);
}

Node::Status Inverter::Execute() {
  const Status status = child->Tick();
  return status == SUCCESS ? FAILURE : status == FAILURE ? SUCCESS : status;
}

Node::Status AlwaysSuccess::Execute() {
  child->Tick();
  return SUCCESS;
}

}  // namespace game::BT
