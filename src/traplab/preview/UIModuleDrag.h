#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/interface/Pointer.h"

namespace game {

// Turns a model while the player drags over its picture, and tells of taps.
class UIModuleDrag : public Component, public DragHandler, public EndDragHandler, public PointerClickHandler {
 public:
  Ref<Transform> _rotateObj;
  float _xRotateSpeed = 5;  // degrees for each pixel
  FIELDS(UIModuleDrag, _rotateObj, _xRotateSpeed)

  UIModuleDrag& OnClick(Delegate<void()> listener);

  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override { isDragging = false; }
  void OnDisable() override { isDragging = false; }  // its page was left in the middle of a drag
  void OnPointerClick(PointerEvent&) override;

 private:
  bool isDragging = false;
  Event<> OnClickHandler;
};

}  // namespace game
