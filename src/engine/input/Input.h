// Pointer, touches and keys, latched once a frame. Positions are pixels of the window, from its lower left
// corner.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// By their place on the keyboard; the values are the codes that keyboards send.
// clang-format off
enum class Key : uint8_t {
  None = 0,
  A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
  Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
  Return, Escape, Backspace, Tab, Space, Minus, Equals,
  BackQuote = 53,
  F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
  Home = 74, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
  KeypadEnter = 88,
  LeftControl = 224, LeftShift, LeftAlt,
  RightControl = 228, RightShift, RightAlt,
};
// clang-format on

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int finger = 0;  // the same for as long as the finger is down
  Vec2 position;
  Vec2 delta;  // since the last frame
  TouchPhase phase = TouchPhase::Began;
  bool isGesture = false;  // stands for the mouse's wheel or right button, and presses no widget
};

// What the player does with mouse, fingers and keys.
//
// The first finger is also the left mouse button, the second the right one. Without a touch screen, the left
// button is also the first finger, the wheel a pinch of two fingers, and a drag with the right button a turn
// of two fingers. However fast a button is clicked, one frame sees it go down and a later one sees it go up.
class Input {
 public:
  // The mouse, or the first finger.
  static Vec2 PointerPosition();
  // Buttons: 0 left, 1 right, 2 middle.
  static bool IsHeld(int button);
  static bool WentDown(int button);
  static bool WentUp(int button);
  // Notches in this frame; up and right are positive.
  static Vec2 Wheel();

  // Lifted and cancelled ones are listed for one more frame.
  static const std::vector<Touch>& Touches();

  static bool IsHeld(Key key);
  static bool WentDown(Key key);
  static bool WentUp(Key key);
  // A key, a button or a finger.
  static bool AnyWentDown();
  // It went down, or repeats because it is held; for editing text.
  static bool WasTyped(Key key);
  // What was written in this frame, in UTF-8.
  static const std::string& TypedText();

  // What the devices report, and tests and play scripts in their place. The next frame sees it.
  static void MovePointer(Vec2 position);
  static void SetButton(int button, bool down);
  static void Scroll(Vec2 notches);
  static void SetTouch(int64_t finger, Vec2 position, bool down);
  static void SetKey(Key key, bool down);
  static void Type(std::string text);
  // The window no longer hears of the player. What is held ends without going up, so that nothing is clicked
  // or put down, and a finger that stays on the glass counts again only after it has been lifted.
  static void LetGo();
};

}  // namespace engine
