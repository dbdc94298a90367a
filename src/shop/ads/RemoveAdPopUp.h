#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct RemoveAdParams {
  Action sureCallback;  // the popup stays open
};

// Asks whether the player would like to do without the ads between pages.
class RemoveAdPopUp : public BlurBackgroundViewBase<RemoveAdParams> {
 public:
 private:
  void SureBtnClick();

  Widget<Button> m_cancel{this, "Bg/CancelBtn", {this, &RemoveAdPopUp::CloseSelf}},
      m_sure{this, "Bg/SureBtn", {this, &RemoveAdPopUp::SureBtnClick}};
};

}  // namespace game
