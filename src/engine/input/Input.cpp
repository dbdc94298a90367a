/*
 * Turns what the devices report into a state that stands still for a whole frame. The public
 * setters only put reports into a queue. In the input phase TakeInput clears what lasts one frame,
 * fetches the system's events and handles the queue from its front, until a report has to wait for
 * the next frame. After that the mouse's touches are brought up to date and joined with the real
 * fingers into the list that the game reads.
 */
#include "engine/input/Input.h"

#include <deque>
#include <set>

#include "engine/base/AtStart.h"
#include "engine/input/SystemEvents.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

constexpr int kLeft = 0, kRight = 1, kButtons = 3;

// The fingers that a mouse stands for. The second is far outside the window, so that it touches nothing
// there.
constexpr float kFingerDistance = 4000;
constexpr float kPinchPerNotch = 40;
constexpr float kDegreesPerPixel = 0.25f;

// The kind decides what the fields mean: code is a button, a key or the device's name for a
// finger, and place is a position or, for the wheel, its notches.
struct Report {
  enum class Kind { Pointer, Button, Wheel, Touch, Key, Text, LetGo } kind;
  int64_t code = 0;
  bool down = false;
  Vec2 place;
  std::string text;
};

// A button or key.
struct Switch {
  bool held = false, wentDown = false, wentUp = false, typed = false;

  // False when it has already changed in this frame.
  bool Set(bool down) {
    typed |= down;
    // A held key that repeats ends here: it counts as typed but doesn't go down again.
    if (down == held) return true;
    // One change a frame: if down and up arrive together, down sets wentDown and up is refused,
    // stays at the front of the queue and sets wentUp in the next frame.
    if (HasChanged()) return false;
    held = down;
    (down ? wentDown : wentUp) = true;
    return true;
  }
  bool HasChanged() const { return wentDown || wentUp; }
  void BeginFrame() { wentDown = wentUp = typed = false; }
};

struct Finger {
  int64_t device;  // the device's name for it
  Touch touch;
};

enum class Gesture { None, Press, Turn, Pinch };

struct State {
  std::deque<Report> reports;
  std::array<Switch, kButtons> buttons;
  // One for each value that a Key of eight bits can have, so the code serves as the index without
  // a check.
  std::array<Switch, 256> keys;
  Vec2 pointer, wheel;
  std::string text;
  std::vector<Touch> touches;  // what the game sees: the fingers, or else the mouse's

  std::vector<Finger> fingers;
  std::set<int64_t> ignoredFingers;  // by the device's names, until they are lifted
  bool hasLetGo = false;             // in this frame

  Gesture gesture = Gesture::None;  // what the mouse does
  std::vector<Touch> mouseTouches;
  // Set by the mouse alone. The buttons above follow the fingers too, and those must not start a
  // gesture of the mouse.
  std::array<bool, kButtons> mouseHeld{};
  Vec2 gestureStart;
  float notches = 0, pinched = 0;  // turns of the wheel, and how many of them the pinch has shown
};
State g_state;
AT_START(World::OnReset([] { g_state = {}; }));

void BeginFrame(Touch& touch) {
  touch.phase = TouchPhase::Stationary;
  touch.delta = {};
}

void Move(Touch& touch, Vec2 place) {
  if (place == touch.position) return;
  // Several moves in one frame add up, so delta covers the whole way since the last frame.
  touch.delta += place - touch.position;
  touch.position = place;
  // Began stays Began, so that a move can't hide the start of a touch.
  if (touch.phase == TouchPhase::Stationary) touch.phase = TouchPhase::Moved;
}

// The lowest number that no finger has.
int FreeNumber() {
  // A finger lifted in this frame still keeps its number. With 0 and 2 taken, the next finger gets
  // 1.
  int number = 0;
  const auto hasIt = [&](const Finger& finger) { return finger.touch.finger == number; };
  while (std::any_of(g_state.fingers.begin(), g_state.fingers.end(), hasIt)) ++number;
  return number;
}

// The first two fingers work the left and right buttons. Further ones have no button, so they are
// never refused here. False means that the button has already changed in this frame, and the
// caller must then leave the touch as it was.
bool SetButtonOf(const Touch& touch, bool down) {
  return touch.finger > kRight || g_state.buttons[touch.finger].Set(down);
}

bool HandleTouch(const Report& report) {
  auto& fingers = g_state.fingers;
  // LetGo has ended this finger for the game. Its reports are swallowed up to the lift, after
  // which it may begin anew.
  if (g_state.ignoredFingers.contains(report.code)) {
    if (!report.down) g_state.ignoredFingers.erase(report.code);
    return true;
  }
  const auto finger = std::find_if(fingers.begin(), fingers.end(),
                                   [&](const Finger& known) { return known.device == report.code; });
  if (finger == fingers.end()) {
    if (!report.down) return true;
    const Touch touch{FreeNumber(), report.place, {}, TouchPhase::Began};
    // Asked before the finger is added, so that a refused report can be tried again as a whole.
    if (!SetButtonOf(touch, true)) return false;
    fingers.push_back({report.code, touch});
    if (touch.finger == 0) g_state.pointer = report.place;
  } else {
    Touch& touch = finger->touch;
    // The same finger is down again in the frame of its lift. It waits until TakeInput has removed
    // the old entry.
    if (touch.phase == TouchPhase::Ended) return false;
    // The game sees a new touch for one frame where it began, so a move or lift has to wait. A
    // report that changes nothing may pass.
    if (touch.phase == TouchPhase::Began && (!report.down || report.place != touch.position)) return false;
    if (!report.down && !SetButtonOf(touch, false)) return false;
    Move(touch, report.place);
    if (!report.down) touch.phase = TouchPhase::Ended;
    if (touch.finger == 0) g_state.pointer = report.place;
  }
  return true;
}

bool LetGo() {
  State& s = g_state;
  // What has just gone down or up is seen first.
  if (std::ranges::any_of(s.buttons, &Switch::HasChanged)) return false;
  s.buttons = {};
  s.keys = {};
  s.mouseHeld = {};
  for (Finger& finger : s.fingers) {
    // A finger already lifted sends no second lift. If it were ignored as well, its next touch
    // would be lost.
    if (finger.touch.phase != TouchPhase::Ended) s.ignoredFingers.insert(finger.device);
    finger.touch.phase = TouchPhase::Ended;
  }
  s.hasLetGo = true;
  return true;
}

// False when the report, and all after it, have to wait for the next frame.
bool Handle(const Report& report) {
  State& s = g_state;
  switch (report.kind) {
    case Report::Kind::Pointer:
      // The frame that sees a click sees it where it was made, even if the mouse has moved on since.
      if (report.place != s.pointer && std::ranges::any_of(s.buttons, &Switch::HasChanged)) return false;
      s.pointer = report.place;
      return true;
    case Report::Kind::Button:
      // mouseHeld changes only when the switch does, so a refused report leaves both as they were.
      if (!s.buttons[report.code].Set(report.down)) return false;
      s.mouseHeld[report.code] = report.down;
      return true;
    case Report::Kind::Wheel:
      s.wheel += report.place;
      // Unlike wheel, notches isn't cleared with the frame: the pinch begins in one frame and
      // takes them up in the next.
      s.notches += report.place.y;
      return true;
    case Report::Kind::Touch:
      return HandleTouch(report);
    case Report::Kind::Key:
      return s.keys[report.code].Set(report.down);
    case Report::Kind::Text:
      s.text += report.text;
      return true;
    case Report::Kind::LetGo:
      return LetGo();
  }
  return true;
}

Gesture WantedGesture() {
  const State& s = g_state;
  if (s.mouseHeld[kLeft]) return Gesture::Press;
  if (s.mouseHeld[kRight]) return Gesture::Turn;
  return s.notches != 0 ? Gesture::Pinch : Gesture::None;
}

Vec2 SecondFinger() {
  const State& s = g_state;
  // 100 pixels to the right make 25 degrees. Without a turn the second finger lies straight to the
  // right of the start.
  const float turned = s.gesture == Gesture::Turn ? (s.pointer.x - s.gestureStart.x) * kDegreesPerPixel : 0;
  // One notch widens 4000 to 4040. At 100 notches inwards the distance would be 0; the lower bound
  // keeps the two fingers apart.
  const float distance = std::max(1.0f, kFingerDistance + s.pinched * kPinchPerNotch);
  const float angle = turned * kDegreesToRadians;
  return s.gestureStart + Vec2{std::cos(angle), std::sin(angle)} * distance;
}

void BeginGesture(Gesture gesture) {
  State& s = g_state;
  s.gesture = gesture;
  // The gesture, its start and pinched have to be set before SecondFinger is called below, since
  // it works out its place from them.
  s.gestureStart = s.pointer;
  s.pinched = 0;
  s.mouseTouches.clear();
  if (gesture == Gesture::None) return;
  const bool isGesture = gesture != Gesture::Press;
  s.mouseTouches.push_back({0, s.pointer, {}, TouchPhase::Began, isGesture});
  if (isGesture) s.mouseTouches.push_back({1, SecondFinger(), {}, TouchPhase::Began, isGesture});
}

void ContinueGesture() {
  State& s = g_state;
  if (s.gesture == Gesture::None) return;
  // Taken even during a press, which makes no use of them, so that no pinch follows when the
  // button is let go.
  const float notches = std::exchange(s.notches, 0.0f);
  if (s.gesture == Gesture::Press) return Move(s.mouseTouches[0], s.pointer);
  // The wheel also counts during a turn, so the second finger can circle and change its distance
  // at once.
  s.pinched += notches;
  Move(s.mouseTouches[1], SecondFinger());
}

void UpdateMouseTouches() {
  State& s = g_state;
  // Real fingers displace the mouse's touches, and waiting notches are dropped, so that no pinch
  // starts once the fingers are lifted.
  if (!s.fingers.empty()) {
    s.notches = 0;
    return BeginGesture(Gesture::None);
  }
  const Gesture wanted = WantedGesture();
  // Read before BeginFrame sets the phases back to Stationary.
  const bool ended = !s.mouseTouches.empty() && s.mouseTouches[0].phase == TouchPhase::Ended;
  for (Touch& touch : s.mouseTouches) BeginFrame(touch);
  // A press doesn't wait for a turn or pinch to end but replaces it at once. Otherwise a gesture
  // is first shown as Ended for a frame. One notch takes four frames: the touches begin, the
  // second moves by 40 pixels, both end, and then they are gone.
  if (s.gesture == Gesture::None || ended || (wanted == Gesture::Press && s.gesture != wanted))
    return BeginGesture(wanted);
  ContinueGesture();
  if (wanted == s.gesture) return;
  for (Touch& touch : s.mouseTouches) touch.phase = TouchPhase::Ended;
}

void TakeInput() {
  State& s = g_state;
  for (Switch& button : s.buttons) button.BeginFrame();
  for (Switch& key : s.keys) key.BeginFrame();
  s.wheel = {};
  s.text.clear();
  s.hasLetGo = false;
  // Lifted fingers were listed for their last frame. They go before the new reports are handled,
  // which frees their numbers.
  std::erase_if(s.fingers, [](const Finger& finger) { return finger.touch.phase == TouchPhase::Ended; });
  for (Finger& finger : s.fingers) BeginFrame(finger.touch);

  // Fetched before the queue is handled, so that events reach the game in the frame that finds
  // them.
  SystemEvents::Fetch();
  while (!s.reports.empty() && Handle(s.reports.front())) s.reports.pop_front();

  UpdateMouseTouches();
  s.touches = s.mouseTouches;
  for (const Finger& finger : s.fingers) s.touches.push_back(finger.touch);
  if (!s.hasLetGo) return;
  // Marks only the copies that the game sees. The originals keep Ended, by which the next frame
  // clears them away.
  for (Touch& touch : s.touches) touch.phase = TouchPhase::Cancelled;
}
const bool g_phase = World::AddPhase(World::Phase::Input, TakeInput);

const Switch& ButtonAt(int button) {
  // Stands in for a button number out of range, so that such a question gets false and not a read
  // past the array.
  static const Switch never;
  return button >= 0 && button < kButtons ? g_state.buttons[button] : never;
}
const Switch& KeyAt(Key key) { return g_state.keys[static_cast<size_t>(key)]; }

}  // namespace

Vec2 Input::PointerPosition() { return g_state.pointer; }
bool Input::IsHeld(int button) { return ButtonAt(button).held; }
bool Input::WentDown(int button) { return ButtonAt(button).wentDown; }
bool Input::WentUp(int button) { return ButtonAt(button).wentUp; }
Vec2 Input::Wheel() { return g_state.wheel; }
const std::vector<Touch>& Input::Touches() { return g_state.touches; }
bool Input::IsHeld(Key key) { return KeyAt(key).held; }
bool Input::WentDown(Key key) { return KeyAt(key).wentDown; }
bool Input::WentUp(Key key) { return KeyAt(key).wentUp; }
bool Input::AnyWentDown() {
  const auto wentDown = [](const Switch& one) { return one.wentDown; };
  // Fingers are asked as well as buttons, since a third finger works no button.
  return std::ranges::any_of(g_state.keys, wentDown) || std::ranges::any_of(g_state.buttons, wentDown) ||
         std::ranges::any_of(g_state.fingers,
                             [](const Finger& finger) { return finger.touch.phase == TouchPhase::Began; });
}
bool Input::WasTyped(Key key) { return KeyAt(key).typed; }
const std::string& Input::TypedText() { return g_state.text; }

void Input::MovePointer(Vec2 position) {
  g_state.reports.push_back({.kind = Report::Kind::Pointer, .place = position});
}
void Input::SetButton(int button, bool down) {
  // Handle uses the number as an index. SystemEvents passes -1 for the buttons that it doesn't
  // know, and they end here.
  if (button < 0 || button >= kButtons) return;
  g_state.reports.push_back({.kind = Report::Kind::Button, .code = button, .down = down});
}
void Input::Scroll(Vec2 notches) {
  g_state.reports.push_back({.kind = Report::Kind::Wheel, .place = notches});
}
void Input::SetTouch(int64_t finger, Vec2 position, bool down) {
  g_state.reports.push_back({.kind = Report::Kind::Touch, .code = finger, .down = down, .place = position});
}
void Input::SetKey(Key key, bool down) {
  g_state.reports.push_back({.kind = Report::Kind::Key, .code = static_cast<int64_t>(key), .down = down});
}
void Input::Type(std::string text) {
  g_state.reports.push_back({.kind = Report::Kind::Text, .text = std::move(text)});
}
void Input::LetGo() { g_state.reports.push_back({.kind = Report::Kind::LetGo}); }

}  // namespace engine
