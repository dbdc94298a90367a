// A general behaviour tree whose nodes lie in one list and are run from a stack, so that they can be paused,
// aborted and switched off. Units don't use it: theirs is in behaviour/.
#pragma once

#include <optional>
#include <set>

#include "enemies/flattree/FlatNodes.h"

namespace game::BehavorTree {

class ABlackboardData {
 public:
  virtual ~ABlackboardData() = default;
  virtual void Init() {}
  virtual void Reset() {}
  virtual void Destroy() {}
};

class Blackboard {
 public:
  // In place of those that it has.
  void Init(std::vector<std::shared_ptr<ABlackboardData>> blocks);
  // The first that is a T, or none.
  template <class T>
  T* Get() const {
    for (const auto& block : m_datas)
      if (T* found = dynamic_cast<T*>(block.get())) return found;
    return nullptr;
  }
  void Reset();
  void Destroy();

 private:
  std::vector<std::shared_ptr<ABlackboardData>> m_datas;
};

// It can be a node of another one.
class BehaviorTree : public ANode {
 public:
  // The first is the root. Gives the node's place.
  int AddNode(std::unique_ptr<ANode> node);
  void SetNodeParents(int index, std::vector<int> parentIndices);
  void SetNodeChildren(int index, std::vector<int> childIndices);
  bool IsNodeIndex(int index) const { return static_cast<size_t>(index) < m_nodes.size(); }
  ANode* GetNode(int index) const {
    return IsNodeIndex(index) ? m_nodes[static_cast<size_t>(index)].get() : nullptr;
  }

  // They, and all below them, run no more until Init.
  void AbortNodes(const std::vector<int>& indices);

  void Init() override { m_abortNodeIndices.clear(); }
  // Runs until all that is left is running, which goes on next time. Whatever the root answers it succeeds;
  // it runs while it waits for a paused node.
  NodeStatus Execute() override;
  void Reset() override;
  void Destroy() override;

  Blackboard blackboard;

 private:
  bool AreNodes(const std::vector<int>& indices, const char* message) const;
  // With what Execute has to end, if it has to.
  std::optional<NodeStatus> Process(ANode& node);
  NodeStatus Complain(const ANode& node) const;
  void PushChildren(ANode& node);
  void Bubble(ANode& node);
  void AbortNow(int index);
  void DestroyFrom(int index);

  std::vector<std::unique_ptr<ANode>> m_nodes;
  std::vector<int> m_processingNodesStack, m_processedNodesStack;
  std::set<int> m_abortNodeIndices, m_notifiedAbortIndices;
};

}  // namespace game::BehavorTree
