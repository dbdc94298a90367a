/*
 * Turns the tile's floored x and z into numbers that pick, once at creation, a tint and the one
 * child that stays active.
 */
#include "levelmap/tiles/TileVariety.h"

#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(TileVariety)

void TileVariety::OnCreate() {
  const Vec3 place = GetTransform().Position();
  const auto x = static_cast<uint32_t>(RoundToInt(std::floor(place.x)));
  const auto z = static_cast<uint32_t>(RoundToInt(std::floor(place.z)));
  uint32_t mixed = x * 0x9E3779B1u + z * 0x85EBCA77u;
  mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du >> 8;

  // Chequered with two colours, (3, 4) takes 7 % 2 = 1 and its neighbour (4, 4) takes 0.
  if (!colors.empty())
    for (ShapeRenderer* shape : Owner().GetAll<ShapeRenderer>())
      shape->color = shape->color * colors[(isChequered ? x + z : mixed) % colors.size()];
  if (!keepsOneChild) return;
  const size_t count = GetTransform().ChildCount();
  for (size_t i = 0; i < count; ++i) GetTransform().Child(i)->Owner().SetActive(i == (mixed >> 8) % count);
}

}  // namespace game
