#include "ui/dialogs/PlainView.h"

#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(PlainView)

void PlainView::InitOnce() {
  Transform* close = GetTransform().FindDeep("CloseBtn");
  if (Button* button = close ? close->GetComponent<Button>() : nullptr)
    OnClick(*button, {this, &PlainView::CloseSelf});
}

Routine PlainView::Scale(bool isShow) {
  if (Transform* panel = GetTransform().Find("Panel"))
    co_await UIAnimation::Scale(isShow, Vec3::One(), panel);
}

}  // namespace game
