// The globe of levels with its menu. All that the program does for a frame has to stay under 4 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "bench/engine/picture/NoRasteriser.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/picture/FramePainter.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Window.h"
#include "engine/scene/Background.h"
#include "engine/scene/World.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

using namespace game;

namespace {

// Waiting for the background work before each step ties its results to a frame number, not to the
// speed of the machine. Without that, a fixed count of frames might not be enough to load a scene.
void StepFrames(int frames) {
  for (int i = 0; i < frames; ++i) {
    Background::WaitForAll();
    World::Get().Step(0.02);
  }
}

void FrameOfTheMenu(benchmark::State& state) {
  World::Get().Reset();
  Log::Print(false);
  const auto folder = std::filesystem::temp_directory_path() / "menu-benchmark";
  Application::SetDataFolder(folder.string());
  if (!Window::MakeContext()) return state.SkipWithError("no OpenGL");
  Screen::SetSize({1280, 720});

  ServerManager::Instance().Offline();
  SceneManager::Instance();
  // 400 steps of 0.02 s are 8 s of game time, which pass before the account is set.
  StepFrames(400);
  AccountManager::Instance().m_uid = 1;
  GameDataTool::InitAccountData();
  StepFrames(5);
  SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
  StepFrames(300);
  // Without this check a failed scene change would still give a time, but that of a frame without
  // the menu.
  if (!UIManager::GetUniqueOpeningView("MainMenuView")) return state.SkipWithError("the menu doesn't open");

  FramePainter painter;
  CanvasPicture::UpdateAll();
  // Drawn outside the loop, so that what only the first frame has to prepare isn't timed.
  painter.DrawFrame();
  const NoRasteriser noRasteriser;
  for (auto _ : state) {
    World::Get().Step(0.02);
    CanvasPicture::UpdateAll();
    painter.DrawFrame();
  }
  World::Get().Reset();
  std::filesystem::remove_all(folder);
  Log::Print(true);
}
BENCHMARK(FrameOfTheMenu)->Unit(benchmark::kMillisecond);

}  // namespace
