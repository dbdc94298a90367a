/*
 * Holds a pose relative to the parent and derives the world matrix from it. Changes to the local
 * pose only mark the transform and what was built on it; FindWorld rebuilds the matrix later from
 * the parent's. Setters in world space convert to the parent's space and end in the local setters,
 * so that the marking happens in one place. A change of parent runs through Detach and then
 * Attach, which keep the sibling lists and the marks in step and send the notices.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/WorldState.h"

namespace engine {

REGISTER_CLASS(Transform);

namespace {
// A scale of 0 has flattened the axis and cannot be undone; the answer is then 0 instead of an
// infinity or NaN.
float Undo(float value, float scale) { return scale == 0 ? 0 : value / scale; }
Vec3 Undo(Vec3 value, Vec3 scale) {
  return {Undo(value.x, scale.x), Undo(value.y, scale.y), Undo(value.z, scale.z)};
}
}  // namespace

void Transform::FindWorld() const {
  const Affine local = Affine::Of(m_position, m_rotation, m_scale);
  m_world = m_parent ? m_parent->ToWorld() * local : local;
  // Lets MarkMoved know that a child's matrix rests on this parent and must be marked with it.
  if (m_parent) m_parent->m_isBuiltOn = true;
  m_moved = false;
  ++m_worldVersion;
}

unsigned Transform::WorldVersion() const {
  ToWorld();
  return m_worldVersion;
}

// Below a transform that is marked, all are marked already.
void Transform::MarkMoved() {
  if (m_moved) return;
  m_moved = true;
  for (Component* listener : m_listeners) listener->OnMoved();
  // When no child has rebuilt its matrix since the last walk, the children still carry their marks
  // and the walk can stop here.
  if (std::exchange(m_isBuiltOn, false))
    for (Transform* child : m_children) child->MarkMoved();
}

Quat Transform::Rotation() const { return m_parent ? m_parent->Rotation() * m_rotation : m_rotation; }

// Multiplied axis by axis, without regard to rotations in between: 2 above 3 gives 6 on that axis.
Vec3 Transform::WorldScale() const { return m_parent ? m_parent->WorldScale() * m_scale : m_scale; }

void Transform::SetPosition(Vec3 position) {
  SetLocalPosition(m_parent ? m_parent->InverseTransformPoint(position) : position);
}

void Transform::SetRotation(Quat rotation) {
  SetLocalRotation(m_parent ? m_parent->Rotation().Inverse() * rotation : rotation);
}

void Transform::SetPositionAndRotation(Vec3 position, Quat rotation) {
  SetPosition(position);
  SetRotation(rotation);
}

void Transform::SetLocalPosition(Vec3 position) {
  m_position = position;
  MarkMoved();
}

void Transform::SetLocalRotation(Quat rotation) {
  m_rotation = rotation;
  MarkMoved();
}

void Transform::SetLocalScale(Vec3 scale) {
  m_scale = scale;
  MarkMoved();
}

void Transform::Translate(Vec3 by, bool alongOwnAxes) {
  SetPosition(Position() + (alongOwnAxes ? Rotation() * by : by));
}

void Transform::Rotate(Vec3 degrees, bool aboutOwnAxes) {
  const Quat turn = Quat::Euler(degrees);
  // A turn on the right of the product is about the transform's own axes, one on the left about
  // the world's. Normalizing keeps rounding errors from piling up over many turns.
  if (aboutOwnAxes)
    SetLocalRotation((m_rotation * turn).Normalized());
  else
    SetRotation((turn * Rotation()).Normalized());
}

void Transform::RotateAround(Vec3 point, Vec3 axis, float degrees) {
  const Quat turn = Quat::AngleAxis(degrees, axis);
  // Both arguments are worked out from the old pose before either is set. Half a turn about the
  // vertical axis through (1, 0, 0) takes (3, 0, 0) to (-1, 0, 0).
  SetPositionAndRotation(point + turn * (Position() - point), (turn * Rotation()).Normalized());
}

void Transform::SetForward(Vec3 direction) {
  if (direction.Normalized() != Vec3()) SetRotation(Quat::LookRotation(direction));
}

void Transform::SetUp(Vec3 direction) {
  if (direction.Normalized() != Vec3()) SetRotation(Quat::FromTo(Vec3::Up(), direction));
}

void Transform::LookAt(Vec3 point, Vec3 up) {
  const Vec3 way = point - Position();
  if (way.Normalized().LengthSquared() > 0) SetRotation(Quat::LookRotation(way, up));
}

Vec3 Transform::InverseTransformPoint(Vec3 world) const {
  const Vec3 inParent = m_parent ? m_parent->InverseTransformPoint(world) : world;
  // Undone in reverse order: position, rotation, scale. Without parent or rotation, at x = 4 with
  // scale 2, world x = 10 becomes (10 - 4) / 2 = 3.
  return Undo(m_rotation.Inverse() * (inParent - m_position), m_scale);
}

Vec3 Transform::InverseTransformVector(Vec3 world) const {
  const Vec3 inParent = m_parent ? m_parent->InverseTransformVector(world) : world;
  return Undo(m_rotation.Inverse() * inParent, m_scale);
}

// The list it stands in. A template's root stands alone.
std::vector<Transform*>& Transform::Siblings() const {
  // Emptied at each use, so callers may erase from it or add to it without effect on other
  // templates.
  static std::vector<Transform*> alone;
  auto& state = detail::TheState();
  if (m_parent) return m_parent->m_children;
  if (m_owner->m_isTemplate) return alone = {};
  return m_owner->m_kept ? state.keptRoots : state.roots;
}

void Transform::Detach() {
  // Must come before the parent is cleared, since Siblings picks the list by m_parent.
  std::erase(Siblings(), this);
  if (Transform* parent = std::exchange(m_parent, nullptr)) parent->OnChildrenChanged();
}

void Transform::Attach(Transform* parent) {
  m_parent = parent;
  Siblings().push_back(this);
  m_moved = false;  // so that all below are marked
  MarkMoved();
  OnParentChanged();
  if (parent) parent->OnChildrenChanged();
}

void Transform::SetParent(Transform* parent, bool keepWorldPose) {
  if (parent == m_parent || !IsAlive()) return;
  // IsChildOf counts the transform itself, so this refuses both a cycle and being one's own
  // parent.
  if (parent && (!parent->IsAlive() || parent->IsChildOf(*this))) return;
  // Nothing crosses between templates and the scene. No parent counts as the scene, so a part of a
  // template cannot be made a root here.
  if (m_owner->m_isTemplate != (parent && parent->m_owner->m_isTemplate)) return;
  // Read before Detach, after which the same calls would answer without the old parent.
  const Vec3 position = Position(), scale = WorldScale();
  const Quat rotation = Rotation();
  Detach();
  Attach(parent);
  if (keepWorldPose) {
    // Written directly; SetRotation below does the marking. A world scale of 6 below a parent of 2
    // becomes 3.
    m_scale = parent ? Undo(scale, parent->WorldScale()) : scale;
    SetRotation(rotation);
    SetPosition(position);
  }
  if (detail::TheState().copying == 0) m_owner->UpdateActive();
}

Transform& Transform::Root() {
  Transform* root = this;
  while (root->m_parent) root = root->m_parent;
  return *root;
}

bool Transform::IsChildOf(const Transform& ancestor) const {
  for (const Transform* at = this; at; at = at->m_parent)
    if (at == &ancestor) return true;
  return false;
}

size_t Transform::SiblingIndex() const {
  const auto& siblings = Siblings();
  return static_cast<size_t>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Transform::SetSiblingIndex(size_t index) {
  auto& siblings = Siblings();
  std::erase(siblings, this);
  // Counts places after the removal: in A, B, C, index 2 for A gives B, C, A. Larger indices mean
  // the end.
  index = std::min(index, siblings.size());
  siblings.insert(siblings.begin() + static_cast<ptrdiff_t>(index), this);
  if (m_parent) m_parent->OnChildrenChanged();
}

Transform* Transform::Find(std::string_view path) {
  if (path.empty()) return this;
  for (Transform* child : m_children) {
    const std::string& name = child->Owner().Name();
    if (!path.starts_with(name)) continue;
    if (path.size() == name.size()) return child;
    // For "Arm/Hand", a child "Ar" fits the beginning but is passed over, as no slash follows.
    // When the rest is not found below one "Arm", later siblings of that name are tried too.
    if (path[name.size()] != '/') continue;
    if (Transform* found = child->Find(path.substr(name.size() + 1))) return found;
  }
  return nullptr;
}

// Depth-first, so a match deep below the first child wins over the second child itself.
Transform* Transform::FindDeep(std::string_view name) {
  for (Transform* child : m_children) {
    if (child->Owner().Name() == name) return child;
    if (Transform* found = child->FindDeep(name)) return found;
  }
  return nullptr;
}

}  // namespace engine
