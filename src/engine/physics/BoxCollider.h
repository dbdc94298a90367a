/*
 * A box given by centre and full size in its object's space; by default a unit cube before
 * scaling.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class BoxCollider : public Collider {
 public:
  Vec3 Center() const { return center; }
  void SetCenter(Vec3 value);
  Vec3 Size() const { return size; }
  void SetSize(Vec3 value);

  FIELDS_EXTENDING(BoxCollider, Collider, center, size)

 private:
  Shape MakeShape() const override;
  Vec3 center;
  Vec3 size{1, 1, 1};
};

}  // namespace engine
