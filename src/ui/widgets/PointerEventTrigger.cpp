#include "ui/widgets/PointerEventTrigger.h"

#include "core/TransformExt.h"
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
  m_clickTime = Time::UnscaledNow();
}

void LongPressToUpTrigger::OnPointerRelease(PointerEvent&) {
  if (Time::UnscaledNow() - m_clickTime > CLICK_TIME_THRESHOLD) m_up();
}

}  // namespace game
