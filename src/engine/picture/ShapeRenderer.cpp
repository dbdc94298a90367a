/*
 * Works out where a solid shape stands in the world and hands it to the draw list, once or as a
 * left and right pair. Place is the base of it all: WorldBounds and AddTo take the same placements
 * from it, so the bounds follow what is drawn. A new way of moving or scaling the shape belongs in
 * Place, or the two drift apart.
 */
#include "engine/picture/ShapeRenderer.h"

#include "engine/picture/DrawList.h"
#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(ShapeRenderer)

Affine ShapeRenderer::Place(bool isSecond) const {
  const Affine& object = GetTransform().ToWorld();
  // The same result as the path below gives for no offset and no turn, without building a
  // rotation.
  if (offset == Vec3() && turn == Vec3())
    return {object.right * size.x, object.up * size.y, object.forward * size.z, object.origin};
  // Mirrors in the object's x: offset.x and the turns about y and z change sign, the turn about x
  // stays. An offset.x of 0.2 puts the pair at 0.2 and -0.2. The shape itself isn't mirrored, only
  // its placement.
  const float side = isSecond ? -1.0f : 1.0f;
  return object * Affine::Of({side * offset.x, offset.y, offset.z},
                             Quat::Euler({turn.x, side * turn.y, side * turn.z}), size);
}

Bounds ShapeRenderer::WorldBounds() const {
  Bounds own{{}, Vec3::One() / 2.0f};
  if (shape == ShapeKind::Mesh && mesh) own = mesh->GetBounds();
  // A turned box reaches along a world axis as far as its three axes add up to, hence the absolute
  // values. A unit box turned by 45 degrees about y reaches 0.707 * 0.5 + 0.707 * 0.5 = 0.707
  // along x.
  const auto reach = [&](float x, float y, float z) {
    return std::abs(x) * own.extents.x + std::abs(y) * own.extents.y + std::abs(z) * own.extents.z;
  };
  const auto boundsAt = [&](const Affine& place) -> Bounds {
    return {
        place.Point(own.center),
        {reach(place.right.x, place.up.x, place.forward.x), reach(place.right.y, place.up.y, place.forward.y),
         reach(place.right.z, place.up.z, place.forward.z)}};
  };
  Bounds bounds = boundsAt(Place());
  if (!paired) return bounds;
  const Bounds second = boundsAt(Place(true));
  bounds.Include(second.Min());
  bounds.Include(second.Max());
  return bounds;
}

void ShapeRenderer::AddTo(DrawList& list) const {
  // It grows with an object that is enlarged, but not with one that is stretched.
  const Affine& object = GetTransform().ToWorld();
  // The shortest axis decides: scales of 2, 2, 2 give 2, but 1, 5, 1 give 1.
  const float scale = std::sqrt(
      std::min({object.right.LengthSquared(), object.up.LengthSquared(), object.forward.LengthSquared()}));
  // More would make the tip of a slim cone wider than its foot.
  const float edge =
      shape == ShapeKind::Cone ? std::min(rounding, 0.15f * std::min(size.x, size.z)) : rounding;
  for (const bool isSecond : {false, true})
    if (!isSecond || paired)
      list.AddShape(*this, shape, mesh, Place(isSecond), edge * scale, color, glow, texture);
}

}  // namespace engine
