/*
 * Declares a lab page that shows one trap at a time out of the id list it is opened with. m_index
 * says which trap that is, and TrapID() turns it into an id on each call, so the private methods
 * take no id as a parameter.
 */
#pragma once

#include "traplab/LabOverview.h"
#include "traplab/preview/TrapModelShowInLab.h"
#include "ui/ingame/trapinfo/TrapIconVM.h"

namespace game {

// A trap's page in the new lab: its model and its story, and beside them how it grows or where to get it.
class TrapInfoInTrapLab : public UIView<LabPageParams> {
 public:
  static constexpr int QUALITY_NUM = 4;

  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  // There is no range check here: m_index must stay below the size of trapIndex2ID, and an empty
  // list has no valid index.
  int TrapID() const { return UIParameters().trapIndex2ID[m_index]; }
  void ShowCurrentTrap();
  void ShowSource();
  void ShowModel();
  void Step(int direction);
  void Buy();
  void OnLevelUp(const UIEvent::OnTrapEnhanceLevelUp& event);

  Widget<TrapIconVM> m_vm{this, ""};
  Widget<Button> m_left{this, "Bg/Left"}, m_right{this, "Bg/Right"};
  Widget<Transform> m_title{this, "Bg/Title"}, m_modelRoot{this, "Bg/TrapModelRoot/ModelRoot"};
  Widget<Transform> m_detailRoot{this, "Bg/DetailRoot"}, m_counterRoots{this, "Bg/ItemRoots"};
  Widget<Text> m_name{this, "Bg/Title/Text"}, m_description{this, "Bg/Texts/Description"},
      m_story{this, "Bg/Texts/Story"};
  Widget<SceneObject> m_source{this, "Bg/Source"};
  Widget<Text> m_sourceTitle{this, "Bg/Source/Title"};
  Widget<Button> m_buy{this, "Bg/Source/BuyBtn", {this, &TrapInfoInTrapLab::Buy}},
      m_shop{this, "Bg/Source/GoToShop"}, m_level{this, "Bg/Source/GoToLevel"};
  ChildViews<> m_counters{this}, m_detail{this};
  ChildViews<TrapModelShowInLab> m_model{this};
  size_t m_index = 0;
};

}  // namespace game
