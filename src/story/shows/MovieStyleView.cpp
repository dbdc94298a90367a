/*
 * Grows two bars from nothing to their laid-out heights when the view shows and shrinks them again
 * when it hides, in unscaled time, so that a slowed or halted game doesn't hold them up.
 */
#include "engine/interface/UIRect.h"
#include "fx/tweens/RectTransformExtension.h"
#include "ui/UIView.h"

namespace game {

// Black bars above and below, while a boss has its show.
class MovieStyleView : public UIView<> {
 public:
  void InitOnce() override {
    // Slide multiplies these heights, so they have to be read before ShowAnimation sets the bars
    // to 0.
    m_originTopHeight = m_topMask->SizeDelta().y;
    m_originBottomHeight = m_bottomMask->SizeDelta().y;
  }
  Routine ShowAnimation() override {
    for (UIRect* bar : {m_topMask.Get(), m_bottomMask.Get()}) bar->SetSizeDelta({bar->SizeDelta().x, 0});
    co_await Slide(1, 0.8f, TweenMode::Parabola);
  }
  Routine HideAnimation() override { co_await Slide(0, 0.3f, TweenMode::Accelerated); }

 private:
  // The top tween alone is returned to be waited for; the bottom one has the same duration.
  Tween Slide(float share, float duration, TweenMode mode) {
    DoHeight(m_bottomMask, m_originBottomHeight * share, duration, mode).SetIsUnscaleTime(true);
    return DoHeight(m_topMask, m_originTopHeight * share, duration, mode).SetIsUnscaleTime(true);
  }

  Widget<UIRect> m_topMask{this, "Top"}, m_bottomMask{this, "Bottom"};
  float m_originTopHeight = 0, m_originBottomHeight = 0;
};
REGISTER_CLASS(MovieStyleView)

}  // namespace game
