/*
 * Tells the game about the machine it runs on and passes its wishes on to the desktop. Wishes such
 * as links, vibrations and quitting are recorded in g_state, where Requests shows them, so they
 * can be followed without a desktop. SDL's clipboard, text input and screen saver are used only
 * once its video part runs, and programs are started for links only after Connect. A reset of the
 * world clears g_state.
 */
#include "engine/device/Device.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>

#include <cstdlib>
#include <fstream>
#include <random>

#include "engine/base/AtStart.h"
#include "engine/base/Log.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Background.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

struct State {
  std::string language, id, clipboard;
  DeviceRequests requests;
};
State g_state;
AT_START(World::OnReset([] { g_state = {}; }));
// Outside State, so that a reset of the world doesn't undo Connect.
bool g_connected = false;

// Gives 32 hexadecimal digits with 4 bits from each call, 128 bits in all.
std::string RandomId() {
  std::random_device random;
  std::string id;
  for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() % 16];
  return id;
}

bool HasDesktop() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

// Xlib ends the program as soon as this returns, in the middle of a frame and under the feet of other
// threads.
int EndWithDesktop(void*) {
  // The guards aren't asked, since this end can't be refused. _Exit then runs no destructors,
  // which other threads might still need the objects of.
  Device::QuitUnasked();
  Background::WaitForAll(2);  // for what was sent last
  std::_Exit(0);
}

void HearOfDesktopsEnd() {
  using Handler = int (*)(void* display);
  // Loaded by name while running, so the program also starts where Xlib is missing; the handler is
  // then simply not set. The library stays loaded, as the handler must remain in force.
  void* xlib = SDL_LoadObject("libX11.so.6");
  void* set = xlib ? SDL_LoadFunction(xlib, "XSetIOErrorHandler") : nullptr;
  if (set) reinterpret_cast<Handler (*)(Handler)>(set)(&EndWithDesktop);
}

}  // namespace

std::string Device::Language() {
  if (!g_state.language.empty()) return g_state.language;
  // The first variable that isn't empty decides, in the order POSIX gives them. es_ES.UTF-8
  // becomes "es", and C.UTF-8 becomes "en".
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (!value || !*value) continue;
    const std::string locale = value;  // such as es_ES.UTF-8
    return locale == "C" || locale.starts_with("C.") || locale == "POSIX"
               ? "en"
               : locale.substr(0, locale.find_first_of("_.@"));
  }
  return "en";
}

std::string Device::Id() {
  // Preferences are asked only while g_state has no id, so one given by SetId comes first and
  // isn't stored.
  if (g_state.id.empty()) g_state.id = Preferences::GetText("DeviceId");
  if (g_state.id.empty()) {
    g_state.id = RandomId();
    Preferences::SetText("DeviceId", g_state.id);
  }
  return g_state.id;
}

std::string Device::Model() {
  std::string model;
  std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
  return model.empty() ? "PC" : model;
}

std::string Device::SystemText() {
  utsname system{};
  uname(&system);
  return std::string(system.sysname) + " " + system.release;
}

NetworkKind Device::Network() {
  ifaddrs* addresses = nullptr;
  if (getifaddrs(&addresses) != 0) return NetworkKind::None;
  NetworkKind best = NetworkKind::None;
  for (const ifaddrs* address = addresses; address; address = address->ifa_next) {
    if (!(address->ifa_flags & IFF_RUNNING) || address->ifa_flags & IFF_LOOPBACK) continue;
    const bool isModem = std::string_view(address->ifa_name).starts_with("ww");
    // The greater value wins, so the order of NetworkKind decides when a modem and another
    // interface both run. An interface listed once for each of its addresses changes nothing.
    best = std::max(best, isModem ? NetworkKind::Carrier : NetworkKind::Local);
  }
  freeifaddrs(addresses);
  return best;
}

void Device::SetLanguage(std::string code) { g_state.language = std::move(code); }
void Device::SetId(std::string id) { g_state.id = std::move(id); }

std::string Device::ClipboardText() {
  if (!HasDesktop()) return g_state.clipboard;
  // SDL hands over memory that must go back through SDL_free, on every way out.
  const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Device::SetClipboardText(const std::string& text) {
  g_state.clipboard = text;
  if (HasDesktop()) SDL_SetClipboardText(text.c_str());
}

void Device::ExpectText(const Rect& place) {
  g_state.requests.expectsText = true;
  if (!HasDesktop()) return;
  int width = 0, height = 0;
  if (SDL_Window* window = SDL_GetKeyboardFocus()) SDL_GetWindowSizeInPixels(window, &width, &height);
  // Our y grows upwards from the bottom edge, SDL's downwards from the top: in a window 600 high,
  // an upper edge at 150 becomes 450.
  const SDL_Rect rect{static_cast<int>(place.x), height - static_cast<int>(place.Max().y),
                      static_cast<int>(place.width), static_cast<int>(place.height)};
  SDL_SetTextInputRect(&rect);
  SDL_StartTextInput();
}

void Device::ExpectKeys() {
  g_state.requests.expectsText = false;
  if (HasDesktop()) SDL_StopTextInput();
}

void Device::OpenLink(const std::string& url) {
  constexpr const char* kKinds[] = {"https://", "http://", "mailto:", "market://"};
  if (std::none_of(std::begin(kKinds), std::end(kKinds),
                   [&](const char* kind) { return url.starts_with(kind); }))
    return Log::Warning("Not a link: \"{0}\"", url);
  g_state.requests.links.push_back(url);
  if (g_connected) Start({"xdg-open", url});
}

void Device::Vibrate(int milliseconds) { g_state.requests.vibrations.push_back(milliseconds); }

void Device::KeepAwake(bool on) {
  g_state.requests.keepsAwake = on;
  if (HasDesktop()) on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Device::Quit() {
  // The first guard that refuses ends the asking; without guards the program quits.
  if (std::ranges::all_of(FindComponents<QuitGuard>(), &QuitGuard::MayQuit)) QuitUnasked();
}

void Device::QuitUnasked() {
  // A second call does nothing, so the world hears of the end only once.
  if (std::exchange(g_state.requests.quits, true)) return;
  World::Get().SetApplicationPaused(false);  // a minimised game has gone on since it was told to pause
  World::Get().SetApplicationPaused(true);
}

const DeviceRequests& Device::Requests() { return g_state.requests; }

void Device::Connect() {
  g_connected = true;
  ExpectKeys();  // windows begin with the other
  HearOfDesktopsEnd();
}

bool Device::IsConnected() { return g_connected; }

void Device::Start(const std::vector<std::string>& command) {
  // setsid leaves the program to the desktop and returns at once.
  std::vector<char*> arguments;
  std::vector<std::string> words = {"setsid", "--fork", "--"};
  words.insert(words.end(), command.begin(), command.end());
  // The pointers lead into words, which must not change until the program is started.
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t process = 0;
  if (posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0)
    return Log::Warning("{0} can't be started.", command.front());
  // Waits for the short-lived setsid, which would otherwise remain as a zombie process.
  waitpid(process, nullptr, 0);
}

}  // namespace engine
