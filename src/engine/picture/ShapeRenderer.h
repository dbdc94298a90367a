// A solid shape: box, ball, cylinder, cone, capsule, plane, or a mesh of its own.
#pragma once

#include "engine/picture/Mesh.h"
#include "engine/picture/Renderer.h"

namespace engine {

// Each fills the box of the renderer's size. Planes lie flat and face upwards; quads stand and face
// backwards, towards a camera that looks forward.
enum class ShapeKind { Box, Ball, Cylinder, Cone, Capsule, Plane, Quad, Mesh };
ENUM_NAMES(ShapeKind, Box, Ball, Cylinder, Cone, Capsule, Plane, Quad, Mesh)

class ShapeRenderer : public Renderer {
 public:
  ShapeKind shape = ShapeKind::Box;
  Vec3 size{1, 1, 1};
  Vec3 offset, turn;       // from the object, so that one object can have several shapes; degrees
  Color color;             // on top of the material's
  Color glow{0, 0, 0, 1};  // light of its own
  float rounding = 0.06f;  // radius of the edges of boxes and cylinders
  bool paired = false;     // it is there twice, left and right, like eyes
  std::shared_ptr<Texture> texture;
  std::shared_ptr<Mesh> mesh;  // for ShapeKind::Mesh
  FIELDS_EXTENDING(ShapeRenderer, Renderer, shape, size, offset, turn, color, glow, rounding, paired, texture,
                   mesh)

  Bounds WorldBounds() const override;
  void AddTo(DrawList& list) const override;
  // Of a box of size 1, in the world; isSecond: of the other one of a pair.
  Affine Place(bool isSecond = false) const;
};

}  // namespace engine
