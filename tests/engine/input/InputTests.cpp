/*
 * Feeds pointer, button, key, touch and window events into Input and reads back, frame by frame,
 * what a game would see. What is set between two steps shows when the host steps, so the tests set
 * first, then step, then compare. Look and Looks write touches and held buttons as short strings,
 * so that a run of frames can be compared in one line.
 */
#include "engine/input/Input.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/input/SystemEvents.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

// One letter for each touch's phase, and one for each button that is held.
std::string Look() {
  // The phase's number picks the letter, so the letters must stand in the order of the phases. "bs
  // L" is one touch that began, one that rests, and the left button held.
  std::string look;
  for (const Touch& touch : Input::Touches()) look += "bmsec"[static_cast<int>(touch.phase)];
  look += ' ';
  if (Input::IsHeld(0)) look += 'L';
  if (Input::IsHeld(1)) look += 'R';
  return look;
}
std::string Looks(TestHost& host, int frames) {
  std::string looks;
  for (int i = 0; i < frames; ++i) {
    host.Step();
    looks += Look() + "|";
  }
  return looks;
}

}  // namespace

TEST(Input, AClickWithinOneFrameIsSeenToGoDownAndUp) {
  TestHost host;
  for (int i = 0; i < 2; ++i) {
    Input::SetButton(0, true);
    Input::SetButton(0, false);
    Input::SetKey(Key::Escape, true);
    Input::SetKey(Key::Escape, false);
  }
  int clicks = 0, keys = 0;
  for (int i = 0; i < 10; ++i) {
    host.Step();
    EXPECT_FALSE(Input::WentDown(0) && Input::WentUp(0));
    clicks += Input::WentDown(0) + Input::WentUp(0);
    keys += Input::WentDown(Key::Escape) + Input::WentUp(Key::Escape);
  }
  // Two clicks are two presses and two releases, so four changes, though all were set before the
  // first step. A press and its release take a frame each, and ten frames leave room for them.
  EXPECT_EQ(clicks, 4);
  EXPECT_EQ(keys, 4);
}

TEST(Input, AClickIsSeenWhereItWasMade) {
  for (const bool isFinger : {false, true}) {
    TestHost host;
    const auto report = [isFinger](Vec2 place, bool down) {
      if (isFinger) return Input::SetTouch(1, place, down);
      Input::MovePointer(place);
      Input::SetButton(0, down);
    };
    report({10, 20}, true);
    report({11, 20}, true);
    report({11, 20}, false);
    report({90, 80}, true);
    std::vector<Vec2> places;
    for (int i = 0; i < 5; ++i) {
      host.Step();
      if (Input::WentDown(0) || Input::WentUp(0)) places.push_back(Input::PointerPosition());
    }
    // Three changes give three places: pressed at (10, 20), let go at (11, 20), pressed again at
    // (90, 80). If the place weren't kept with its change, the last one would show for all.
    EXPECT_EQ(places, (std::vector<Vec2>{{10, 20}, {11, 20}, {90, 80}}));
  }
}

TEST(Input, FingersAreButtonsButButtonsMadeFromFingersAreNoFurtherFingers) {
  TestHost host;
  Input::SetTouch(77, {10, 20}, true);
  Input::SetTouch(78, {50, 20}, true);
  // The first finger is also button 0, the second button 1.
  EXPECT_EQ(Looks(host, 1), "bb LR|");
  EXPECT_EQ(Input::PointerPosition(), (Vec2{10, 20}));
  Input::SetTouch(77, {13, 24}, true);
  EXPECT_EQ(Looks(host, 1), "ms LR|");
  EXPECT_EQ(Input::Touches()[0].delta, (Vec2{3, 4}));
  Input::SetTouch(77, {13, 24}, false);
  // Finger 78 stays button 1 and keeps its number 1, although it is now the first in the list.
  EXPECT_EQ(Looks(host, 2), "es R|s R|");
  EXPECT_EQ(Input::Touches()[0].finger, 1);
  Input::SetTouch(78, {50, 20}, false);
  Input::SetTouch(78, {60, 20}, true);
  // The lift and the new touch take a frame each. With no other finger down, the new one counts as
  // the first, hence L.
  EXPECT_EQ(Looks(host, 2), "e |b L|");
}

TEST(Input, ThePointerIsWhereTheFirstFingerTapsThoughAnotherRests) {
  TestHost host;
  Input::SetTouch(77, {10, 20}, true);
  Input::SetTouch(78, {50, 20}, true);
  host.Step();
  Input::SetTouch(77, {10, 20}, false);
  host.Step();
  Input::SetTouch(78, {51, 20}, true);
  // Finger 77 has freed the first place, so 79 takes it, and with it button 0 and the pointer.
  Input::SetTouch(79, {90, 80}, true);
  host.Step();
  EXPECT_TRUE(Input::WentDown(0));
  EXPECT_EQ(Input::PointerPosition(), (Vec2{90, 80}));
}

TEST(Input, WhatIsLetGoDoesntGoUp) {
  TestHost host;
  Input::SetButton(0, true);
  Input::SetKey(Key::Space, true);
  Input::LetGo();
  Input::SetButton(0, false);
  // A press set before LetGo is still seen for one frame and then ends as cancelled, not as
  // released. The later SetButton(0, false) adds nothing.
  EXPECT_EQ(Looks(host, 1), "b L|");
  EXPECT_EQ(Looks(host, 1), "c |");
  EXPECT_FALSE(Input::WentUp(0) || Input::WentUp(Key::Space) || Input::IsHeld(Key::Space));
  EXPECT_EQ(Looks(host, 1), " |");

  Input::SetTouch(77, {10, 20}, true);
  EXPECT_EQ(Looks(host, 1), "b L|");
  Input::LetGo();
  EXPECT_EQ(Looks(host, 1), "c |");
  EXPECT_FALSE(Input::WentUp(0));
  // It stays on the glass.
  Input::SetTouch(77, {11, 20}, true);
  // A finger that was let go is ignored until it is lifted and put down again.
  EXPECT_EQ(Looks(host, 1), " |");
  Input::SetTouch(77, {11, 20}, false);
  Input::SetTouch(77, {10, 20}, true);
  EXPECT_EQ(Looks(host, 1), "b L|");
}

TEST(Input, AMouseStandsForFingers) {
  TestHost host;
  Input::MovePointer({100, 100});
  Input::SetButton(0, true);
  EXPECT_EQ(Looks(host, 2), "b L|s L|");
  Input::MovePointer({110, 100});
  EXPECT_EQ(Looks(host, 1), "m L|");
  Input::SetButton(0, false);
  EXPECT_EQ(Looks(host, 2), "e | |");

  const auto fingers = [] { return Input::Touches()[1].position - Input::Touches()[0].position; };
  Input::SetButton(1, true);
  EXPECT_EQ(Looks(host, 1), "bb R|");
  const Vec2 before = fingers();
  Input::MovePointer({210, 100});
  EXPECT_EQ(Looks(host, 1), "sm R|");
  // Dragging with the right button turns the pair of fingers: 100 to the right makes 25 degrees,
  // at an unchanged distance.
  EXPECT_NEAR(SignedAngle(before, fingers(), {0, 0, 1}), 25, 0.1);
  EXPECT_NEAR(before.Length(), fingers().Length(), 0.01);
  Input::SetButton(1, false);
  EXPECT_EQ(Looks(host, 2), "ee | |");

  Input::Scroll({0, -1});
  EXPECT_EQ(Looks(host, 1), "bb |");
  EXPECT_FLOAT_EQ(Input::Wheel().y, -1);
  const float apart = fingers().Length();
  EXPECT_EQ(Looks(host, 1), "sm |");
  // One notch of the wheel is a pinch: two fingers appear, draw 40 closer in the next frame, and
  // lift.
  EXPECT_NEAR(fingers().Length() - apart, -40, 0.01);
  EXPECT_EQ(Looks(host, 2), "ee | |");
}

namespace {
int g_heard = 0;
// Set up during static initialisation, so it listens before the first test starts.
const bool g_listens = SystemEvents::Listen([](const SDL_Event& event) {
  g_heard += event.type == SDL_USEREVENT;
  return false;
});

// One that nobody sees.
struct TestWindow : TestHost {
  TestWindow() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    EXPECT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    window = SDL_CreateWindow("test", 0, 0, 200, 100, 0);
    SDL_PumpEvents();
    // Making the window can queue events of its own, which would mix with those that a test sends.
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
  }
  ~TestWindow() {
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  void Send(SDL_Scancode key, int modifiers, bool isDown, bool isRepeated = false) {
    SDL_Event event{.key = {.type = isDown ? SDL_KEYDOWN : SDL_KEYUP, .windowID = SDL_GetWindowID(window)}};
    event.key.repeat = isRepeated;
    event.key.keysym.scancode = key;
    event.key.keysym.sym = SDL_GetKeyFromScancode(key);
    event.key.keysym.mod = static_cast<Uint16>(modifiers);
    SDL_PushEvent(&event);
    Step();
  }
  bool IsFull() const { return SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN; }

  SDL_Window* window;
};
}  // namespace

TEST(Input, EventsOfTheWindowArrive) {
  TestWindow host;
  SDL_Event event{.button = {.type = SDL_MOUSEBUTTONDOWN, .windowID = SDL_GetWindowID(host.window)}};
  event.button.button = SDL_BUTTON_RIGHT;
  event.button.x = 10;
  event.button.y = 20;
  SDL_PushEvent(&event);
  event = {.key = {.type = SDL_KEYDOWN}};
  event.key.keysym.scancode = SDL_SCANCODE_SPACE;
  SDL_PushEvent(&event);
  event = {.type = SDL_USEREVENT};
  SDL_PushEvent(&event);
  host.Step();
  EXPECT_TRUE(Input::WentDown(1));
  // SDL counts y from the top, Input from the bottom: 100 - 20 = 80.
  EXPECT_EQ(Input::PointerPosition(), (Vec2{10, 80}));
  EXPECT_TRUE(Input::WentDown(Key::Space));
  EXPECT_EQ(g_heard, 1);
  event = {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
  SDL_PushEvent(&event);
  host.Step();
  EXPECT_FALSE(Input::IsHeld(1) || Input::IsHeld(Key::Space));
}

TEST(Input, WhatSwitchesTheFullScreenDoesNothingElse) {
  struct Case {
    SDL_Scancode key;
    int modifiers;
    bool isWriting, switches;
  };
  constexpr SDL_Scancode kEnter = SDL_SCANCODE_RETURN;
  // Right Alt with Enter switches while nothing is being written, but not during text input, where
  // left Alt still does.
  for (const auto& [key, modifiers, isWriting, switches] : std::initializer_list<Case>{
           {SDL_SCANCODE_F11, 0, false, true},
           {kEnter, KMOD_LALT, true, true},
           {SDL_SCANCODE_KP_ENTER, KMOD_RALT, false, true},
           {kEnter, 0, false, false},
           {kEnter, KMOD_RALT, true, false},  // still held from writing an "@"
       }) {
    SCOPED_TRACE(SDL_GetScancodeName(key) + std::to_string(modifiers));
    TestWindow host;
    isWriting ? SDL_StartTextInput() : SDL_StopTextInput();
    // This holds as long as Key uses SDL's scancode numbers.
    const Key seen = static_cast<Key>(key);
    host.Send(key, modifiers, true);
    EXPECT_EQ(host.IsFull(), switches);
    EXPECT_EQ(Input::WentDown(seen), !switches);
    // A repeated key must not switch back, and after a switch it must not count as typed either.
    host.Send(key, 0, true, true);  // Alt was released first
    EXPECT_EQ(host.IsFull(), switches);
    EXPECT_FALSE(Input::WentDown(seen));
    EXPECT_EQ(Input::WasTyped(seen), !switches);
    host.Send(key, 0, false);
    EXPECT_EQ(Input::WentUp(seen), !switches);
    host.Send(key, modifiers, true);
    EXPECT_FALSE(host.IsFull());
  }
}
