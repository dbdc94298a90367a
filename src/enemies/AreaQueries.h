// Who and what is in an area:
//
//   for (EnemyController* enemy : CircleCollection::Collect(position, radius)) enemy->GetDamage(damage,
//   this);
//
// An answer is a value that needs no memory from the heap, so whoever walks it may ask again meanwhile. It
// holds what the first hundred colliders belong to, nearest first; who is hit on two colliders is in it
// twice.
#pragma once

#include <array>
#include <span>

#include "core/Game.h"
#include "engine/physics/Physics.h"

namespace game {

class EnemyController;
class IDamageable;
class TrapBase;

constexpr size_t MAX_COLLECTION_COUNT = 100;

template <class T>
class Collection {
 public:
  Collection() {}  // leaves the unused places alone
  // None, and what doesn't fit any more, is left out.
  void Add(T* entry) {
    if (entry && m_count < MAX_COLLECTION_COUNT) m_entries[m_count++] = entry;
  }
  size_t size() const { return m_count; }
  bool empty() const { return m_count == 0; }
  T* operator[](size_t index) const { return m_entries[index]; }
  T* const* begin() const { return m_entries.data(); }
  T* const* end() const { return begin() + m_count; }

 private:
  std::array<T*, MAX_COLLECTION_COUNT> m_entries;
  size_t m_count = 0;
};

// A ball around pos, and what lies up to two radii below it.
struct CircleCollection {
  static Collection<EnemyController> Collect(Vec3 pos, float radius);
  static Collection<IDamageable> CollectDamageable(Vec3 pos, float radius);
};

// A box around pos whose width lies along x and whose length lies along z.
struct BoxCollection {
  static Collection<EnemyController> Collect(Vec3 pos, float width, float length, float height);
  // The colliders' own objects.
  static Collection<SceneObject> CollectObjects(Vec3 pos, float width, float length, int layers,
                                                float height);
};

// A ball that is moved from pos along dir.
struct TubeCollection {
  static Collection<EnemyController> Collect(Vec3 pos, float radius, float distance, Vec3 dir);
  static Collection<TrapBase> CollectTrap(Vec3 pos, float radius, float distance, Vec3 dir);
  static Collection<IDamageable> CollectDamageable(Vec3 pos, float radius, float distance, Vec3 dir,
                                                   int layers);
  // The hits themselves, good until the next query.
  static std::span<const RayHit> CollectHits(Vec3 pos, float radius, float distance, Vec3 dir, int layers);
};

struct RayCollection {
  static Collection<EnemyController> CollectionEnemy(Vec3 pos, float distance, Vec3 direction);
};

// A fan of rays around forward: density of them for each degree, in heightDensity layers from pos upwards.
// Nobody is in it twice.
struct SectorCollection {
  static Collection<IDamageable> Collect(Vec3 pos, Vec3 forward, float angle, float radius, float density,
                                         float height, int heightDensity);
};

}  // namespace game
