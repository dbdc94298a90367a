#pragma once

#include "ui/UIView.h"

namespace game {

struct BuffIconParams {
  std::string buffType;  // "Health", "MoveSpeed", ...
};

// Tells of one way in which the thieves have grown stronger.
class BuffIcon : public UIView<BuffIconParams> {
 public:
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

  // In percent. showDetail: in a sentence, not just the number.
  void UpdateInfo(float value, bool showDetail);

 private:
  Widget<Transform> m_aniRoot{this, "Root"};
  Widget<Image> m_icon{this, "Root/Image-Icon"};
  Widget<Text> m_text{this, "Root/Text (TMP)"};
};

}  // namespace game
