#pragma once

#include "ui/UIView.h"
#include "ui/ingame/props/PropVM.h"

namespace game {

struct PropInfoParams {
  int ID = 0;
  bool IsBelongToRightBar = false;  // it lies to the left of its slot, not above it
};

// The bubble that tells what a prop does, while its slot is held.
class PropInfoView : public UIView<PropInfoParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  PoppingPart m_pop{this, "", 0.15f, 0.1f};
  Widget<PropConfigVM> m_vm{this, ""};
  Widget<UIRect> background{this, "Background"};
  Widget<Text> m_name{this, "Background/Top/Text (TMP)-Name"},
      m_description{this, "Background/Text (TMP)-Info"};
};

}  // namespace game
