/*
 * Connects the close button to closing the view; without such a button nothing is connected.
 */
#include "ui/PlainView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(PlainView)

void PlainView::InitOnce() {
  Transform* close = GetTransform().FindDeep("CloseBtn");
  if (Button* button = close ? close->GetComponent<Button>() : nullptr) OnClick(*button, {this, &PlainView::CloseSelf});
}

}  // namespace game
