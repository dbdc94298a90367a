// A clean world on a screen of 1920 × 1080, and a hand that works it. Places count from the middle.
#pragma once

#include "engine/input/Input.h"
#include "engine/picture/Screen.h"
#include "engine/testing/TestHost.h"

namespace engine {

struct Hand : TestHost {
  Hand() { Screen::SetSize({1920, 1080}); }

  void MoveTo(Vec2 place) {
    Input::MovePointer(place + Vec2{960, 540});
    Step();
  }
  void Press(Vec2 place) {
    MoveTo(place);
    Input::SetButton(0, true);
    Step();
  }
  void Release() {
    Input::SetButton(0, false);
    Step();
  }
  void Click(Vec2 place) {
    Press(place);
    Release();
  }
};

}  // namespace engine
