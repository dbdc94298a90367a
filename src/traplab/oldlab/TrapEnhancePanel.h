#pragma once

#include "traplab/LabOverview.h"
#include "traplab/oldlab/TrapSheet.h"

namespace game {

// Where a trap grows in the old lab: tabs for its levels and points, for its skills, and for its story.
class TrapEnhancePanel : public UIView<LabPageParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

  // To the lucky wheel and back.
  void ClickBreakStoneAdd();

 private:
  enum Tab { Enhance, Skill, Story };
  int TrapID() const { return UIParameters().trapIndex2ID[_currentSelTrapIndex]; }
  void ShowCurrentelectTrap();
  void TabChange(Tab tab);
  void Step(int direction);
  void TrapLevelUpEffect(const UIEvent::OnTrapEnhanceLevelUp& event);
  void TrapBreakShowRefresh();
  void StoneCloseShow();

  Widget<TrapSheet> m_sheet{this, "Background/TrapInfo"};
  Widget<Toggle> m_tabs[3]{{this, "Background/Toggle Group/Toggle-Enhance"},
                           {this, "Background/Toggle Group/Toggle-Skill"},
                           {this, "Background/Toggle Group/Toggle-Story"}};
  Widget<SceneObject> _lineL{this, "Background/Toggle Group/lineL"},
      _lineR{this, "Background/Toggle Group/lineR"};
  Widget<SceneObject> _levelUpEffect{this, "Background/TrapInfo/UI_TrapLevelUp"},
      _trapBreakEffect{this, "Background/TrapInfo/UI_TrapBreakTh"};
  Widget<Transform> _panelContent{this, "Background/Panel"}, m_counterRoots{this, "Background/ItemRoots"};
  ChildViews<> _tabPanelView{this}, m_counters{this};
  size_t _currentSelTrapIndex = 0;
  Tab _tab = Enhance;
};

// The third tab.
class TrapStoryView : public UIView<LabTrapParams> {
 public:
  void Init() override;

 private:
  Widget<Text> SkillContent{this, "Scroll View/Viewport/ContentText"};
};

}  // namespace game
