#pragma once

#include "traplab/GrowthRules.h"
#include "traplab/lab/PropertyBars.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct TrapLevelUpParams {
  LabTrap trapInfo;
  int oldLevel = 0;
};

// Raises a trap by some levels at once. Each press on a bar is a level, which goes into that property;
// nothing is paid until the player confirms.
class TrapLevelUpView : public BlurBackgroundViewBase<TrapLevelUpParams> {
 public:
  void Init() override;

 private:
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  void StartOver();
  void TakeStep();
  void ShowPending();
  void TellWhyNot() const;
  void Confirm();

  PoppingPart m_root{this, "Bg", 0.25f, 0.1f};
  Widget<Transform> m_bars{this, "Bg/EnhanceBarRoot"}, m_counterRoots{this, "ItemRoots"};
  Widget<Text> m_oldLevel{this, "Bg/Levels/Old"}, m_newLevel{this, "Bg/Levels/New"}, m_cost{this, "Bg/Cost"};
  Widget<Button> m_confirm{this, "Bg/ConfirmBtn", {this, &TrapLevelUpView::Confirm}},
      m_refresh{this, "Bg/RefreshBtn", {this, &TrapLevelUpView::StartOver}};
  Widget<SceneObject> m_arrow{this, "Bg/Levels/Arrow"}, m_unavailable{this, "Bg/UnAva"};
  ChildViews<TrapEnhanceBarItem2> _enhanceBarViews{this};
  ChildViews<> m_counters{this};
  int _newLv = 0, _costNum = 0;
  GrowthRules::LevelUpState _levelUpState = GrowthRules::LevelUpState::CanLevelUp;
};

}  // namespace game
