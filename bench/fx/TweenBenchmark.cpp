/*
 * Times one step of the world while 1000 looping tweens run, and the short life of a single tween
 * from its start to its end.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "fx/tweens/TransformTweenExtension.h"

using namespace game;

namespace {

void FrameWithThousandTweens(benchmark::State& state) {
  for (int i = 0; i < 1000; ++i)
    DoTranslate(SceneObject::Create("Card").GetTransform(), {1, 2, 3}, 0.5f, TweenMode::Smooth)
        .SetLoopTimes(-1);
  for (auto _ : state) World::Get().Step(0.02);
  World::Get().Reset();
}
BENCHMARK(FrameWithThousandTweens)->Unit(benchmark::kMicrosecond);

void StartAndFinishTween(benchmark::State& state) {
  Transform& card = SceneObject::Create("Card").GetTransform();
  for (auto _ : state) {
    // The tween lasts 0.01 s, so one step of 0.02 s outruns it.
    DoScale(card, {2, 2, 2}, 0.01f);
    World::Get().Step(0.02);
    World::Get().Step(0.02);
  }
  World::Get().Reset();
}
BENCHMARK(StartAndFinishTween);

}  // namespace
