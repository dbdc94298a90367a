#include "ui/ingame/notices/ReplaceTrapTips.h"

#include "ui/UIAnimation.h"

namespace game {

REGISTER_CLASS(ReplaceTrapTips)

void ReplaceTrapTips::Refresh() {
  autoCloseTimer -= Time::UnscaledDelta();
  if (autoCloseTimer <= 0) CloseSelf();
}

Routine ReplaceTrapTips::ShowAnimation() { return UIAnimation::Scale(true, Vec3::One(), &GetTransform()); }
Routine ReplaceTrapTips::HideAnimation() { return UIAnimation::Scale(false, Vec3::One(), &GetTransform()); }

}  // namespace game
