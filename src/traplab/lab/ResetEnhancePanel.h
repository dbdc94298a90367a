#pragma once

#include "traplab/lab/PropertyBars.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct ResetEnhanceParams {
  LabTrap trapInfo;
  Action GoTrapLab;      // when it closes and nothing has changed
  Action finishResetCB;  // when it closes after a reset
};

// The player takes all of a trap's points back and spreads them anew. Nothing changes until all are placed
// and the player confirms.
class ResetEnhancePanel : public BlurBackgroundViewBase<ResetEnhanceParams> {
 public:
  static constexpr int MAX_Point = 16;

  void Init() override;
  void Clear() override;

 private:
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  void TakeBack();
  void PlacePoint();
  void CheckPoints();
  void Confirm();

  PoppingPart m_root{this, "Bg", 0.25f, 0.2f};
  Widget<Transform> m_bars{this, "Bg/EnhanceBarRoot"};
  Widget<Text> m_points{this, "Bg/EnhancePoints/Num"};
  Widget<Button> m_reset{this, "Bg/ResetBtn", {this, &ResetEnhancePanel::TakeBack}},
      m_confirm{this, "Bg/ConfirmBtn", {this, &ResetEnhancePanel::Confirm}};
  Widget<SceneObject> m_tip{this, "Bg/ResetTip"};
  ChildViews<TrapEnhanceBarItemInReset> _BarViews{this};
  int _enhancePoint = 0;  // still to be placed
  bool isReset = false;
};

}  // namespace game
