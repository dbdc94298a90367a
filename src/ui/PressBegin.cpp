/*
 * Records the pointer and three clocks when a press begins, and later compares them with their
 * current values.
 */
#include "ui/PressBegin.h"

#include "engine/input/Input.h"
#include "engine/picture/Screen.h"
#include "engine/scene/Time.h"

namespace game {

PressBegin PressBegin::Now() {
  return {Input::PointerPosition(), Time::UnscaledNow(), Time::FrameCount(), Time::UnixMilliseconds()};
}

bool PressBegin::HasLasted(float seconds) const {
  return static_cast<float>(Time::UnixMilliseconds() - clock) > seconds * 1000;
}

bool PressBegin::IsTap(float reach) const {
  constexpr float kLongest = 0.3f;
  // Where frames are slow, the shortest tap takes longer.
  const bool isShort = Time::UnscaledNow() - time < kLongest || Time::FrameCount() - frame <= 2;
  // The reach is a share of the width: on a screen 1000 wide, the default allows a move of less
  // than 50.
  return isShort &&
         Distance(position, Input::PointerPosition()) < reach * static_cast<float>(Screen::Size().x);
}

}  // namespace game
