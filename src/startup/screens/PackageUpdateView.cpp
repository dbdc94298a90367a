/*
 * Offers the update in a panel that grows from 0.6 to full size while it fades in, and shrinks
 * back faster than it came. Its button opens the store link.
 */
#include "engine/interface/WidgetGroup.h"
#include "online/ServerManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Tells that there is a newer version of the game, and leads to it.
class PackageUpdateView : public BlurBackgroundViewBase<> {
 public:
  void InitOnce() override {
    OnClick(m_go, [] { ServerManager::Instance().OpenLink("PlayStore"); });
  }
  Routine ShowAnimation() override {
    // Set before the tweens start, as they run from the present values.
    m_root->SetLocalScale(Vec3::One() * kSmall);
    m_cg->SetAlpha(0);
    return Animate(1, 1, 0.2f);
  }
  Routine HideAnimation() override { return Animate(kSmall, 0, 0.15f); }

 private:
  static constexpr float kSmall = 0.6f;
  Routine Animate(float scale, float alpha, float duration) {
    ViewMotions::ScaleTo(m_root, scale, duration);
    // Only the fade is awaited; the scaling takes equally long beside it.
    co_await ViewMotions::Fade(m_cg, alpha, duration);
  }

  Widget<WidgetGroup> m_cg{this, ""};
  Widget<Transform> m_root{this, "Root"};
  Widget<Button> m_go{this, "Root/bg/Go"};
};
REGISTER_CLASS(PackageUpdateView)

}  // namespace game
