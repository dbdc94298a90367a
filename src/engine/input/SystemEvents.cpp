#include "engine/input/SystemEvents.h"

#include <SDL2/SDL.h>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::vector<SystemEvents::Handler>& Handlers() {
  static std::vector<SystemEvents::Handler> handlers;
  return handlers;
}

// A place given as parts of the window's size, from its upper left corner.
Vec2 ToPixels(Uint32 windowId, float x, float y) {
  int width = 0, height = 0;
  if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSizeInPixels(window, &width, &height);
  return {x * static_cast<float>(width), (1 - y) * static_cast<float>(height)};
}

Vec2 MousePlace(Uint32 windowId, int x, int y) {
  int width = 0, height = 0;
  if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
  if (width <= 0 || height <= 0) return {};
  return ToPixels(windowId, static_cast<float>(x) / static_cast<float>(width),
                  static_cast<float>(y) / static_cast<float>(height));
}

int ButtonNumber(Uint8 button) {
  switch (button) {
    case SDL_BUTTON_LEFT:
      return 0;
    case SDL_BUTTON_RIGHT:
      return 1;
    case SDL_BUTTON_MIDDLE:
      return 2;
    default:
      return -1;
  }
}

void HandleFinger(const SDL_TouchFingerEvent& finger) {
  // A touch pad isn't a touch screen: it moves the mouse.
  if (SDL_GetTouchDeviceType(finger.touchId) != SDL_TOUCH_DEVICE_DIRECT) return;
  Input::SetTouch(finger.fingerId, ToPixels(finger.windowID, finger.x, finger.y),
                  finger.type != SDL_FINGERUP);
}

void SwitchFullScreen(SDL_Window* window) {
  if (!window) return;
  static bool wasMaximised = false;  // the desktop forgets it meanwhile
  const Uint32 flags = SDL_GetWindowFlags(window);
  if (flags & SDL_WINDOW_FULLSCREEN) {
    SDL_SetWindowFullscreen(window, 0);
    if (wasMaximised) SDL_MaximizeWindow(window);
  } else {
    wasMaximised = flags & SDL_WINDOW_MAXIMIZED;
    SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
  }
}

// F11, or Alt with Enter: the game fills the screen, or goes back into its window.
bool SwitchesFullScreen(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  const bool isEnter = key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER;
  // On many keyboards the right Alt writes letters, and may still be down when Enter ends them.
  const int alt = SDL_IsTextInputActive() ? KMOD_LALT : KMOD_ALT;
  if (key.sym != SDLK_F11 && !(isEnter && (key.mod & alt))) return false;
  if (!event.repeat) SwitchFullScreen(SDL_GetWindowFromID(event.windowID));
  return true;
}

void HandleKey(const SDL_KeyboardEvent& event) {
  if (event.keysym.scancode > 0xFF) return;
  const bool isDown = event.type == SDL_KEYDOWN;
  if (isDown && SwitchesFullScreen(event)) return;
  const Key key = static_cast<Key>(event.keysym.scancode);
  // What is held since it switched the screen isn't the game's either.
  if (event.repeat && !Input::IsHeld(key)) return;
  Input::SetKey(key, isDown);
}

void HandleWindow(const SDL_WindowEvent& window) {
  switch (window.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return World::Get().SetApplicationFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      Input::LetGo();
      return World::Get().SetApplicationFocus(false);
    case SDL_WINDOWEVENT_MINIMIZED:
      Input::LetGo();
      return World::Get().SetApplicationPaused(true);
    case SDL_WINDOWEVENT_RESTORED:
      return World::Get().SetApplicationPaused(false);
    default:
      return;
  }
}

void Handle(const SDL_Event& event) {
  switch (event.type) {
    // Touch screens pretend to be a mouse as well; Input does that itself.
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) return;
      return Input::MovePointer(MousePlace(event.motion.windowID, event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.which == SDL_TOUCH_MOUSEID) return;
      Input::MovePointer(MousePlace(event.button.windowID, event.button.x, event.button.y));
      return Input::SetButton(ButtonNumber(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
    case SDL_MOUSEWHEEL:
      return Input::Scroll({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return HandleFinger(event.tfinger);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return HandleKey(event.key);
    case SDL_TEXTINPUT:
      return Input::Type(event.text.text);
    case SDL_QUIT:
      return Device::Quit();
    case SDL_WINDOWEVENT:
      return HandleWindow(event.window);
    default:
      return;
  }
}

}  // namespace

void SystemEvents::Fetch() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    const auto takes = [&](Handler handler) { return handler(event); };
    if (std::none_of(Handlers().begin(), Handlers().end(), takes)) Handle(event);
  }
}

bool SystemEvents::Listen(Handler handler) {
  Handlers().push_back(handler);
  return true;
}

}  // namespace engine
