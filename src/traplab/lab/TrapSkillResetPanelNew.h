#pragma once

#include "traplab/skills/RecastPanel.h"

namespace game {

struct TrapSkillResetNewParams {
  LabTrap trapInfo;
  int skillIndex = 0;
};

// Draws another skill in place of one, as often as the player pays for it.
class TrapSkillResetPanelNew : public UIView<TrapSkillResetNewParams, RecastPanel> {
 public:
  void Init() override { ShowSkill(); }

 private:
  void ShowSkill();
  void SetStone(ResetState stone) override;
  void Recast() override;

  Widget<Transform> m_slot{this, "BG/SkillPanel/OldSkillRoot/Root"};
  Widget<Text> m_name{this, "BG/SkillPanel/Name"}, m_description{this, "BG/SkillPanel/Description"};
  int m_skillID = 0;  // 0: the last recast has drawn nothing
};

}  // namespace game
