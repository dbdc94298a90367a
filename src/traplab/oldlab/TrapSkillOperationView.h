#pragma once

#include <vector>

#include "traplab/LabParts.h"
#include "traplab/SkillInfoVM.h"
#include "traplab/TrapSkillOperationInfoVM.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UIView.h"

namespace game {

// The second tab of the old lab: a trap's skills, its next break-up, and the way to the recast.
class TrapSkillOperationView : public UIView<LabTrapParams> {
 public:
  std::vector<Color> _qualityColors;  // of the level
  FIELDS_EXTENDING(TrapSkillOperationView, IUIView, _qualityColors)

  void InitOnce() override;
  void Init() override;

  // After a recast: these go, and a moment later the new ones come.
  void ConfirmRefresh(const std::vector<int>& toRemoveSkill);

 private:
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  void ShowSkills(bool pops);
  void OnSelect(int skillID);
  void ShowTools();
  void OpenOver(const char* viewName, std::any parameters);
  void OnClickBreakUp();

  Widget<TrapSkillOperationInfoVM> _trapEnhanceInfoVM{this, ""};
  Widget<SkillInfoVM> _selectSkillVM{this, ""};
  Widget<Transform> _skillSlots{this, "SkillPanel"};
  Widget<Image> m_levelBg{this, "LevelQuality"}, m_bar{this, "Break/BarBG/MatBar"};
  Widget<Image> m_trap{this, "Break/BarBG/MatIcon/Trap"},
      m_grownTrap{this, "MaxBreakLevelInfo/Light/MatIcon/Trap"};
  Widget<Text> m_level{this, "LevelQuality/LevelText"}, MatNum{this, "Break/BarBG/MatNumText"},
      m_breakText{this, "Break/BreakBtn/Text"};
  Widget<Text> m_name{this, "SkillInfo/SkillName"},
      m_description{this, "SkillInfo/SkillDesc/Viewport/DescriptionText"};
  Widget<SceneObject> m_noSkill{this, "NoSkillText"}, m_skillInfo{this, "SkillInfo"};
  Widget<SceneObject> m_breakArea{this, "Break"}, m_grown{this, "MaxBreakLevelInfo"};
  Widget<Button> m_recast{this, "SkillInfo/RecastBtn"},
      m_break{this, "Break/BreakBtn", {this, &TrapSkillOperationView::OnClickBreakUp}},
      m_rule{this, "Break/RuleBtn"};
  SkillSlots _skillViews{this};
};

}  // namespace game
