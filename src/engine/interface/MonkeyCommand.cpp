// A play script's clumsy player, who finds what nobody thought of:
//
//   monkey 60 7      for 60 seconds; the same number makes the same monkey
//
// It clicks, drags, turns the wheel, writes, goes back and goes away, mostly at things that can be worked,
// and doesn't wait for anything to happen. The log tells what it did.
#include <random>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/InputField.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/script/PlayScript.h"

namespace engine {

namespace {

class Monkey {
 public:
  explicit Monkey(int seed) : m_chance(static_cast<uint32_t>(seed)) {}

  // Takes the remainder of the raw number, since mt19937 gives the same sequence for a seed
  // everywhere, while the standard distributions may differ between libraries. The end itself
  // never comes up, and it must be above 0.
  int Below(int end) { return static_cast<int>(m_chance() % static_cast<uint32_t>(end)); }

  // Where the next thing to try lies, most of the time one that can be worked.
  Vec2 Choose() {
    // Rolls 0 to 5 look for a control, 6 and 7 for a renderer, 8 and 9 take any pixel. A roll that
    // finds nothing falls through: without a working control 3 tries the renderers, and without
    // those or a camera it ends at a random pixel.
    const int choice = Below(10);
    if (choice < 6) {
      std::vector<Control*> controls = FindComponents<Control>();
      std::erase_if(controls, [](const Control* control) { return !control->IsWorking(); });
      if (!controls.empty()) return PlaceOf(*controls[Below(static_cast<int>(controls.size()))]);
    }
    const std::vector<Renderer*> things = FindComponents<Renderer>();
    const Camera* camera = Camera::Main();
    if (choice < 8 && camera && !things.empty()) {
      const Renderer& thing = *things[Below(static_cast<int>(things.size()))];
      Log::Info("monkey: at {0}", thing.Owner().Name());
      return camera->WorldToScreen(thing.WorldBounds().center).XY();
    }
    const Vec2 place{static_cast<float>(Below(Screen::Size().x)),
                     static_cast<float>(Below(Screen::Size().y))};
    Log::Info("monkey: at {0}, {1}", place.x, place.y);
    return place;
  }

 private:
  static Vec2 PlaceOf(Control& control) {
    const SceneObject& object = control.Owner();
    const Transform* parent = object.GetTransform().Parent();
    Log::Info("monkey: at {0}/{1}", parent ? parent->Owner().Name() : "", object.Name());
    const UIRect* rect = control.GetTransform().As<UIRect>();
    return rect ? Canvas::LocalToScreen(*rect, rect->LocalRect().Center()) : Vec2{};
  }

  std::mt19937 m_chance;
};

Task<> WaitFrames(int frames) {
  while (frames-- > 0) co_await NextFrame();
}

// Takes six frames: five steps, at 0.2, 0.4 and so on up to exactly the end, and one after the
// release. The button goes up in the same frame as the last move.
Task<> Drag(Vec2 from, Vec2 to) {
  constexpr int kSteps = 5;
  Input::MovePointer(from);
  Input::SetButton(0, true);
  for (int step = 1; step <= kSteps; ++step) {
    co_await NextFrame();
    Input::MovePointer(Lerp(from, to, static_cast<float>(step) / kSteps));
  }
  Input::SetButton(0, false);
  co_await NextFrame();
}

Task<> Click(Vec2 place, int times) {
  while (times-- > 0) {
    const Task<> click = Drag(place, place);
    co_await click;
  }
}

Task<> GoBack() {
  Log::Info("monkey: back");
  Input::SetKey(Key::Escape, true);
  co_await NextFrame();
  Input::SetKey(Key::Escape, false);
  co_await NextFrame();
}

// With 0 frames, focus and pause go and come back without a frame in between.
Task<> GoAway(int frames) {
  Log::Info("monkey: away");
  Input::LetGo();
  World::Get().SetApplicationFocus(false);
  World::Get().SetApplicationPaused(true);
  const Task<> rest = WaitFrames(frames);
  co_await rest;
  World::Get().SetApplicationPaused(false);
  World::Get().SetApplicationFocus(true);
}

// No coroutine itself: it hands on the task of one action, so the wheel and the text below are
// dealt with during the call. Rolls 16 to 19 fall through: 17 turns the wheel by -3 to 3, writes
// if a field has the focus, and then clicks once.
Task<> Act(Monkey& monkey) {
  const int choice = monkey.Below(100);
  if (choice < 6) return GoBack();
  if (choice < 8) return GoAway(monkey.Below(100));
  if (choice < 16) return Drag(monkey.Choose(), monkey.Choose());
  if (choice < 20) Input::Scroll({0, static_cast<float>(monkey.Below(7) - 3)});
  if (choice < 40 && InputField::Focused()) Input::Type("Möhre 7 <b>%s{0}");
  // Two clicks press six frames apart, at 60 frames a second 0.1 seconds, which is soon enough for
  // PointerModule to take the second as a double click.
  return Click(monkey.Choose(), choice < 70 ? 1 : 2);
}

Task<> MonkeyCommand(ScriptArguments arguments) {
  // Unscaled, so that a game that slows or stops its time doesn't stretch the run. The end is
  // looked at only between actions; the last one and its rest are finished.
  const float end = Time::UnscaledNow() + arguments.Number(0);
  Monkey monkey(arguments.WholeNumber(1));
  while (Time::UnscaledNow() < end) {
    const Task<> act = Act(monkey);
    co_await act;
    // The inner roll comes first: one time in four the rest is up to 99 frames, otherwise up to 9.
    const Task<> rest = WaitFrames(monkey.Below(monkey.Below(4) == 0 ? 100 : 10));
    co_await rest;
  }
}

AT_START(PlayScript::AddCommand("monkey", MonkeyCommand));

}  // namespace

}  // namespace engine
