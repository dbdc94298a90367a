// Covers the whole screen, and uncovers it again:
//
//   MaskView::Cover(changeScene);
//   MaskView::Uncover();
#pragma once

#include "engine/base/Curve.h"
#include "ui/UIView.h"

namespace game {

struct MaskParams {
  bool isShow = false;  // true: covers the screen and stays; false: uncovers it and closes
};

class MaskView : public UIView<MaskParams> {
 public:
  Curve curve = Curve::EaseInOut(0, 0, 1, 1);
  float max = 1;  // "_Scale" of the material while the screen can be seen; 0 covers it
  float duration = 0.6f;
  FIELDS_EXTENDING(MaskView, IUIView, curve, max, duration)

  static void Cover(Action covered);
  static void Uncover(Action uncovered = nullptr);

  void InitOnce() override;
  void Refresh() override;
  Routine ShowAnimation() override;

 private:
  std::shared_ptr<Material> m_material;  // its own, so that it doesn't change others
  bool m_isAnimated = false;
};

}  // namespace game
