/*
 * Turns centre and size, both in the object's own space, into a world box; each setter marks the
 * old shape stale.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(BoxCollider);

void BoxCollider::SetCenter(Vec3 value) {
  center = value;
  MarkChanged();
}

void BoxCollider::SetSize(Vec3 value) {
  size = value;
  MarkChanged();
}

Shape BoxCollider::MakeShape() const {
  const Transform& transform = GetTransform();
  // Half sizes: size 2 at scale 3 gives 3.
  return Shape::Box(transform.TransformPoint(center), size * transform.WorldScale() / 2,
                    transform.Rotation());
}

}  // namespace engine
