#pragma once

#include <string>

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct GetItemV2Params {
  std::string atlasPath, picPath;
  Action callBack;  // when it has closed
};

// Shows one picture, for a purchase that is no item.
class GetItemViewV2 : public BlurBackgroundViewBase<GetItemV2Params> {
 public:
  float Delay = 0.5f;  // until the player can close it
  FIELDS_EXTENDING(GetItemViewV2, DimmingView, Delay)

  void Init() override;
  Routine ShowAnimation() override;
  void Cancel() override;
  void Clear() override;

 private:
  Widget<WidgetGroup> m_group{this, ""};
  Widget<Image> m_picture{this, "Content/Bottom/Image"};
  Widget<SceneObject> m_shine{this, "Content/Shine"}, m_inputMask{this, "Mask"};
  Action m_callBack;
};

}  // namespace game
