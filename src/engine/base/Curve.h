// A value that changes over time, drawn through keys.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Reflection.h"

namespace engine {

// The slopes with which the curve reaches and leaves the key. Without one it runs straight to the neighbour.
struct CurveKey {
  float time = 0, value = 0;
  std::optional<float> in, out;
  FIELDS(CurveKey, time, value, in, out)
};

struct Curve {
  std::vector<CurveKey> keys;  // by rising time
  FIELDS(Curve, keys)

  static Curve Linear(float startTime, float startValue, float endTime, float endValue);
  static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

  // Before the first key and after the last one it keeps their values; 0 without keys.
  float Evaluate(float time) const;
  float EndTime() const { return keys.empty() ? 0 : keys.back().time; }
};

}  // namespace engine
