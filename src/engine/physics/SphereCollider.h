#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// Stays round: the largest of the object's three scales holds.
class SphereCollider : public Collider {
 public:
  Vec3 Center() const { return center; }
  void SetCenter(Vec3 value);
  float Radius() const { return radius; }
  void SetRadius(float value);

  FIELDS_EXTENDING(SphereCollider, Collider, center, radius)

 private:
  Shape MakeShape() const override;
  Vec3 center;
  float radius = 0.5f;
};

}  // namespace engine
