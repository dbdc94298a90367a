#include "ui/dialogs/TipsMessageView.h"

#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TipsMessageView)

void TipsMessageView::Init() {
  const Params& tip = UIParameters();
  if (tip.ContentKey)
    SetTextAndFont(m_content, *tip.ContentKey);
  else
    SetUsingFont(m_content).SetText(tip.Content);
  m_timer = DURATION;
}

void TipsMessageView::Refresh() {
  m_timer -= Time::UnscaledDelta();
  if (m_timer < 0) CloseSelf();
}

Routine TipsMessageView::ShowAnimation() {
  m_cg->SetAlpha(0);
  m_root->SetLocalPosition({0, -100, 0});
  return Animate(0, 1);
}
Routine TipsMessageView::HideAnimation() { return Animate(150, 0); }

Routine TipsMessageView::Animate(float height, float alpha) {
  DoLocalTranslateY(m_root, height, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
  co_await DoAlpha(*m_cg, alpha, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

}  // namespace game
