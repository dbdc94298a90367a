#pragma once

#include "fx/tweens/TweenMode.h"
#include "ui/IUIView.h"

namespace game {

// The part of a view that grows from nothing as the view opens, and shrinks again as it closes. Animations of
// the view's own class come before it.
class PoppingPart : public Widget<Transform> {
 public:
  // As small popups do.
  PoppingPart(IUIView* view, const char* path)
      : PoppingPart(view, path, 0.15f, 0.1f, TweenMode::Smooth, TweenMode::Smooth) {}
  // Seconds. With 0 it goes at once.
  PoppingPart(IUIView* view, const char* path, float growing, float shrinking,
              TweenMode growingMode = TweenMode::Parabola, TweenMode shrinkingMode = TweenMode::Accelerated)
      : Widget(view, path),
        m_growing(growing),
        m_shrinking(shrinking),
        m_growingMode(growingMode),
        m_shrinkingMode(shrinkingMode) {
    view->m_poppingPart = this;
  }

  bool Shrinks() const { return m_shrinking > 0; }
  Routine Grow() const;
  Routine Shrink() const;

 private:
  float m_growing, m_shrinking;
  TweenMode m_growingMode, m_shrinkingMode;
};

}  // namespace game
