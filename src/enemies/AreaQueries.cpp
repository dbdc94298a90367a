/*
 * Finds what lies in an area by sweeping a shape or casting rays, and gathers the components that
 * belong to the colliders hit. Circles and boxes are swept upwards, tubes along the caller's
 * direction, and a sector is put together from many rays. Every query writes to the one buffer
 * g_collectionHit, and a Hits span merely points into it. The Collections hold their own pointers
 * and so outlast the next query.
 */
#include "enemies/AreaQueries.h"

#include "core/GameFunction.h"
#include "enemies/EnemyController.h"
#include "engine/physics/Collider.h"
#include "traps/TrapBase.h"

namespace game {

namespace {

using Hits = std::span<const RayHit>;

// Its size limits the hits before they are filtered, so colliders without the wanted component use
// up places too.
std::array<RayHit, MAX_COLLECTION_COUNT> g_collectionHit;

int UnitLayers() {
  static const int layers = Layers::Mask({"Player"});
  return layers;
}

Hits SweepHits(const Shape& shape, Vec3 direction, float length, int layers) {
  // The physics returns how many hits it wrote, and the span is cut to these; what lies behind
  // them is left from earlier queries.
  return Hits(g_collectionHit).first(Physics::SweepAll(shape, direction, g_collectionHit, length, layers));
}

Hits RayHits(Vec3 start, Vec3 direction, float length, int layers) {
  return Hits(g_collectionHit).first(Physics::RaycastAll(start, direction, g_collectionHit, length, layers));
}

// The ball starts two radii below pos and ends around it. With radius 3 and pos at height 0, its
// centre goes from -6 to 0, which covers heights from -9 to 3.
Hits CircleHits(Vec3 pos, float radius, int layers) {
  return SweepHits(Shape::Ball(pos - Vec3::Up() * (2 * radius), radius), Vec3::Up(), 2 * radius, layers);
}

// A thin plate is moved through the box from bottom to top. With height 6 and pos at height 0, it
// goes from -3 to 3.
Hits BoxHits(Vec3 pos, float width, float length, float height, int layers) {
  return SweepHits(Shape::Box(pos - Vec3::Up() * (height / 2), {width / 2, 0.01f, length / 2}), Vec3::Up(),
                   height, layers);
}

template <class T>
Collection<T> BodiesOf(Hits hits) {
  Collection<T> found;
  // A body without a T adds nothing, as Add leaves out null.
  for (const RayHit& hit : hits) found.Add(hit.collider->BodyObject().Get<T>());
  return found;
}

}  // namespace

Collection<EnemyController> CircleCollection::Collect(Vec3 pos, float radius) {
  return BodiesOf<EnemyController>(CircleHits(pos, radius, UnitLayers()));
}

Collection<IDamageable> CircleCollection::CollectDamageable(Vec3 pos, float radius) {
  return BodiesOf<IDamageable>(CircleHits(pos, radius, Layers::kAll));
}

// Asks the collider for the component, where the circle and the tube ask its body object.
Collection<EnemyController> BoxCollection::Collect(Vec3 pos, float width, float length, float height) {
  Collection<EnemyController> found;
  for (const RayHit& hit : BoxHits(pos, width, length, height, UnitLayers()))
    found.Add(hit.collider->GetComponent<EnemyController>());
  return found;
}

Collection<SceneObject> BoxCollection::CollectObjects(Vec3 pos, float width, float length, int layers,
                                                      float height) {
  Collection<SceneObject> found;
  for (const RayHit& hit : BoxHits(pos, width, length, height, layers)) found.Add(&hit.collider->Owner());
  return found;
}

std::span<const RayHit> TubeCollection::CollectHits(Vec3 pos, float radius, float distance, Vec3 dir,
                                                    int layers) {
  return SweepHits(Shape::Ball(pos, radius), dir, distance, layers);
}

Collection<EnemyController> TubeCollection::Collect(Vec3 pos, float radius, float distance, Vec3 dir) {
  return BodiesOf<EnemyController>(CollectHits(pos, radius, distance, dir, UnitLayers()));
}

Collection<TrapBase> TubeCollection::CollectTrap(Vec3 pos, float radius, float distance, Vec3 dir) {
  static const int layers = Layers::Mask({"Prop"});
  Collection<TrapBase> found;
  // The search goes up through the parents, so a trap is also found by a collider on one of its
  // child objects.
  for (const RayHit& hit : CollectHits(pos, radius, distance, dir, layers))
    found.Add(hit.collider->GetComponentInParents<TrapBase>());
  return found;
}

Collection<IDamageable> TubeCollection::CollectDamageable(Vec3 pos, float radius, float distance, Vec3 dir,
                                                          int layers) {
  return BodiesOf<IDamageable>(CollectHits(pos, radius, distance, dir, layers));
}

Collection<EnemyController> RayCollection::CollectionEnemy(Vec3 pos, float distance, Vec3 direction) {
  return BodiesOf<EnemyController>(RayHits(pos, direction, distance, UnitLayers()));
}

Collection<IDamageable> SectorCollection::Collect(Vec3 pos, Vec3 forward, float angle, float radius,
                                                  float density, float height, int heightDensity) {
  // The upright axis at right angles to forward, about which the fan opens. Forward must not point
  // straight up or down, or the cross product is zero and gives no axis.
  const Vec3 axis = Cross(Cross(forward, Vec3::Up()), forward).Normalized();
  // Three layers over a height of 2 lie at 0, 1 and 2 above pos. A single layer stays at pos,
  // which also avoids a division by zero.
  const float spacing = heightDensity > 1 ? height / static_cast<float>(heightDensity - 1) : 0;
  Collection<IDamageable> found;
  for (int layer = 0; layer < heightDensity; ++layer) {
    const Vec3 start = pos + Vec3::Up() * (spacing * static_cast<float>(layer));
    // An angle of 60 with density 0.5 makes 30 rays, 2 degrees apart, from -30 to 28.
    for (float ray = 0; ray < angle * density; ++ray) {
      const Vec3 direction = GameFunction::Angle2Direction(forward, axis * (ray / density - angle / 2));
      for (IDamageable* target : BodiesOf<IDamageable>(RayHits(start, direction, radius, Layers::kAll)))
        if (std::ranges::count(found, target) == 0) found.Add(target);
    }
  }
  return found;
}

}  // namespace game
