#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct RemoveAdParams {
  Action sureCallback;  // the popup stays open
};

// Asks whether the player would like to do without the ads between pages.
class RemoveAdPopUp : public BlurBackgroundViewBase<RemoveAdParams> {
 public:
  void InitOnce() override;

 private:
  void SureBtnClick();

  Widget<Button> m_cancel{this, "Bg/CancelBtn"}, m_sure{this, "Bg/SureBtn"};
};

}  // namespace game
