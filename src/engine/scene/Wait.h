// What routines and tasks can wait for: co_await Seconds(2);
#pragma once

#include <functional>
#include <utility>

namespace engine {

class Wait {
 public:
  enum class Kind : unsigned char { NextFrame, EndOfFrame, Seconds, RealSeconds, Condition };
  explicit Wait(Kind kind, double seconds = 0) : kind(kind), seconds(seconds) {}
  explicit Wait(std::function<bool()> condition) : kind(Kind::Condition), condition(std::move(condition)) {}

  Kind kind;
  double seconds = 0;
  std::function<bool()> condition;
};

// The routine phase of the next frame.
inline Wait NextFrame() { return Wait(Wait::Kind::NextFrame); }
// After the picture of this frame has been drawn.
inline Wait EndOfFrame() { return Wait(Wait::Kind::EndOfFrame); }
// Scaled time: stands still while the time scale is 0.
inline Wait Seconds(double seconds) { return Wait(Wait::Kind::Seconds, seconds); }
inline Wait RealSeconds(double seconds) { return Wait(Wait::Kind::RealSeconds, seconds); }
// Asked once a frame, from the next frame on.
inline Wait Until(std::function<bool()> condition) { return Wait(std::move(condition)); }
inline Wait While(std::function<bool()> condition) {
  return Wait([condition = std::move(condition)] { return !condition(); });
}

}  // namespace engine
