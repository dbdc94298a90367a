#pragma once

#include "traplab/TrapSkillOperationInfoVM.h"
#include "traplab/lab/PropertyBars.h"
#include "ui/ingame/trapinfo/TrapEnhanceInfoVM.h"

namespace game {

struct TrapDetailPanelParams {
  LabTrap trapInfo;
  Action refreshTrapCb;  // the trap may have changed
  Action levelupCb;      // after the level-up has closed
};

// How far a trap has grown, and the one thing that it can do next. Its page opens it anew after each change.
class TrapDetailPanel : public UIView<TrapDetailPanelParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  Transform* Slot(int slot) const;
  void OpenSkills();
  void ShowState();
  void SetSkillStatus();
  void SetButton();
  // Hides the skills' effects. Gives what brings them back and has the page show the trap anew.
  Action Cover();
  void OnLevelUp();
  void OnBreakUp();
  void OnRecast(int slot);
  void OnReset();

  Widget<TrapEnhanceInfoVM> m_enhanceVM{this, ""};
  Widget<TrapSkillOperationInfoVM> m_skillVM{this, ""};
  Widget<Text> m_level{this, "Level/Number"};
  Widget<Transform> m_skills{this, "Skills"}, m_bars{this, "Bars"};
  Widget<Button> m_levelUp{this, "LevelUpBtn", {this, &TrapDetailPanel::OnLevelUp}},
      m_break{this, "BreakBtn", {this, &TrapDetailPanel::OnBreakUp}};
  Widget<Text> m_cost{this, "LevelUpBtn/Cost"}, m_unaffordableCost{this, "LevelUpBtn/UnAva/Cost"};
  Widget<SceneObject> m_unaffordable{this, "LevelUpBtn/UnAva"}, m_breakHint{this, "BreakTip"};
  Widget<Image> m_breakIcon{this, "BreakBtn/Trap"};
  SkillSlots _skillViews{this};
  ChildViews<TrapEnhanceBarItem> _enhanceBarViews{this};
  bool isHold = false;
};

}  // namespace game
