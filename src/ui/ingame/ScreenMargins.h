// The part of the screen in which something should be seen, and how the level's camera gets it there.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/base/Reflection.h"

namespace game {

// What the bars around a running level take of its upper and lower edge, in the units of views.
constexpr float kUpperBar = 118, kLowerBar = 174;

struct ScreenMargins {
  // Shares of the screen's height or width, from its middle.
  float topPercent = 0.3f, downPercent = -0.15f, rightPercent = 0.3f, leftPercent = -0.3f;
  FIELDS(ScreenMargins, topPercent, downPercent, rightPercent, leftPercent)

  // How far the camera has to go to the right (x) and ahead (z) for a place of the world to lie within them.
  Vec3 OffsetFor(Vec3 place) const;
  // On the ground below the camera.
  static Vec2 GetPixelToWorldDistance(Vec2 pixels);
  // Long ways are gone more slowly.
  static void MoveCamera(Vec3 offset);
};

}  // namespace game
