#include "engine/picture/ShapeRenderer.h"

#include "engine/picture/DrawList.h"
#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(ShapeRenderer)

Bounds ShapeRenderer::WorldBounds() const {
  Bounds local{{}, size / 2.0f};
  if (shape == Shape::Mesh && mesh) {
    const Bounds own = mesh->GetBounds();
    local = {own.center * size, own.extents * size};
  }
  const Affine& world = GetTransform().ToWorld();
  const auto reach = [&](float x, float y, float z) {
    return std::abs(x) * local.extents.x + std::abs(y) * local.extents.y + std::abs(z) * local.extents.z;
  };
  return {
      world.Point(local.center),
      {reach(world.right.x, world.up.x, world.forward.x), reach(world.right.y, world.up.y, world.forward.y),
       reach(world.right.z, world.up.z, world.forward.z)}};
}

void ShapeRenderer::AddTo(DrawList& list) const {
  Affine place = GetTransform().ToWorld();
  place.right *= size.x;
  place.up *= size.y;
  place.forward *= size.z;
  list.AddShape(*this, shape, mesh, place, rounding, color, glow, texture);
}

}  // namespace engine
