/*
 * Declares the panel that takes a trap and its offered skills, keeps one selected index for the
 * cards and the final choice, and closes after one confirmation.
 */
#pragma once

#include <vector>

#include "fx/tweens/TweenSequence.h"
#include "traplab/skills/SkillSelectInfoView.h"
#include "ui/ChildViews.h"

namespace game {

struct TrapSkillSelectParams {
  int trapID = 0;
  std::vector<int> skillIDList;
};

// After a break-up the player keeps one of three skills. There is no way out but that.
class TrapSkillSelectPanel : public UIView<TrapSkillSelectParams> {
 public:
  // The wait before the panel appears, then the length of its pop and fade.
  static constexpr float waitTime = 0.6f, showPanelTime = 0.25f;

  void Init() override;
  Routine ShowAnimation() override;
  void Cancel() override {}
  void Clear() override;

 private:
  void SetSelect(int index);
  void OnSureBtnClick();

  Widget<WidgetGroup> m_background{this, "Background"};
  Widget<HorizontalLayout> m_skillsRoot{this, "Background/Bg/SkillsRoot"};
  Widget<Image> m_trapIcon{this, "Background/Bg/TrapIcon"};
  Widget<Button> m_sure{this, "Background/Bg/SureBtn", {this, &TrapSkillSelectPanel::OnSureBtnClick}};
  Widget<SceneObject> m_mask{this, "mask"};
  ChildViews<SkillSelectInfoView> skillInfosList{this};
  // Indexes both the offer's skillIDList and the cards, which are opened in the same order.
  size_t selectSkillIndex = 0;
  bool m_hasChosen = false;
  TweenSequence m_flight;
};

}  // namespace game
