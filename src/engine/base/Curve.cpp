/*
 * Builds simple curves and evaluates them with a cubic between the two keys around the wanted
 * time.
 */
#include "engine/base/Curve.h"

namespace engine {

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
  return {{{startTime, startValue}, {endTime, endValue}}};
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
  return {{{startTime, startValue, 0.0f, 0.0f}, {endTime, endValue, 0.0f, 0.0f}}};
}

float Curve::Evaluate(float time) const {
  // Finds the first key that is later than the time, so b is strictly later than a and the length
  // is not zero, even when keys share a time.
  const auto after = std::upper_bound(keys.begin(), keys.end(), time,
                                      [](float wanted, const CurveKey& key) { return wanted < key.time; });
  if (keys.empty()) return 0;
  if (after == keys.begin()) return keys.front().value;
  if (after == keys.end()) return keys.back().value;

  const CurveKey &a = after[-1], &b = *after;
  const float length = b.time - a.time;
  const float straight = (b.value - a.value) / length;
  const float leave = a.out.value_or(straight), reach = b.in.value_or(straight);
  if (!std::isfinite(leave) || !std::isfinite(reach)) return a.value;  // a step
  // Slopes are per unit of time, hence the factor length. Keys (0, 0) and (2, 10) without slopes
  // give 5 at time 1.
  const float t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * leave + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * length * reach;
}

}  // namespace engine
