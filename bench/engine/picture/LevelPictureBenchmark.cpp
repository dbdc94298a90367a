// A crowded level as the rasteriser draws it for a window of 1280 x 720: 14 x 20 cells, 60 traps and 150
// thieves. Without a graphics card the processor's time is what counts. SHOT=FOLDER keeps the pictures.
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Random.h"
#include "engine/picture/Bitmap.h"
#include "engine/picture/Camera.h"
#include "engine/picture/FramePainter.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

constexpr int kRows = 14, kColumns = 20;

// Gives the renderer back so that the caller can set more, as AddMap does with castsShadows.
ShapeRenderer& AddShape(ShapeKind shape, Vec3 place, Vec3 size, Color color) {
  auto& renderer = SceneObject::Create("shape").Add<ShapeRenderer>();
  renderer.shape = shape;
  renderer.size = size;
  renderer.color = color;
  renderer.GetTransform().SetPosition(place);
  return renderer;
}

// Nine shapes: a flat disc and, 0.2 from the middle along both axes, four cones with a ball on
// each tip. 60 traps add 540 shapes.
void AddTrap(Vec3 cell) {
  AddShape(ShapeKind::Cylinder, cell + Vec3{0, 0.05f, 0}, {0.85f, 0.1f, 0.85f}, {0.55f, 0.8f, 0.95f});
  for (const Vec3 corner : {Vec3{-1, 0, -1}, Vec3{-1, 0, 1}, Vec3{1, 0, -1}, Vec3{1, 0, 1}}) {
    AddShape(ShapeKind::Cone, cell + corner * 0.2f + Vec3{0, 0.25f, 0}, {0.14f, 0.3f, 0.14f},
             {0.9f, 0.9f, 0.95f});
    AddShape(ShapeKind::Ball, cell + corner * 0.2f + Vec3{0, 0.42f, 0}, Vec3::One() * 0.12f,
             {0.95f, 0.45f, 0.55f});
  }
}

// Gives the cells of the road.
std::vector<Vec3> AddMap() {
  std::vector<Vec3> road;
  for (int i = 0; i < kRows * kColumns; ++i) {
    const int row = i / kColumns, column = i % kColumns;
    // Centres the map on the origin: the first cell lies at x -9.5, z 6.5 and the last, row 13 and
    // column 19, at x 9.5, z -6.5.
    const Vec3 cell{static_cast<float>(column) - 9.5f, 0, 6.5f - static_cast<float>(row)};
    const float shade = (row + column) % 2 ? 1 : 0.95f;
    // Half a unit high and sunk by a quarter, so its top is at height 0, where traps and thieves
    // are placed.
    AddShape(ShapeKind::Box, cell - Vec3{0, 0.25f, 0}, {1, 0.5f, 1},
             {0.96f * shade, 0.85f * shade, 0.62f * shade})
        .castsShadows = false;
    // Rows 0, 4, 8 and 12 are walls with one gap each, at column 1 in rows 0 and 8 and at column
    // 18 in rows 4 and 12, so the road winds. That makes 10 * 20 + 4 = 204 road cells.
    if (row % 4 != 0 || column == (row % 8 ? 18 : 1)) {
      road.push_back(cell);
      continue;
    }
    AddShape(ShapeKind::Box, cell + Vec3{0, 0.35f, 0}, {1, 0.7f, 1},
             {0.55f * shade, 0.8f * shade, 0.4f * shade});
    if (column % 5 == 0)
      AddShape(ShapeKind::Ball, cell + Vec3{0, 1.2f, 0}, Vec3::One() * 1.1f, {0.4f, 0.7f, 0.35f});
  }
  return road;
}

void AddThief(Vec3 cell, const std::shared_ptr<Material>& coat) {
  const Vec3 place = cell + Vec3{Random::Range(-0.3f, 0.3f), 0, Random::Range(-0.3f, 0.3f)};
  SceneObject& thief = Assets::Load<ObjectTemplate>("Figures/Thief.prefab")
                           ->Copy(place, Quat::Euler(0, Random::Range(90.0f, 270.0f), 0));
  if (!coat) return;
  for (ShapeRenderer* part : thief.GetAllInChildren<ShapeRenderer>())
    part->SetSharedMaterials({part->SharedMaterial(), coat});
}

void LevelPicture(benchmark::State& state, QualitySettings quality, float scale, bool isCoated) {
  World::Get().Reset();
  if (!Window::MakeContext()) return state.SkipWithError("no OpenGL");
  // The same seed for each variant puts traps and thieves in the same places, so that the times
  // can be compared.
  Random::Seed(1);
  QualitySettings::Get() = quality;
  Screen::SetSize({1280, 720});
  // A scale of 0.75 gives 960 x 540 for the same window.
  Screen::SetResolution({static_cast<int>(1280 * scale), static_cast<int>(720 * scale)});
  auto& camera = SceneObject::Create("eye").Add<Camera>();
  camera.fieldOfView = 35;
  camera.GetTransform().SetPosition({0, 18, -13.5f});
  camera.GetTransform().LookAt({0, 0, -0.8f});
  const std::vector<Vec3> road = AddMap();
  const auto anyCell = [&] {
    // A cell can be drawn more than once, so traps may coincide.
    return road[static_cast<size_t>(Random::Range(0, static_cast<int>(road.size())))];
  };
  for (int i = 0; i < 60; ++i) AddTrap(anyCell());
  const auto coat = isCoated ? Assets::Load<Material>("Effects/Materials/Ice") : nullptr;
  for (int i = 0; i < 150; ++i) AddThief(anyCell(), coat);

  FramePainter painter(true);
  painter.DrawFrame();
  const Bitmap picture = painter.Read();
  // The suffix keeps the two lowest variants apart: both have detail 100 and would otherwise write
  // the same file.
  if (const char* folder = std::getenv("SHOT"))
    picture.SavePng(std::string(folder) + "/level-" + std::to_string(quality.shaderDetail) +
                    (isCoated ? "-coated.png" : ".png"));
  for (auto _ : state) {
    painter.DrawFrame();
    // Waits until OpenGL has finished, so the drawing itself falls into the round and not just the
    // handing over of commands.
    glFinish();
  }
  // The settings are global; later benchmarks get the defaults back.
  QualitySettings::Get() = {};
  World::Get().Reset();
}

// The first argument becomes part of the benchmark's name. The processor time is that of the whole
// process, so threads of a software rasteriser count too.
#define LEVEL_PICTURE(...) \
  BENCHMARK_CAPTURE(LevelPicture, __VA_ARGS__)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)
// Fields that are not named keep their defaults, so shadows is set only in kLowest.
const QualitySettings kHighest{.shadowResolution = 2048, .shaderDetail = 300};
const QualitySettings kMiddle{.shadowResolution = 1024, .shaderDetail = 200};
const QualitySettings kLowest{.shadows = false, .shaderDetail = 100};
LEVEL_PICTURE(highest, kHighest, 1, false);
LEVEL_PICTURE(middle, kMiddle, 0.75f, false);
LEVEL_PICTURE(lowest, kLowest, 0.75f, false);
LEVEL_PICTURE(lowestCoated, kLowest, 0.75f, true);

}  // namespace
