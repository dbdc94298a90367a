#include "engine/picture/Screen.h"

#include "engine/picture/Window.h"
#include "engine/scene/World.h"

namespace engine {

namespace {
constexpr Int2 kUsualSize{1920, 1080};
Int2 g_size = kUsualSize;
Int2 g_resolution;
const bool g_reset = World::OnReset([] {
  g_size = kUsualSize;
  g_resolution = {};
});
Int2 AtLeastOne(Int2 size) { return {std::max(size.x, 1), std::max(size.y, 1)}; }
}  // namespace

Int2 Screen::Size() { return Window::IsOpen() ? AtLeastOne(Window::Size()) : g_size; }

void Screen::SetSize(Int2 size) {
  g_size = AtLeastOne(size);
  if (Window::IsOpen()) Window::SetSize(g_size);
}

Int2 Screen::Resolution() { return g_resolution.x > 0 ? g_resolution : Size(); }
void Screen::SetResolution(Int2 resolution) { g_resolution = AtLeastOne(resolution); }
int Screen::RefreshRate() { return Window::RefreshRate(); }

}  // namespace engine
