// Tells what the pointer does to a widget, beyond clicks on buttons:
//
//   PointerEventTrigger::Of(m_icon).ClearEvents().OnPointerDown({this, &EnergyView::OpenTip});
#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/interface/Pointer.h"

namespace game {

class PointerEventTrigger : public Component,
                            public PointerClickHandler,
                            public PointerEnterHandler,
                            public PointerExitHandler,
                            public PointerPressHandler,
                            public PointerReleaseHandler {
 public:
  using Callback = Delegate<void()>;

  // The widget's own, made when it has none.
  static PointerEventTrigger& Of(const Component& widget);

  PointerEventTrigger& OnClick(Callback callback) { return Add(m_click, std::move(callback)); }
  PointerEventTrigger& OnPointerEnter(Callback callback) { return Add(m_enter, std::move(callback)); }
  PointerEventTrigger& OnPointerExit(Callback callback) { return Add(m_exit, std::move(callback)); }
  PointerEventTrigger& OnPointerDown(Callback callback) { return Add(m_down, std::move(callback)); }
  PointerEventTrigger& OnPointerUp(Callback callback) { return Add(m_up, std::move(callback)); }
  PointerEventTrigger& RemovePointerDown(const Callback& callback);
  PointerEventTrigger& ClearEvents();

  // For who hears of an exit during a press: whether the pointer was dragged off the widget. It also leaves
  // what slides away below it, and what something comes to lie over, such as a menu.
  bool IsDraggedOff() const { return m_isDraggedOff; }

  void OnPointerClick(PointerEvent&) override { m_click(); }
  void OnPointerEnter(PointerEvent&) override { m_enter(); }
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerPress(PointerEvent& event) override;
  void OnPointerRelease(PointerEvent&) override { m_up(); }

 private:
  PointerEventTrigger& Add(Event<>& event, Callback callback) {
    event.Add(std::move(callback));
    return *this;
  }
  Vec2 PlaceOf(Vec2 screenPoint) const;

  Event<> m_click, m_enter, m_exit, m_down, m_up;
  Vec2 m_grip;  // where on the widget the last press began
  bool m_isDraggedOff = false;
};

// Tells of a press, and of its end only when it has lasted a while: what a quick tap opens stays open.
class LongPressToUpTrigger : public Component, public PointerPressHandler, public PointerReleaseHandler {
 public:
  static constexpr float CLICK_TIME_THRESHOLD = 0.2f;
  using Callback = Delegate<void()>;

  static LongPressToUpTrigger& Of(const Component& widget);

  LongPressToUpTrigger& OnPointerDown(Callback callback);
  LongPressToUpTrigger& OnPointerUp(Callback callback);

  void OnPointerPress(PointerEvent&) override;
  void OnPointerRelease(PointerEvent&) override;

 private:
  float m_clickTime = 0;
  Event<> m_down, m_up;
};

}  // namespace game
