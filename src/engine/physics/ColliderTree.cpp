#include "engine/physics/ColliderTree.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <deque>
#include <limits>
#include <vector>

#include "engine/physics/ToBullet.h"

namespace engine {

namespace {

btDbvtVolume VolumeOf(const Bounds& bounds) {
  return btDbvtVolume::FromCE(ToBullet(bounds.center), ToBullet(bounds.extents));
}

Collider& ColliderOf(const btDbvtNode& leaf) { return *static_cast<Collider*>(leaf.data); }

// A box that moves along a line, against the boxes of the tree.
struct Path {
  btVector3 high, low, inverse;  // the box's far and near corner at the start; 1 / direction
  void* context;
  float (*visit)(void*, Collider&);
  float length;

  // Where it meets the box; endless when it doesn't.
  float Enter(const btDbvtVolume& box) const {
    const btVector3 a = (box.Mins() - high) * inverse, b = (box.Maxs() - low) * inverse;
    const float enter = std::max(std::max(std::min(a.x(), b.x()), std::min(a.y(), b.y())),
                                 std::max(std::min(a.z(), b.z()), 0.0f));
    const float leave = std::min(std::min(std::max(a.x(), b.x()), std::max(a.y(), b.y())),
                                 std::min(std::max(a.z(), b.z()), length));
    return enter <= leave ? enter : std::numeric_limits<float>::infinity();
  }

  void Walk(const btDbvtNode& node) {
    if (node.isleaf()) {
      length = std::min(length, visit(context, ColliderOf(node)));  // it may say: endless
      return;
    }
    const btDbvtNode* near = node.childs[0];
    const btDbvtNode* far = node.childs[1];
    float nearEnter = Enter(near->volume), farEnter = Enter(far->volume);
    if (farEnter < nearEnter) {
      std::swap(near, far);
      std::swap(nearEnter, farEnter);
    }
    if (nearEnter <= length) Walk(*near);
    if (farEnter <= length) Walk(*far);
  }
};

}  // namespace

struct ColliderTree::Leaf {
  Tree* home;
  btDbvtNode* node;
};

struct ColliderTree::Tree {
  btDbvt leaves;
  int changes = 0;           // leaves added since the tree was last balanced
  std::deque<Leaf> memory;   // for leaves, which keep their places in it
  std::vector<Leaf*> spare;  // of that
};

ColliderTree::ColliderTree() : m_tree(std::make_unique<Tree>()) {}
ColliderTree::~ColliderTree() = default;

ColliderTree::Leaf* ColliderTree::Place(Leaf* leaf, Collider& collider, const Bounds& bounds) {
  const Vec3 sum = bounds.center + bounds.extents;
  if (!std::isfinite(sum.x + sum.y + sum.z)) {
    Remove(leaf);
    return nullptr;
  }
  btDbvtVolume volume = VolumeOf(bounds);
  if (leaf && leaf->home == m_tree.get()) {
    if (NotEqual(leaf->node->volume, volume)) m_tree->leaves.update(leaf->node, volume);
    return leaf;
  }
  Remove(leaf);  // from another layer's tree
  if (m_tree->spare.empty()) m_tree->spare.push_back(&m_tree->memory.emplace_back());
  leaf = m_tree->spare.back();
  m_tree->spare.pop_back();
  *leaf = {m_tree.get(), m_tree->leaves.insert(volume, &collider)};
  // Leaves that come in rows, like the tiles of a map, make a tree as deep as the row is long.
  if (++m_tree->changes > 32 + m_tree->leaves.m_leaves / 2) {
    m_tree->leaves.optimizeTopDown(2);
    m_tree->changes = 0;
  }
  return leaf;
}

void ColliderTree::Remove(Leaf* leaf) {
  if (!leaf) return;
  leaf->home->leaves.remove(leaf->node);
  leaf->home->spare.push_back(leaf);
}

void ColliderTree::VisitNear(const Bounds& bounds, void* context, void (*visit)(void*, Collider&)) const {
  struct Walker {
    btDbvtVolume volume;
    void* context;
    void (*visit)(void*, Collider&);
    void Walk(const btDbvtNode& node) const {
      if (!Intersect(node.volume, volume)) return;
      if (node.isleaf()) return visit(context, ColliderOf(node));
      Walk(*node.childs[0]);
      Walk(*node.childs[1]);
    }
  };
  if (m_tree->leaves.m_root) Walker{VolumeOf(bounds), context, visit}.Walk(*m_tree->leaves.m_root);
}

void ColliderTree::VisitAlong(const Bounds& bounds, Vec3 direction, float length, void* context,
                              float (*visit)(void*, Collider&)) const {
  // Without an infinite value that 0 could turn into "not a number".
  const auto invert = [](float x) { return std::abs(x) < 1e-12f ? 1e12f : 1 / x; };
  Path path{ToBullet(bounds.Max()),
            ToBullet(bounds.Min()),
            {invert(direction.x), invert(direction.y), invert(direction.z)},
            context,
            visit,
            std::min(length, std::numeric_limits<float>::max())};
  const btDbvtNode* root = m_tree->leaves.m_root;
  if (root && path.Enter(root->volume) <= path.length) path.Walk(*root);
}

}  // namespace engine
