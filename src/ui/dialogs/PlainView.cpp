/*
 * Runs one scaling routine for showing and hiding, which ends at once if the template has no
 * "Panel".
 */
#include "ui/dialogs/PlainView.h"

#include "ui/UIAnimation.h"

namespace game {

REGISTER_CLASS(PlainView)

Routine PlainView::Scale(bool isShow) {
  if (Transform* panel = GetTransform().Find("Panel"))
    co_await UIAnimation::Scale(isShow, Vec3::One(), panel);
}

}  // namespace game
