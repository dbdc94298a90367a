// The window on the player's desktop, and the drawing context that lives in it. Without a window, the context
// draws into memory. Only the sources of this folder use it.
#pragma once

#include <string>

#include "engine/base/Math.h"

namespace engine {

class Texture;

class Window {
 public:
  static bool Open(const std::string& title, Int2 size);
  static bool IsOpen();
  static bool IsMinimised();
  static void SetIcon(const Texture& picture);  // one with colours
  static void Close();
  static Int2 Size();  // in pixels
  static void SetSize(Int2 size);
  static int RefreshRate();
  static void Present();

  // Makes a context that needs no display, unless there is one already. False when there can be none.
  static bool MakeContext();
};

}  // namespace engine
