// Level 3-5 as a window of 1280 x 720 shows it during a wave, without a graphics card. The processor's time
// is that of all threads: with four of them the qualities 3, 2 and 1 are to take at most 30, 16 and 10 ms of
// real time a frame. SHOT=FOLDER keeps the pictures.
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/picture/Bitmap.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/picture/FramePainter.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Window.h"
#include "engine/scene/Background.h"
#include "engine/scene/Task.h"
#include "engine/scene/World.h"
#include "engine/script/PlayScript.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/graphics/QualityManager.h"

using namespace game;

namespace {

constexpr const char* kWave = R"(
seed 7
give passed 403
choose 2 1 28 20 9
level 405 Easy
give coins 3000
place 2 8 8
place 1 8 9
place 28 8 10 0
place 20 7 10
place 20 6 10
place 20 6 7
place 9 3 10 3
place 20 5 7
place 1 2 4
wait-for round 3 300
wait 12
)";

void PassTime(int frames) {
  for (int i = 0; i < frames; ++i) {
    Background::WaitForAll();
    World::Get().Step(0.02);
  }
}

void LevelFrame(benchmark::State& state) {
  World::Get().Reset();
  Log::Print(false);
  const auto folder = std::filesystem::temp_directory_path() / "level-frame-benchmark";
  std::filesystem::remove_all(folder);  // what a run that broke off has left
  Application::SetDataFolder(folder.string());
  if (!Window::MakeContext()) return state.SkipWithError("no OpenGL");
  Screen::SetSize({1280, 720});

  ServerManager::Instance().Offline();
  SceneManager::Instance();
  PassTime(400);
  AccountManager::Instance().m_uid = 1;
  GameDataTool::InitAccountData();
  const Task<> script = PlayScript::Play(kWave, "benchmark");
  while (!script.IsDone()) PassTime(1);
  if (script.HasFailed()) return state.SkipWithError("the script has failed");
  const int quality = static_cast<int>(state.range(0));
  QualityManager::Instance().SetQualityByBundleLevel(quality);
  PassTime(1);

  {
    FramePainter painter(true);
    CanvasPicture::UpdateAll();
    painter.DrawFrame();
    if (const char* shots = std::getenv("SHOT"))
      painter.Read().SavePng(std::string(shots) + "/frame-" + std::to_string(quality) + ".png");
    for (auto _ : state) {
      painter.DrawFrame();
      glFinish();
    }
  }
  QualitySettings::Get() = {};
  World::Get().Reset();
  std::filesystem::remove_all(folder);
  Log::Print(true);
}
BENCHMARK(LevelFrame)
    ->Arg(3)
    ->Arg(2)
    ->Arg(1)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
