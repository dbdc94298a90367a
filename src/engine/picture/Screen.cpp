/*
 * Answers with an open window's size, or else with the stored one, and keeps the resolution as a
 * share of that size. Resolution() works the share out anew at each call, so it follows the
 * window.
 */
#include "engine/picture/Screen.h"

#include "engine/base/AtStart.h"
#include "engine/picture/Window.h"
#include "engine/scene/World.h"

namespace engine {

namespace {
constexpr Int2 kUsualSize{1920, 1080};
Int2 g_size = kUsualSize;
Vec2 g_fineness{1, 1};  // of the resolution, beside the size
AT_START(World::OnReset([] {
  g_size = kUsualSize;
  g_fineness = {1, 1};
}));
Int2 AtLeastOne(Int2 size) { return {std::max(size.x, 1), std::max(size.y, 1)}; }
}  // namespace

Int2 Screen::Size() { return Window::IsOpen() ? AtLeastOne(Window::Size()) : g_size; }

void Screen::SetSize(Int2 size) {
  g_size = AtLeastOne(size);
  if (Window::IsOpen()) Window::SetSize(g_size);
}

Int2 Screen::Resolution() {
  const Int2 size = Size();
  return AtLeastOne({static_cast<int>(std::lround(static_cast<float>(size.x) * g_fineness.x)),
                     static_cast<int>(std::lround(static_cast<float>(size.y) * g_fineness.y))});
}

// With a size of 1920 by 1080, asking for 960 by 540 stores 0.5 and 0.5; at 2560 by 1440 that
// gives 1280 by 720. Size() is at least 1 each way, so nothing is divided by zero.
void Screen::SetResolution(Int2 resolution) {
  const Int2 size = Size(), wanted = AtLeastOne(resolution);
  g_fineness = {static_cast<float>(wanted.x) / static_cast<float>(size.x),
                static_cast<float>(wanted.y) / static_cast<float>(size.y)};
}

int Screen::RefreshRate() { return Window::RefreshRate(); }

}  // namespace engine
