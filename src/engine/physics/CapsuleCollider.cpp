/*
 * Turns centre, radius, height and axis into a world capsule, given by the centres of its two end
 * balls.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(CapsuleCollider);

void CapsuleCollider::SetCenter(Vec3 value) {
  center = value;
  MarkChanged();
}

void CapsuleCollider::SetRadius(float value) {
  radius = value;
  MarkChanged();
}

void CapsuleCollider::SetHeight(float value) {
  height = value;
  MarkChanged();
}

void CapsuleCollider::SetAxis(CapsuleAxis value) {
  axis = value;
  MarkChanged();
}

Shape CapsuleCollider::MakeShape() const {
  const Transform& transform = GetTransform();
  const Quat rotation = transform.Rotation();
  const Vec3 scale = transform.WorldScale();
  float along = std::abs(scale.x), across = std::abs(scale.y), other = std::abs(scale.z);
  Vec3 direction = rotation.Right();
  if (axis != CapsuleAxis::X) {
    // Leaves the two scales across the axis in the other variables: for Y, scales 1, 2, 3 become
    // along 2, across 1, other 3.
    std::swap(along, axis == CapsuleAxis::Y ? across : other);
    direction = axis == CapsuleAxis::Y ? rotation.Up() : rotation.Forward();
  }
  const float worldRadius = std::abs(radius) * std::max(across, other);
  // From the middle to a ball's centre: height 4 and radius 0.5 unscaled give 1.5. Too small a
  // height gives 0, a ball.
  const float reach = std::max(std::abs(height) * along / 2 - worldRadius, 0.0f);
  const Vec3 middle = transform.TransformPoint(center), half = direction * reach;
  return Shape::Capsule(middle - half, middle + half, worldRadius);
}

}  // namespace engine
