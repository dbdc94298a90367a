/*
 * Gives the collider a ball in world space; both setters call MarkChanged after storing, and
 * MakeShape reads the transform anew.
 */
#include "engine/physics/SphereCollider.h"

#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(SphereCollider);

void SphereCollider::SetCenter(Vec3 value) {
  center = value;
  MarkChanged();
}

void SphereCollider::SetRadius(float value) {
  radius = value;
  MarkChanged();
}

Shape SphereCollider::MakeShape() const {
  const Transform& transform = GetTransform();
  const Vec3 scale = transform.WorldScale();
  // Absolute values keep the radius positive in a mirrored object: scale (-2, 1, 1) and radius 0.5
  // give 1.
  const float largest = std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
  return Shape::Ball(transform.TransformPoint(center), radius * largest);
}

}  // namespace engine
