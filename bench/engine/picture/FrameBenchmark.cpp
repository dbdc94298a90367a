// A scene of 2,000 shapes that all move, with shadows. What the layer does for a frame has to stay under 3
// ms.
#include <benchmark/benchmark.h>

#include "bench/engine/picture/NoRasteriser.h"
#include "engine/picture/Camera.h"
#include "engine/picture/FramePainter.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

void FrameOfTwoThousandShapes(benchmark::State& state) {
  World::Get().Reset();
  if (!Window::MakeContext()) return state.SkipWithError("no OpenGL");
  Screen::SetSize({1280, 720});
  auto& eye = SceneObject::Create("eye").Add<Camera>().GetTransform();
  eye.SetPosition({0, 14, -20});
  eye.LookAt({});
  std::vector<Transform*> shapes;
  for (int i = 0; i < 2000; ++i) {
    auto& renderer = SceneObject::Create("shape").Add<ShapeRenderer>();
    renderer.shape = static_cast<ShapeKind>(i % 5);
    renderer.size = {0.5f, 0.5f, 0.5f};
    shapes.push_back(&renderer.GetTransform());
    // 50 columns and 40 rows, 0.6 apart: x runs from -15 to 14.4 and z from -12 to 11.4, around
    // the point the camera looks at.
    shapes.back()->SetPosition(
        {static_cast<float>(i % 50) * 0.6f - 15, 0, static_cast<float>(i / 50) * 0.6f - 12});
  }
  FramePainter painter;
  // The first frame goes to the real driver, before NoRasteriser takes the draw calls away, so
  // work done only once stays out of the measure.
  painter.DrawFrame();
  const NoRasteriser noRasteriser;
  for (auto _ : state) {
    // Turns each shape in each round, so no frame finds a transform unchanged.
    for (Transform* shape : shapes) shape->Rotate({0, 1, 0});
    painter.DrawFrame();
  }
  World::Get().Reset();
}
BENCHMARK(FrameOfTwoThousandShapes)->Unit(benchmark::kMillisecond);

}  // namespace
