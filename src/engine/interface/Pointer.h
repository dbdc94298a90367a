// What components hear of the pointer: a component that wants to know implements the handlers it needs.
//
// Press, release, click, drag and wheel go to the nearest object upward that has a handler for them; enter
// and exit go to everything that the pointer comes to lie over, from the inside out.
#pragma once

#include <functional>

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// One pointer, the mouse or a finger. All its handlers get the same record, and may change it.
struct PointerEvent {
  int finger = 0;
  Vec2 position;       // pixels of the screen, from its lower left corner
  Vec2 delta;          // since the last frame
  Vec2 pressPosition;  // where it went down
  Vec2 wheel;          // notches

  Ref<SceneObject> over;                  // what it lies over, none for the world
  std::vector<Ref<SceneObject>> entered;  // that, and all above it
  Ref<SceneObject> pressed;               // what has been told of the press, and will be of the release
  Ref<SceneObject> pressedFirst;          // what it went down on, with a handler or without
  Ref<SceneObject> dragged;
  bool isDragging = false;
  bool canClick = false;  // a release may still count as a click

  // Of the last press that counted: when it was, and what it was for, with all above that.
  float pressTime = -1;
  std::vector<Ref<SceneObject>> target;
  bool isStray = false;  // pressed, but for what is no longer there: nothing hears of it
};

class PointerEnterHandler {
 public:
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
};
class PointerExitHandler {
 public:
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
class PointerPressHandler {
 public:
  virtual ~PointerPressHandler() = default;
  virtual void OnPointerPress(PointerEvent& event) = 0;
};
class PointerReleaseHandler {
 public:
  virtual ~PointerReleaseHandler() = default;
  virtual void OnPointerRelease(PointerEvent& event) = 0;
};
// Pressed and released over the same object, without a drag in between that something else has taken.
class PointerClickHandler {
 public:
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
class BeginDragHandler {
 public:
  virtual ~BeginDragHandler() = default;
  virtual void OnBeginDrag(PointerEvent& event) = 0;
};
// An object takes part in drags when it has this one.
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void OnDrag(PointerEvent& event) = 0;
};
class EndDragHandler {
 public:
  virtual ~EndDragHandler() = default;
  virtual void OnEndDrag(PointerEvent& event) = 0;
};
class ScrollHandler {
 public:
  virtual ~ScrollHandler() = default;
  virtual void OnScroll(PointerEvent& event) = 0;
};

namespace detail {
// What a handler throws is logged and ends only it.
void RunPointerHandler(const Component& component, const std::function<void()>& handler);
}  // namespace detail

// Calls the handlers of this kind on the object's enabled components. False when there are none:
//   Tell(target, event, &PointerClickHandler::OnPointerClick);
template <class Handler>
bool Tell(SceneObject* object, PointerEvent& event, void (Handler::*handle)(PointerEvent&)) {
  if (!object || !object->IsActive()) return false;
  bool told = false;
  for (Component* component : std::vector(object->Components())) {
    Handler* handler = component->As<Handler>();
    if (!handler || !component->IsActiveAndEnabled()) continue;
    told = true;
    detail::RunPointerHandler(*component, [&] { (handler->*handle)(event); });
  }
  return told;
}

// The object itself or the nearest one above it with an enabled handler of this kind; none without one.
template <class Handler>
SceneObject* FindHandler(SceneObject* object) {
  while (object) {
    for (Component* component : object->Components())
      if (component->As<Handler>() && component->IsActiveAndEnabled()) return object;
    const Transform* parent = object->GetTransform().Parent();
    object = parent ? &parent->Owner() : nullptr;
  }
  return nullptr;
}

}  // namespace engine
