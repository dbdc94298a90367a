/*
 * Turns the pointer calls that a widget receives into callbacks which other code has added, with
 * the trigger component found or made on the widget's owner. A press stores its place in the
 * widget's own space, and a later exit adds the pointer's movement to that place to tell whether
 * the pointer was dragged off. The long press variant compares the times of press and release, and
 * tells of the release only if enough time lies between them.
 */
#include "ui/widgets/PointerEventTrigger.h"

#include "core/TransformExt.h"
#include "engine/interface/Canvas.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(PointerEventTrigger)
REGISTER_CLASS(LongPressToUpTrigger)

PointerEventTrigger& PointerEventTrigger::Of(const Component& widget) {
  return GetOrAddComponent<PointerEventTrigger>(widget.Owner());
}

PointerEventTrigger& PointerEventTrigger::RemovePointerDown(const Callback& callback) {
  m_down.Remove(callback);
  return *this;
}

PointerEventTrigger& PointerEventTrigger::ClearEvents() {
  for (Event<>* event : {&m_click, &m_enter, &m_exit, &m_down, &m_up}) event->Clear();
  return *this;
}

Vec2 PointerEventTrigger::PlaceOf(Vec2 screenPoint) const {
  Vec2 place;
  Canvas::ScreenToLocal(*GetComponent<UIRect>(), screenPoint, place);
  return place;
}

void PointerEventTrigger::OnPointerPress(PointerEvent& event) {
  m_grip = PlaceOf(event.position);
  m_down();
}

// Only the pointer's own way counts, wherever the widget is by now.
void PointerEventTrigger::OnPointerExit(PointerEvent& event) {
  // Both points are converted with the widget's present place, so its own movement cancels out. If
  // it slides away under a still pointer, the way is zero and the grip still lies inside, so this
  // is no drag.
  const Vec2 way = PlaceOf(event.position) - PlaceOf(event.pressPosition);
  m_isDraggedOff = !GetComponent<UIRect>()->LocalRect().Contains(m_grip + way);
  m_exit();
}

LongPressToUpTrigger& LongPressToUpTrigger::Of(const Component& widget) {
  return GetOrAddComponent<LongPressToUpTrigger>(widget.Owner());
}

LongPressToUpTrigger& LongPressToUpTrigger::OnPointerDown(Callback callback) {
  m_down.Add(std::move(callback));
  return *this;
}

LongPressToUpTrigger& LongPressToUpTrigger::OnPointerUp(Callback callback) {
  m_up.Add(std::move(callback));
  return *this;
}

void LongPressToUpTrigger::OnPointerPress(PointerEvent&) {
  m_down();
  // Unscaled time keeps a paused or slowed game from changing what counts as a long press.
  m_clickTime = Time::UnscaledNow();
}

void LongPressToUpTrigger::OnPointerRelease(PointerEvent&) {
  if (Time::UnscaledNow() - m_clickTime > CLICK_TIME_THRESHOLD) m_up();
}

}  // namespace game
