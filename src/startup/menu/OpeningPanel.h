#pragma once

#include "ui/UIView.h"

namespace game {

struct OpeningPanelParams {
  Action callback;  // the player wants to skip the cut-scene
};

// A button over a cut-scene.
class OpeningPanel : public UIView<OpeningPanelParams> {
 public:
  void Cancel() override;

 private:
  Widget<Button> m_skip{this, "Button", {this, &OpeningPanel::Cancel}};
};

}  // namespace game
