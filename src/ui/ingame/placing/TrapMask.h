#pragma once

#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

struct TrapMaskParams {
  Vec3 targetPos;  // below its parent
};

// Lies over a trap's card, which works its parts.
class TrapMask : public UIView<TrapMaskParams> {
 public:
  Widget<Image> CDMask{this, "Image-CDMask"};  // filled while the trap cools down
  Widget<Image> Mask{this, "Image-Mask"};      // while it can't be placed
  Widget<SceneObject> Limit{this, "Limit"};    // how many may still be placed
  Widget<Text> LimitText{this, "Limit/Text (TMP)"};

  void Init() override;
};

}  // namespace game
