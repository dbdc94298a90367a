// Where an object is, and its place in the tree of objects.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Transform : public Component {
 public:
  // In the world.
  Vec3 Position() const { return ToWorld().origin; }
  Quat Rotation() const;
  Vec3 EulerAngles() const { return Rotation().EulerAngles(); }
  Vec3 WorldScale() const;
  void SetPosition(Vec3 position);
  void SetRotation(Quat rotation);
  void SetEulerAngles(Vec3 degrees) { SetRotation(Quat::Euler(degrees)); }
  void SetPositionAndRotation(Vec3 position, Quat rotation);

  // Relative to the parent.
  Vec3 LocalPosition() const { return m_position; }
  Quat LocalRotation() const { return m_rotation; }
  Vec3 LocalEulerAngles() const { return m_rotation.EulerAngles(); }
  Vec3 LocalScale() const { return m_scale; }
  virtual void SetLocalPosition(Vec3 position);
  void SetLocalRotation(Quat rotation);
  void SetLocalEulerAngles(Vec3 degrees) { SetLocalRotation(Quat::Euler(degrees)); }
  void SetLocalScale(Vec3 scale);

  Vec3 Right() const { return Rotation().Right(); }
  Vec3 Up() const { return Rotation().Up(); }
  Vec3 Forward() const { return Rotation().Forward(); }
  // Both set the whole rotation, and ignore a direction without length.
  void SetForward(Vec3 direction);
  void SetUp(Vec3 direction);

  void Translate(Vec3 by, bool alongOwnAxes = true);
  void Rotate(Vec3 degrees, bool aboutOwnAxes = true);
  void RotateAround(Vec3 point, Vec3 axis, float degrees);
  void LookAt(Vec3 point, Vec3 up = Vec3::Up());

  // From this transform's space to the world and back. A scale of 0 maps back to 0.
  Vec3 TransformPoint(Vec3 local) const { return ToWorld().Point(local); }
  Vec3 TransformVector(Vec3 local) const { return ToWorld().Vector(local); }
  Vec3 TransformDirection(Vec3 local) const { return Rotation() * local; }
  Vec3 InverseTransformPoint(Vec3 world) const;
  Vec3 InverseTransformVector(Vec3 world) const;
  Vec3 InverseTransformDirection(Vec3 world) const { return Rotation().Inverse() * world; }

  // The whole map to the world, and a number that changes whenever it does.
  const Affine& ToWorld() const {
    if (m_moved) FindWorld();
    return m_world;
  }
  unsigned WorldVersion() const;

  Transform* Parent() const { return m_parent; }
  // Last among the parent's children, or a root of the scene for none. Keeps the pose in the world, or the
  // local values. A parent below this transform is refused.
  void SetParent(Transform* parent, bool keepWorldPose = true);
  Transform& Root();
  bool IsChildOf(const Transform& ancestor) const;  // also of itself

  size_t ChildCount() const { return m_children.size(); }
  Transform* Child(size_t index) const { return index < m_children.size() ? m_children[index] : nullptr; }
  // In sibling order. Copy it before changing the tree.
  const std::vector<Transform*>& Children() const { return m_children; }
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  void SetAsFirstSibling() { SetSiblingIndex(0); }
  void SetAsLastSibling() { SetSiblingIndex(SIZE_MAX); }

  // By path with "/", inactive ones too; the empty path is this transform itself.
  Transform* Find(std::string_view path);
  // Depth-first below this transform, by exact name.
  Transform* FindDeep(std::string_view name);

 protected:
  // After the parent, or in a copy the own values, have been set.
  virtual void OnParentChanged() {}
  // A child has come, gone, moved among its siblings, or been switched on or off.
  virtual void OnChildrenChanged() {}
  void MarkMoved();
  Vec3 m_position;

 private:
  friend class SceneObject;
  friend class World;
  friend class Copier;

  void FindWorld() const;
  std::vector<Transform*>& Siblings() const;
  void Detach();
  void Attach(Transform* parent);

  Quat m_rotation;
  Vec3 m_scale{1, 1, 1};
  Transform* m_parent = nullptr;
  std::vector<Transform*> m_children;

  mutable Affine m_world;
  mutable unsigned m_worldVersion = 0;
  mutable bool m_moved = true;          // m_world has to be computed again
  bool m_isBuiltOn = false;             // a child's m_world may be up to date
  std::vector<Component*> m_listeners;  // those of the object that have the hook OnMoved
};

}  // namespace engine
