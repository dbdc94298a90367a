// The picture that the player sees: its size and resolution.
#pragma once

#include "engine/base/Math.h"

namespace engine {

class Screen {
 public:
  // The window's in pixels; without a window, what SetSize said. Positions on the screen count from its lower
  // left corner.
  static Int2 Size();
  static void SetSize(Int2 size);

  // How finely the world is drawn; it is then stretched to the size. Grows and shrinks with it.
  static Int2 Resolution();
  static void SetResolution(Int2 resolution);
  static int RefreshRate();
};

}  // namespace engine
