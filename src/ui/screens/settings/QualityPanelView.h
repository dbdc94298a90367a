#pragma once

#include "ui/UIView.h"

namespace game {

// Offers five presets of the picture, and recommends the one that the start-up has measured. The view's name
// is "QualityPanel".
class QualityPanelView : public UIView<> {
 public:
  static constexpr int activeSelevtQualityLevel = 2;  // below this there is no choice: it closes at once

  void InitOnce() override;
  void Init() override;

 private:
  void Choose(int preset);

  Widget<Transform> contentRoot{this, "Panel/Options"};
  Widget<Text> Notice{this, "Panel/Notice"};
  Widget<Button> m_close{this, "Panel/CloseBtn"}, m_confirm{this, "Panel/ConfirmBtn"};
};

}  // namespace game
