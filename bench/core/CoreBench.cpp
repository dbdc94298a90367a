/*
 * Measures three costs of the core: a typed event sent to ten listeners, an attribute read through
 * GlobalInfos, and a frame in which timers and chains only wait. The managers are singletons
 * shared by the benchmarks, so each one clears away at its end what it has added.
 */
#include <benchmark/benchmark.h>

#include "core/ChainScheduler.h"
#include "core/EventIds.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/TimeManager.h"
#include "engine/scene/World.h"

using namespace game;

namespace {

struct Beat {
  int value = 0;
};
struct Listener {
  int sum = 0;
  void OnBeat(const Beat& beat) { sum += beat.value; }
};

void TypedDispatchToTenHandlers(benchmark::State& state) {
  auto& bus = EventManager_::Instance();
  std::array<Listener, 10> listeners;
  // The bus gets the address of each listener, so RemoveEvent has to come before the array goes
  // out of scope.
  for (Listener& listener : listeners) bus.AddEventListener<Beat>({&listener, &Listener::OnBeat});
  for (auto _ : state) bus.DispatchEvent(Beat{1});
  benchmark::DoNotOptimize(listeners[9].sum);
  bus.RemoveEvent<Beat>();
}
BENCHMARK(TypedDispatchToTenHandlers);

void AttributeRead(benchmark::State& state) {
  auto& bus = EventManager::Instance();
  int coins = 5;
  // Answers 5 whatever attribute number it is given. It refers to the local coins and must be
  // removed before the function returns.
  bus.AddEventListener(LevelLogicEvent_::GetValue_int, [&](int) { return coins; });
  for (auto _ : state) benchmark::DoNotOptimize(GlobalInfos::Get<int>(LevelLogicAttribute::Coins));
  bus.RemoveEvent(LevelLogicEvent_::GetValue_int);
}
BENCHMARK(AttributeRead);

// A frame in which 10,000 timers and 2,000 chains wait.
void TimersAndChains(benchmark::State& state) {
  World::Get().Reset();
  auto& time = TimeManager::Instance();
  auto& chains = ChainScheduler::Instance();
  for (int i = 0; i < 10000; ++i)
    time.AddTimer(
        1e9f, [](float) {}, -1, i % 2 == 0);
  for (int i = 0; i < 2000; ++i) Operation::StartChain(RepeatType::Fixed).Wait(1e9f).Append([] {});
  // A whole step runs before the timing. The loop then calls the managers directly, which keeps
  // the rest of the world out of the figure.
  World::Get().Step(0.02);
  for (auto _ : state) {
    time.OnFrame();
    chains.OnFixedStep();
    chains.OnFrame();
    chains.OnLateFrame();
  }
  World::Get().Reset();
}
BENCHMARK(TimersAndChains)->Unit(benchmark::kMicrosecond);

}  // namespace
