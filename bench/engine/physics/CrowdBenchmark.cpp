// A full level's worth of colliders on a map of 32 by 32 tiles. To hold on one core: a step with all contacts
// told under 0.4 ms, 1,000 long rays under 6 ms.
#include <benchmark/benchmark.h>

#include "engine/base/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

// The side of the map. Tile() has the same 32 written out as whole numbers, so the two must change
// together.
constexpr float kMap = 32;

// Counts the contact calls of walkers and areas together.
int g_told = 0;

class Walker : public Component {
 public:
  void OnFixedStep() override {
    Transform& transform = GetTransform();
    // At 0.04 a step, a walker heading straight along one axis crosses the map in 800 steps.
    transform.Translate(direction * 0.04f, false);
    const Vec3 at = transform.Position();
    // Turns only after the edge is passed, and the next step leads back in: from 31.98 to 32.02,
    // then to 31.98 again.
    if (at.x < 0 || at.x > kMap) direction.x = -direction.x;
    if (at.z < 0 || at.z > kMap) direction.z = -direction.z;
  }
  void OnContactEnter(Collider&, Collider&) override { ++g_told; }
  void OnContactStay(Collider&, Collider&) override { ++g_told; }
  void OnContactExit(Collider&, Collider&) override { ++g_told; }
  Vec3 direction;
};

// Hears of coming and going but not of staying, so while a walker stands in an area only the
// walker's own OnContactStay counts.
class TrapArea : public Component {
 public:
  void OnContactEnter(Collider&, Collider&) override { ++g_told; }
  void OnContactExit(Collider&, Collider&) override { ++g_told; }
};

struct Crowd {
  Crowd() {
    World::Get().Reset();
    // A fixed seed gives the same crowd in each run. Another random draw in here would move
    // everything that is placed after it.
    Random::Seed(7);
    for (int i = 0; i < 1000; ++i) {
      auto& wall = Place("wall", Tile());
      wall.Add<RigidBody>().SetKinematic(true);
      wall.Add<BoxCollider>().SetSize({1, 3, 1});
    }
    for (int i = 0; i < 150; ++i) {
      auto& area = Place("area", Tile());
      area.Add<TrapArea>();
      auto& box = area.Add<BoxCollider>();
      // Two long on a tile of one, so it reaches half a tile into both neighbours along z.
      box.SetSize({1, 1, 2});
      box.SetTrigger(true);
    }
    for (int i = 0; i < 300; ++i) {
      auto& walker = Place("walker", Anywhere());
      walker.Add<RigidBody>().SetKinematic(true);
      auto& capsule = walker.Add<CapsuleCollider>();
      capsule.SetRadius(0.25f);
      capsule.SetTrigger(true);
      walker.Add<Walker>().direction = Way();
    }
    World::Get().Step(0.02);
  }
  ~Crowd() { World::Get().Reset(); }
  static SceneObject& Place(const char* name, Vec3 position) {
    auto& object = SceneObject::Create(name);
    object.GetTransform().SetPosition(position);
    return object;
  }
  Vec3 Anywhere() { return {Random::Range(0.0f, kMap), 0.5f, Random::Range(0.0f, kMap)}; }
  // The upper bound is left out, so the centres lie between 0.5 and 31.5. Two walls can share a
  // tile.
  Vec3 Tile() { return {Random::Range(0, 32) + 0.5f, 0.5f, Random::Range(0, 32) + 0.5f}; }
  Vec3 Way() { return Vec3(Random::Range(-1.0f, 1.0f), 0, Random::Range(-1.0f, 1.0f)).Normalized(); }
};

void CrowdStep(benchmark::State& state) {
  Crowd crowd;
  // Drops what was told during the step in the constructor, so the average covers the timed steps
  // only.
  g_told = 0;
  for (auto _ : state) World::Get().Step(0.02);
  state.counters["told"] = static_cast<double>(g_told) / static_cast<double>(state.iterations());
}
BENCHMARK(CrowdStep)->Unit(benchmark::kMillisecond);

// From side to side, through everything in the way.
void ThousandLongRays(benchmark::State& state) {
  Crowd crowd;
  std::vector<Ray> rays;
  for (int i = 0; i < 1000; ++i) {
    const Vec3 from = crowd.Anywhere(), to = crowd.Anywhere();
    const Vec3 way = (to - from).Normalized();
    // Starts 32 behind a point of the map and is cast over 64, so it ends 32 beyond that point.
    // Both points have the height 0.5, which keeps the ray level.
    rays.push_back({from - way * kMap, way});
  }
  // One buffer serves all the rays; found adds up the numbers returned.
  std::vector<RayHit> hits(100);
  size_t found = 0;
  for (auto _ : state)
    for (const Ray& ray : rays) found += Physics::RaycastAll(ray.origin, ray.direction, hits, 2 * kMap);
  state.counters["found"] = static_cast<double>(found) / static_cast<double>(state.iterations());
}
BENCHMARK(ThousandLongRays)->Unit(benchmark::kMillisecond);

void ThousandNearestHits(benchmark::State& state) {
  Crowd crowd;
  // The rays are drawn inside the loop: they differ from round to round, and the random numbers
  // are part of the time.
  for (auto _ : state)
    for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(Physics::Raycast(crowd.Anywhere(), crowd.Way()));
}
BENCHMARK(ThousandNearestHits)->Unit(benchmark::kMillisecond);

}  // namespace
