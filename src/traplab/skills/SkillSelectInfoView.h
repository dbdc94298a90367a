/*
 * Declares a card for one offered skill, opened with the skill's ID, its place in the offer and a
 * handler for the press.
 */
#pragma once

#include <vector>

#include "traplab/SkillInfoVM.h"
#include "ui/UIView.h"

namespace game {

struct SkillSelectInfoParams {
  int skillID = 0;
  // Comes back as the argument of call, so the opener can tell which card was pressed.
  int skillIndex = 0;
  Delegate<void(int skillIndex)> call;  // when it is pressed
};

// One of the skills that a break-up offers.
class SkillSelectInfoView : public UIView<SkillSelectInfoParams> {
 public:
  std::vector<Ref<SceneObject>> effectList;  // by the skill's quality - 1
  FIELDS_EXTENDING(SkillSelectInfoView, IUIView, effectList)

  void InitOnce() override;
  void Init() override;
  // Only shows or hides the mark; a press doesn't set it by itself.
  void SetSelect(bool isSelected) { m_select->SetActive(isSelected); }

 private:
  void OnSelectBtnClick();

  Widget<SkillInfoVM> mVM{this, ""};
  Widget<WidgetGroup> m_group{this, ""};
  Widget<Button> m_button{this, "Bg", {this, &SkillSelectInfoView::OnSelectBtnClick}};
  Widget<Image> m_bg{this, "Bg"}, m_icon{this, "Bg/Icon"};
  Widget<SceneObject> m_select{this, "Bg/Select"};
  Widget<Text> m_name{this, "Bg/Name"}, m_description{this, "Bg/ScrollView/Viewport/Desc"};
};

}  // namespace game
