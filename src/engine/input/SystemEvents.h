// The one place where events of the window system are fetched.
#pragma once

union SDL_Event;

namespace engine {

class SystemEvents {
 public:
  // Shows each event to the handler before input sees it; true keeps it from input.
  using Handler = bool (*)(const SDL_Event& event);
  static bool Listen(Handler handler);
  // Once a frame, by Input.
  static void Fetch();
};

}  // namespace engine
