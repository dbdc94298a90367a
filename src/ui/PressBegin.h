// Where and when a press of the pointer began, to tell a tap from a drag and a long press.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

struct PressBegin {
  static PressBegin Now();
  // Now that it ends: whether it was short and has hardly moved, by so much of the screen's width.
  bool IsTap(float reach = 0.05f) const;
  // By the clock on the wall, since where frames are very long, the game's time falls behind.
  bool HasLasted(float seconds) const;

  Vec2 position;
  float time = 0;  // unscaled
  int frame = 0;
  int64_t clock = 0;  // milliseconds
};

}  // namespace game
