// The one random generator that the whole game shares. Main thread only.
#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Math.h"

namespace engine {

class Random {
 public:
  // The same seed gives the same numbers.
  static void Seed(uint64_t seed);

  static float Value();                          // 0 to 1; 1 itself hardly ever
  static int Range(int low, int highExclusive);  // low when nothing lies between
  static float Range(float low, float high);
  static Vec2 InsideUnitCircle();
  static Vec3 InsideUnitSphere();
  static Vec3 OnUnitSphere();

  // For tests: all of the above is made from these values, each at least 0 and below 1. None: the generator
  // again.
  static void Replace(std::function<double()> values);
};

}  // namespace engine
