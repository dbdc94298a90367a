#pragma once

#include "engine/physics/Collider.h"

namespace engine {

enum class CapsuleAxis { X, Y, Z };
ENUM_NAMES(CapsuleAxis, X, Y, Z)

// A cylinder with a half ball at each end; the height counts the balls in. The scale along the axis stretches
// the height, the larger of the other two the radius.
class CapsuleCollider : public Collider {
 public:
  Vec3 Center() const { return center; }
  void SetCenter(Vec3 value);
  float Radius() const { return radius; }
  void SetRadius(float value);
  float Height() const { return height; }
  void SetHeight(float value);
  CapsuleAxis Axis() const { return axis; }
  void SetAxis(CapsuleAxis value);

  FIELDS_EXTENDING(CapsuleCollider, Collider, center, radius, height, axis)

 private:
  Shape MakeShape() const override;
  Vec3 center;
  float radius = 0.5f;
  float height = 1;
  CapsuleAxis axis = CapsuleAxis::Y;
};

}  // namespace engine
