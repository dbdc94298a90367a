#include "traplab/preview/UIModuleDrag.h"

namespace game {

REGISTER_CLASS(UIModuleDrag)

UIModuleDrag& UIModuleDrag::OnClick(Delegate<void()> listener) {
  OnClickHandler.Add(std::move(listener));
  return *this;
}

void UIModuleDrag::OnDrag(PointerEvent& event) {
  isDragging = true;
  _rotateObj->Rotate({0, -event.delta.x * _xRotateSpeed, 0});
}

// The click of a release comes before the end of its drag.
void UIModuleDrag::OnPointerClick(PointerEvent&) {
  if (!isDragging) OnClickHandler();
}

}  // namespace game
