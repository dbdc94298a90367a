#pragma once

#include "traplab/GrowthRules.h"
#include "traplab/LabParts.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// What the recast panels of both labs share: the player picks one of two kinds of stone, and pays with it.
class RecastPanel : public DimmingView {
 public:
  static constexpr int MAX_RESET_STONE_SHOW_NUM = 999;

  // Overrides run these too.
  void InitOnce() override;
  void Refresh() override;

 protected:
  using ResetState = GrowthRules::ResetState;
  // Tells the player when there are too few.
  static bool HasStones(ResetState stone);
  virtual void SetStone(ResetState stone);
  virtual void Recast() = 0;

  Widget<Button> m_recast{this, "BG/SkillPanelBottom/ResetBtn", {this, &RecastPanel::Recast}};
  SkillSlots _skillViews{this};
  ResetState resetState = ResetState::None;

 private:
  void BindStone(Button& button, ResetState stone, const char* tipKey);

  PoppingPart m_root{this, "BG", 0.15f, 0};
  Widget<Button> m_low{this, "BG/SkillPanelBottom/SelectStone/Stone1"},
      m_high{this, "BG/SkillPanelBottom/SelectStone/Stone2"};
  Widget<SceneObject> m_lowMark{this, "BG/SkillPanelBottom/SelectStone/Stone1/Bg/CheckBg/Mark"};
  Widget<SceneObject> m_highMark{this, "BG/SkillPanelBottom/SelectStone/Stone2/Bg/CheckBg/Mark"};
  Widget<Text> LeftStoneCount{this, "BG/SkillPanelBottom/SelectStone/Stone1/Bg/CountText"};
  Widget<Text> RightStoneCount{this, "BG/SkillPanelBottom/SelectStone/Stone2/Bg/CountText"};
};

}  // namespace game
