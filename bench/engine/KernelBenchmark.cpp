// The engine's own costs, with what each must stay under on one core of a plain machine.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/device/Application.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

// With an empty OnFrame, a step over many of these costs what the engine spends on reaching them.
class Idle : public Component {
 public:
  int value = 1;
  // Lets a template set the value by name, as the text "Idle: {value: 5}" further down does; the
  // class has to be registered for its own name to be found.
  FIELDS(Idle, value)
  void OnFrame() override {}
};
REGISTER_CLASS(Idle);

// Not a Component itself: an object can be asked for a Speaker only because Robot is both.
struct Speaker {
  virtual ~Speaker() = default;
  virtual int Speak() = 0;
};
class Robot : public Component, public Speaker {
 public:
  int Speak() override { return 1; }
};

// A clean world and an empty data folder for each benchmark.
class Stage {
 public:
  Stage() {
    World::Get().Reset();
    std::string folder = (std::filesystem::temp_directory_path() / "bench-XXXXXX").string();
    // mkdtemp replaces the six X in the string itself, so afterwards folder holds the real name.
    if (!mkdtemp(folder.data())) std::abort();
    Application::SetDataFolder(folder);
  }
  ~Stage() {
    World::Get().Reset();
    // Deletes whatever DataFolder names at this moment, so a benchmark must not point it elsewhere
    // while its Stage lives.
    std::filesystem::remove_all(Application::DataFolder());
  }
};

}  // namespace

// Under 0.3 ms.
static void StepOf10000Components(benchmark::State& state) {
  const Stage stage;
  for (int i = 0; i < 10'000; ++i) SceneObject::Create("idle").Add<Idle>();
  for (auto _ : state) World::Get().Step(0.001);
}
BENCHMARK(StepOf10000Components)->Unit(benchmark::kMillisecond);

// Under 10 us for each copy; their destruction is part of it.
static void CopyOfTemplateWith10Nodes(benchmark::State& state) {
  const Stage stage;
  std::string text = "class: ObjectTemplate\nIdle: {value: 5}\nchildren:\n";
  // Parts 1 to 9 and the root make the ten nodes.
  for (int i = 1; i < 10; ++i) text += "  Part " + std::to_string(i) + ": {Idle: {value: 7}}\n";
  Assets::Write("Machine", text);
  const auto machine = Assets::Load<ObjectTemplate>("Machine");
  constexpr int kCopies = 100;
  for (auto _ : state) {
    for (int i = 0; i < kCopies; ++i) Destroy(&machine->Copy());
    World::Get().Step(0.001);
  }
  // As an inverted rate this gives the time for one copy: a round of 100 copies that takes 1 ms
  // shows as 10 us.
  state.counters["one copy"] = benchmark::Counter(static_cast<double>(state.iterations() * kCopies),
                                                  benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(CopyOfTemplateWith10Nodes)->Unit(benchmark::kMicrosecond);

// Under 50 ns.
static void ComponentByInterface(benchmark::State& state) {
  const Stage stage;
  SceneObject& object = SceneObject::Create("robot");
  // Gives the object a component that is no Speaker beside the one that is.
  object.Add<Idle>();
  object.Add<Robot>();
  for (auto _ : state) benchmark::DoNotOptimize(object.Get<Speaker>());
}
BENCHMARK(ComponentByInterface);

// Under 0.2 ms.
static void FrameWith10000WaitingRoutines(benchmark::State& state) {
  const Stage stage;
  SceneObject& object = SceneObject::Create("sleeper");
  // The wait of 1e9 seconds never ends within the run, so no routine is resumed and only the
  // waiting costs.
  const auto sleep = []() -> Routine { co_await Seconds(1e9); };
  for (int i = 0; i < 10'000; ++i) object.StartRoutine(sleep());
  for (auto _ : state) World::Get().Step(0.001);
}
BENCHMARK(FrameWith10000WaitingRoutines)->Unit(benchmark::kMillisecond);

// Under 50 ms.
static void IndexOf2000Files(benchmark::State& state) {
  const Stage stage;
  for (int i = 0; i < 2000; ++i) {
    // Spreads the files over 50 folders of 40 each. Object 1 lands in folder 1, where the loop
    // looks for it.
    const std::string folder = Application::DataFolder() + "/assets/" + std::to_string(i % 50);
    std::filesystem::create_directories(folder);
    std::filesystem::copy_file("data/Scenes/Start.yaml", folder + "/Object " + std::to_string(i) + ".yaml");
  }
  for (auto _ : state) {
    // SetFolder and the first lookup are timed together, so the index counts whether it is built
    // at once or on demand.
    Assets::SetFolder("data");
    benchmark::DoNotOptimize(Assets::Exists("1/Object 1"));
  }
}
BENCHMARK(IndexOf2000Files)->Unit(benchmark::kMillisecond);
