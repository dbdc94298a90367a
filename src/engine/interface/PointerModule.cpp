/*
 * Turns each frame's mouse and touches into calls of pointer handlers. In the input phase the
 * first enabled module steps: it finds the topmost graphic under a pointer, tells who is left and
 * entered, then deals with press, drag and release in this order. One record per finger carries
 * the state from frame to frame: Press chooses who will hear of the drag and the release, Drag may
 * take the click away, and Release clears up. Handlers can switch the module off in the middle of
 * this, so pressed and isDragging are cleared before the calls that end them.
 */
#include "engine/interface/PointerModule.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/Screen.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(PointerModule);

namespace {

// In the order they were enabled; the first is the current one, and the next takes over when it is
// disabled.
std::vector<PointerModule*> g_enabled;

AT_START(World::OnReset([] { g_enabled.clear(); }));
AT_START(World::AddPhase(World::Phase::Input, [] {
  if (PointerModule* module = PointerModule::Current()) module->Step();
}));

SceneObject* ParentOf(SceneObject* object) {
  Transform* parent = object->GetTransform().Parent();
  return parent ? &parent->Owner() : nullptr;
}

std::vector<Ref<SceneObject>> WithAllAbove(SceneObject* object) {
  std::vector<Ref<SceneObject>> line;
  for (; object; object = ParentOf(object)) line.emplace_back(object);
  return line;
}

SceneObject* TopmostAt(Vec2 screenPoint) {
  const auto hits = PointerModule::HitTest(screenPoint);
  return hits.empty() ? nullptr : &hits[0]->Owner();
}

// What a click on it is for, with all above that, since the parts of views go from one to the next.
std::vector<Ref<SceneObject>> TargetOf(SceneObject* over) {
  // Empty when nothing there can be clicked.
  return WithAllAbove(FindHandler<PointerClickHandler>(over));
}

// By its time and place.
bool IsSecondClick(const PointerEvent& event) {
  // On a screen 1000 pixels high the second press must come within 30 pixels and half a second. A
  // press time of -1 lies too far back to count.
  constexpr float kLongest = 0.5f, kReach = 0.03f;  // seconds, and of the screen's height
  return Time::UnscaledNow() - event.pressTime < kLongest &&
         Distance(event.position, event.pressPosition) < kReach * static_cast<float>(Screen::Size().y);
}

// What the pointer lies over, if it hears of presses.
SceneObject* HearingOver(const PointerEvent& event) {
  SceneObject* over = event.isStray ? nullptr : event.over.Get();
  return over && WidgetGroup::AllowHearing(*over) ? over : nullptr;
}

}  // namespace

void detail::RunPointerHandler(const Component& component, const std::function<void()>& handler) {
  try {
    handler();
  } catch (const std::exception& error) {
    Log::Exception("{0} failed to handle the pointer: {1}", component.Class().shortName, error.what());
  } catch (...) {
    Log::Error("{0} failed to handle the pointer.", component.Class().shortName);
  }
}

PointerModule* PointerModule::Current() { return g_enabled.empty() ? nullptr : g_enabled.front(); }

std::vector<Graphic*> PointerModule::HitTest(Vec2 screenPoint) {
  std::vector<Graphic*> hits;
  for (Canvas* canvas : Canvas::FromTop()) canvas->HitTest(screenPoint, hits);
  return hits;
}

bool PointerModule::IsOverInterface(Vec2 screenPoint) {
  // A stray press still counts as the interface's, though its view may be gone, so that it isn't
  // taken for one on the world.
  const auto strays = [&](const auto& event) { return event->isStray && event->position == screenPoint; };
  return Current() && (std::ranges::any_of(Current()->m_events, strays) || !HitTest(screenPoint).empty());
}

PointerEvent& PointerModule::EventOf(int finger) {
  for (const auto& event : m_events)
    if (event->finger == finger) return *event;
  // Each record has its own allocation, so references to it outlast the growth of the list.
  PointerEvent& event = *m_events.emplace_back(std::make_unique<PointerEvent>());
  event.finger = finger;
  return event;
}

void PointerModule::Step() {
  // The mouse lies over things without a finger being down; a finger doesn't.
  PointerEvent& first = EventOf(0);
  // The difference must be taken before the old position is overwritten.
  first.delta = Input::PointerPosition() - first.position;
  first.position = Input::PointerPosition();
  first.wheel = Input::Wheel();
  Move(first);
  if (first.wheel.LengthSquared() > 0)
    Tell(FindHandler<ScrollHandler>(HearingOver(first)), first, &ScrollHandler::OnScroll);
  const auto touches = Input::Touches();
  for (const Touch& touch : touches) {
    if (!IsActiveAndEnabled()) return;  // a handler has switched it off
    if (touch.isGesture) continue;
    PointerEvent& event = EventOf(touch.finger);
    if (touch.finger != 0) {
      event.position = touch.position;
      event.delta = touch.delta;
      Move(event);
    }
    // One touch may begin, move and end in the same frame, so all three are looked at, in this
    // order.
    if (touch.phase == TouchPhase::Began) Press(event);
    if (event.delta.LengthSquared() > 0) Drag(event);
    if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled) continue;
    // A cancelled touch is released without a click.
    Release(event, touch.phase == TouchPhase::Ended);
    // A lifted finger lies over nothing any more, while the mouse stays where it is.
    if (touch.finger != 0) Enter(event, nullptr);
  }
}

void PointerModule::Move(PointerEvent& event) {
  Enter(event, TopmostAt(event.position));
  // What comes back once its view has closed is something else.
  SceneObject* target = event.target.empty() ? nullptr : event.target[0].Get();
  // A list with one empty entry equals no list that TargetOf gives, so a quick second click here
  // becomes stray even if the same object is back.
  if (target && !(target->IsActive() && WidgetGroup::AllowHearing(*target))) event.target = {nullptr};
}

void PointerModule::Enter(PointerEvent& event, SceneObject* object) {
  event.over = object;
  const auto now = WithAllAbove(object);
  // The new list is stored before any handler runs, so an Enter called from one starts from the
  // new state. From button A to button B in one panel, A hears the exit and B the enter, but the
  // panel nothing.
  const auto before = std::exchange(event.entered, now);
  const auto holds = [](const auto& list, const auto& at) {
    return std::find(list.begin(), list.end(), at) != list.end();
  };
  for (const auto& at : before)
    if (!holds(now, at)) Tell(at.Get(), event, &PointerExitHandler::OnPointerExit);
  for (const auto& at : now)
    if (!holds(before, at)) Tell(at.Get(), event, &PointerEnterHandler::OnPointerEnter);
}

void PointerModule::Press(PointerEvent& event) {
  // The second click is meant for what the first one was for, and not for what has come in its place.
  auto target = TargetOf(event.over);
  // Stray needs all three: soon and near enough, another target than before, and the old target
  // gone from the old place. If it is still there, the pointer has merely moved to a neighbour and
  // the press counts. This reads the last press, so the record may be changed only afterwards.
  event.isStray = IsSecondClick(event) && target != event.target &&
                  TargetOf(TopmostAt(event.pressPosition)) != event.target;
  if (!event.isStray) {
    event.pressTime = Time::UnscaledNow();
    event.target = std::move(target);
  }
  event.pressPosition = event.position;
  event.canClick = true;
  event.isDragging = false;
  SceneObject* over = HearingOver(event);
  event.pressedFirst = over;
  event.dragged = FindHandler<DragHandler>(over);
  event.pressed = FindHandler<PointerPressHandler>(over);
  // An object that only handles releases is remembered too; the press call below then finds no
  // handler on it.
  if (!event.pressed) event.pressed = FindHandler<PointerReleaseHandler>(over);
  Tell(event.pressed.Get(), event, &PointerPressHandler::OnPointerPress);
}

void PointerModule::Drag(PointerEvent& event) {
  if (!event.dragged) return;
  if (!event.isDragging) {
    // Shorter moves leave canClick alone, so a trembling hand still clicks.
    if ((event.position - event.pressPosition).Length() < dragThreshold) return;
    event.isDragging = true;
    Tell(event.dragged.Get(), event, &BeginDragHandler::OnBeginDrag);
    // Whatever is dragged takes the press over from what lies in it.
    if (FindHandler<PointerClickHandler>(event.pressedFirst) != event.dragged) event.canClick = false;
    // The pressed object gets its release now, and clearing the field keeps Release from telling
    // it again. If the dragged object is itself the pressed one, it keeps the press.
    if (event.pressed != event.dragged)
      Tell(std::exchange(event.pressed, nullptr).Get(), event, &PointerReleaseHandler::OnPointerRelease);
  }
  Tell(event.dragged.Get(), event, &DragHandler::OnDrag);
}

// A handler may make the interface deaf, which releases as well: each is told only once.
void PointerModule::Release(PointerEvent& event, bool mayClick) {
  Tell(std::exchange(event.pressed, nullptr).Get(), event, &PointerReleaseHandler::OnPointerRelease);
  // Compares the objects that handle clicks, not the graphics: pressed on a button's icon and
  // released on its label is still a click. It is looked up after the release handlers, which may
  // have changed what can hear.
  SceneObject* clicked = FindHandler<PointerClickHandler>(HearingOver(event));
  if (mayClick && event.canClick && clicked &&
      clicked == FindHandler<PointerClickHandler>(event.pressedFirst))
    Tell(clicked, event, &PointerClickHandler::OnPointerClick);
  if (std::exchange(event.isDragging, false)) {
    event.pressTime = -1;  // the next press is no second click
    Tell(event.dragged.Get(), event, &EndDragHandler::OnEndDrag);
  }
  // Cleared last, since the click and the end of the drag above still need them.
  event.pressedFirst = event.dragged = nullptr;
  event.canClick = event.isStray = false;
}

void PointerModule::OnEnable() { g_enabled.push_back(this); }

void PointerModule::OnDisable() {
  // Leaves the list first, so that handlers called below no longer find this module as the current
  // one. Then every pointer is let go without a click, and what it lay over hears the exit.
  std::erase(g_enabled, this);
  for (size_t i = 0; i < m_events.size(); ++i) {
    PointerEvent& event = *m_events[i];
    Release(event, false);
    Enter(event, nullptr);
  }
}

}  // namespace engine
