// The program: opens the window, starts the first scene, and steps the world until somebody quits.
#include <malloc.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <stdexcept>
#include <thread>

#include "engine/assets/Assets.h"
#include "engine/assets/Scene.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/net/Http.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Texture.h"
#include "engine/scene/Background.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/script/PlayScript.h"
#include "engine/sound/AudioOutput.h"
#include "game/Options.h"
#include "online/ServerManager.h"
#include "savedata/FolderLock.h"

using namespace engine;

namespace {

constexpr const char* kFirstScene = "Start";
constexpr double kHeadlessFrame = 0.02;
constexpr double kLongestFrame = 0.25;  // after a hitch the game goes on slower instead of leaping
constexpr double kLongestGoodbye = 2;   // for what was sent last; a silent server holds up nobody any longer

std::string FirstScene(const game::Options& options) {
  constexpr std::string_view kRequest = "# --scene ";
  if (!options.scene.empty()) return options.scene;
  const std::string script = options.script.empty() ? "" : ReadFile(options.script).value_or("");
  if (!script.starts_with(kRequest)) return kFirstScene;
  return std::string(Trim(Split(script, '\n')[0].substr(kRequest.size())));
}

Task<> LoadFirstScene(std::string name) {
  const auto scene = co_await Scene::Load(name);
  if (!scene) throw std::runtime_error("there is no scene '" + name + "'");
  scene->Activate();
}

// Waits out the rest of the frame, when the display doesn't do that. Gives the frame's length in seconds.
double AwaitNextFrame() {
  using Clock = std::chrono::steady_clock;
  static Clock::time_point last = Clock::now(), due = last;
  const int wanted = Time::TargetFrameRate();
  const double shortest = 1.0 / (wanted > 0 ? wanted : 1.2 * Screen::RefreshRate());
  // Counted from when the last frame was due, as sleep ends a little late. A long frame isn't made up for.
  due = std::max(due + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(shortest)),
                 Clock::now());
  std::this_thread::sleep_until(due);
  const auto now = Clock::now();
  const std::chrono::duration<double> length = now - std::exchange(last, now);
  return std::min(length.count(), kLongestFrame);
}

// Nothing may depend on how fast the machine is.
void PrepareHeadless() {
  Time::SetUnixTime(static_cast<double>(Time::UnixSeconds()));
  Assets::SetSteppedByHand(true);
  Background::AwaitInEachFrame();
}

// A closed terminal ends the game as its window's cross does, with its last save. Nobody reads what is
// written there from then on.
void OutliveTerminal() {
  const auto quit = [](int) {
    std::signal(SIGHUP, SIG_IGN);  // it may come twice, and that would answer a question
    std::raise(SIGTERM);
  };
  if (std::signal(SIGHUP, quit) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);  // started with nohup
  std::signal(SIGPIPE, [](int) {});  // programs that the game starts don't inherit this
}

bool PrepareWindow() {
  // What is large and needed only for a moment, as for making a tune, goes back to the system at once. The
  // rest stays: the next frame needs it again.
  mallopt(M_MMAP_THRESHOLD, 4 << 20);
  mallopt(M_TRIM_THRESHOLD, 16 << 20);
  OutliveTerminal();
  if (!Picture::OpenWindow("Tarnwick", {1280, 720})) return false;
  if (const auto icon = Assets::Load<Texture>("Startup/Icon")) Picture::SetIcon(*icon);
  AudioOutput::Open();
  Device::Connect();
  return true;
}

int Run(const game::Options& options) {
  if (!options.data.empty()) Application::SetDataFolder(options.data);
  static const game::FolderLock lock(Application::DataFolder());  // the last save is written after this call
  if (options.headless)
    PrepareHeadless();
  else if (!PrepareWindow())
    return 1;

  if (!options.server.empty()) game::ServerManager::Instance().UseAddress(options.server);
  const Task<> start = LoadFirstScene(FirstScene(options));
  Task<> script;
  if (!options.script.empty()) {
    const auto text = ReadFile(options.script);
    if (!text) throw std::runtime_error("can't read " + options.script);
    script = PlayScript::Play(*text, options.script);
  }
  while (!Device::Requests().quits) {
    World::Get().Step(options.headless ? kHeadlessFrame : AwaitNextFrame());
    for (const Task<>& task : {start, script})
      if (task.HasFailed()) task.Result();                           // throws its error
    if (options.headless && script.IsDone()) Device::QuitUnasked();  // nobody is there to go on playing
  }
  return 0;
}

}  // namespace

int main(int count, char** arguments) {
  int status = 1;
  try {
    const game::Options options = game::Options::Parse(count, arguments);
    if (options.help) {
      std::printf("%s [OPTIONS]\n%s", arguments[0], game::Options::kHelp);
      return 0;
    }
    status = Run(options);
  } catch (const std::exception& error) {
    Log::Write(LogLevel::Error, error.what());
  }
  Background::WaitForAll(kLongestGoodbye);
  Http::Close();
  World::Get().Reset();
  AudioOutput::Close();
  Picture::Close();
  return status;
}
