#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"
#include "ui/UIView.h"

namespace game {

struct TipMaskParams {
  bool isContinuous = false;  // stays until it is closed
};

// Colours the screen for a moment.
class TipMask : public UIView<TipMaskParams> {
 public:
  Color color{1, 0, 0, 0.5f};
  float duration = 0.5f;
  FIELDS_EXTENDING(TipMask, IUIView, color, duration)

  void Init() override;
  void Clear() override;

 private:
  Widget<Image> m_image{this, "Mask"};
  Tween m_tween;
};

}  // namespace game
