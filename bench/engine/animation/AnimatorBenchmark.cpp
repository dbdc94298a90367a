/*
 * Measures how long 300 animators that share one graph take to advance by 0.02 seconds. The graph
 * is read once from the YAML text, and MakeWalker builds for each animator the nodes that the
 * clip's channels move. Only Advance is timed: the world transforms are asked for between the
 * rounds while the clock stands still.
 */
#include "engine/animation/Animator.h"

#include <benchmark/benchmark.h>

#include "engine/animation/AnimatorGraph.h"
#include "engine/base/Yaml.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

// A walker of five nodes. Its graph looks for a reason to stop in every frame.
constexpr const char* kWalker = R"(
numbers: {MoveSpeed: 1, MoveOffset: 0}
triggers: [Attack, Die]
clips:
  Walk:
    loop: true
    channels:
      - {node: Body, property: position, keys: [[0, 0, 0.5, 0], [0.25, 0, 0.55, 0], [0.5, 0, 0.5, 0]]}
      - {node: Body/LeftArm, property: rotation, keys: [[0, 30, 0, 0], [0.25, -30, 0, 0], [0.5, 30, 0, 0]]}
      - {node: Body/RightArm, property: rotation, keys: [[0, -30, 0, 0], [0.25, 30, 0, 0], [0.5, -30, 0, 0]]}
      - {node: LeftLeg, property: rotation, keys: [[0, -40, 0, 0], [0.25, 40, 0, 0], [0.5, -40, 0, 0]]}
      - {node: RightLeg, property: rotation, keys: [[0, 40, 0, 0], [0.25, -40, 0, 0], [0.5, 40, 0, 0]]}
layers:
  Base:
    fromAny: [{to: Dead, when: Die}]
    states:
      Move:
        clip: Walk
        speedParameter: MoveSpeed
        offsetParameter: MoveOffset
        transitions: [{to: Attack, when: Attack, duration: 0.1}, {to: Idle, when: MoveSpeed = 0}]
      Attack: {transitions: [{to: Move}]}
      Idle: {transitions: [{to: Move, when: MoveSpeed > 0}]}
      Dead: {}
)";

// Names and nesting must match the channel paths in kWalker: the arms hang under Body, as in
// Body/LeftArm, and the legs directly under the walker.
Animator& MakeWalker(const std::shared_ptr<AnimatorGraph>& graph) {
  auto& walker = SceneObject::Create("Walker");
  auto& body = SceneObject::Create("Body", &walker.GetTransform());
  for (const char* name : {"LeftArm", "RightArm"}) SceneObject::Create(name, &body.GetTransform());
  for (const char* name : {"LeftLeg", "RightLeg"}) SceneObject::Create(name, &walker.GetTransform());
  auto& animator = walker.Add<Animator>();
  animator.graph = graph;
  return animator;
}

// To be under 0.3 ms.
void Advance300Animators(benchmark::State& state) {
  World::Get().Reset();
  auto graph = std::make_shared<AnimatorGraph>();
  YamlReader("Walker").Read(Yaml::Parse(kWalker, "Walker"), *graph);
  std::vector<Animator*> animators;
  for (int i = 0; i < 300; ++i) {
    animators.push_back(&MakeWalker(graph));
    // The offsets run from 0 to 299/300, so the walkers are spread over the clip instead of all
    // being at the same key. MoveSpeed stays at 1 and no trigger is set, so no condition for
    // leaving Move is met.
    animators.back()->SetFloat("MoveOffset", static_cast<float>(i) / 300);
  }
  for (auto _ : state) {
    for (Animator* animator : animators) animator->Advance(0.02f);
    // As somebody who draws or touches them does; it isn't the animators' work.
    state.PauseTiming();
    // Asks the direct children only, which are Body and the two legs; the arms are left out.
    for (Animator* animator : animators)
      for (Transform* child : animator->GetTransform().Children()) child->ToWorld();
    state.ResumeTiming();
  }
  World::Get().Reset();
}
BENCHMARK(Advance300Animators)->Unit(benchmark::kMicrosecond);

}  // namespace
