/*
 * Holds the one SDL window with its OpenGL context, either open on the desktop or hidden to carry
 * a context for drawing into memory. Open and MakeContext both build it through Make, and a
 * failure there ends in Close, which brings the three globals back to their start. Only Open sets
 * g_visible, as almost its last step, so a window can exist while IsOpen says false.
 */
#include "engine/picture/Window.h"

#include <SDL2/SDL.h>

#include "engine/base/Log.h"
#include "engine/picture/Texture.h"

namespace engine {

namespace {
SDL_Window* g_window = nullptr;
SDL_GLContext g_context = nullptr;
bool g_visible = false;

bool Fail(const char* what) {
  // The error is read before Close, whose own SDL calls could replace it.
  Log::Error("[Picture] {0}: {1}", what, SDL_GetError());
  Window::Close();
  return false;
}

bool Make(const std::string& title, Int2 size, uint32_t flags) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return Fail("No display");
  // SDL chooses the window's pixel format by these, so they come before the window is made.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  g_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                              SDL_WINDOW_OPENGL | flags);
  if (!g_window) return Fail("No window");
  g_context = SDL_GL_CreateContext(g_window);
  if (!g_context) return Fail("No OpenGL 3.3");
  return true;
}

// All of it is in sight on a small display too, with its frame and beside the desktop's panels.
void FitIntoDisplay() {
  SDL_PumpEvents();  // they tell the frame's size
  int top = 0, left = 0, bottom = 0, right = 0;
  SDL_GetWindowBordersSize(g_window, &top, &left, &bottom, &right);
  SDL_Rect room;
  // Without known bounds the window stays as it was made.
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(g_window), &room) != 0) return;
  // What is left for the window's inside. A usable area of 1280 by 700 and a title bar of 30 leave
  // 1280 by 670, starting 30 lower.
  room = {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
  int width = 0, height = 0;
  SDL_GetWindowSize(g_window, &width, &height);
  // Only ever shrinks: 1000 stays 1000 in a room of 1280, and the line for the position then
  // leaves 140 on each side.
  const Int2 size{std::min(width, room.w), std::min(height, room.h)};
  SDL_SetWindowSize(g_window, size.x, size.y);
  SDL_SetWindowPosition(g_window, room.x + (room.w - size.x) / 2, room.y + (room.h - size.y) / 2);
}
}  // namespace

bool Window::Open(const std::string& title, Int2 size) {
  // A hidden context from MakeContext goes too, with the textures and other things made in it.
  Close();
  SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");  // what an input method hasn't finished, it shows itself
  // What lists of windows and the volume control call it.
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
  // SDL reads these when the display starts, so they come before Make. The 0 keeps a value that
  // the environment already has.
  for (const char* name : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"})
    setenv(name, title.c_str(), 0);
  if (!Make(title, size, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI)) return false;
  // Without a display the library falls back to drivers whose windows nobody sees.
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  // A driver that was asked for by hint or environment is accepted, even one without a display.
  if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && (driver == "offscreen" || driver == "dummy")) {
    Log::Error("[Picture] There is no display to open a window on.");
    Close();
    return false;
  }
  FitIntoDisplay();
  g_visible = true;
  SDL_GL_SetSwapInterval(1);
  return true;
}

bool Window::IsOpen() { return g_visible; }
bool Window::IsMinimised() { return g_window && (SDL_GetWindowFlags(g_window) & SDL_WINDOW_MINIMIZED); }

void Window::SetIcon(const Texture& picture) {
  // SDL wants pixels it may write to, hence the copy. The surface only points at them, so they
  // must outlive it. Rows are taken as 4 bytes per pixel, which only TextureFormat::Color has.
  std::vector<uint8_t> pixels = picture.Pixels();
  SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), picture.Width(), picture.Height(), 32,
                                                         4 * picture.Width(), SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(g_window, icon);
  SDL_FreeSurface(icon);
}

bool Window::MakeContext() {
  if (g_context) return true;
  // A display is of no use here, and there may be none.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  const bool made = Make("", {16, 16}, SDL_WINDOW_HIDDEN);
  // Otherwise a later Open would start offscreen too, and its check would take the hint for a
  // wish.
  SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  return made;
}

void Window::Close() {
  // The context goes before its window, and both before the video system. Each step checks first,
  // so this also clears up after a half-finished Make.
  if (g_context) SDL_GL_DeleteContext(g_context);
  if (g_window) SDL_DestroyWindow(g_window);
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  g_context = nullptr;
  g_window = nullptr;
  g_visible = false;
}

Int2 Window::Size() {
  Int2 size;
  // Pixels, while SetSize counts in the desktop's units: on a dense display, a width of 800 there
  // may be 1600 here.
  if (g_window) SDL_GL_GetDrawableSize(g_window, &size.x, &size.y);
  return size;
}

void Window::SetSize(Int2 size) {
  if (g_window) SDL_SetWindowSize(g_window, size.x, size.y);
}

int Window::RefreshRate() {
  SDL_DisplayMode mode;
  // SDL reports a rate of 0 when it doesn't know; then, and without a visible window, 60 is
  // assumed.
  const bool known = g_visible && SDL_GetWindowDisplayMode(g_window, &mode) == 0 && mode.refresh_rate > 0;
  return known ? mode.refresh_rate : 60;
}

void Window::Present() { SDL_GL_SwapWindow(g_window); }

}  // namespace engine
