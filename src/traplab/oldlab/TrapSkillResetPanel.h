#pragma once

#include <vector>

#include "traplab/skills/RecastPanel.h"
#include "traplab/skills/SkillLockItem.h"

namespace game {

// Recasts all of a trap's skills at once, but for those that the player pays coins to keep.
class TrapSkillResetPanel : public UIView<LabTrapParams, RecastPanel> {
 public:
  void Init() override;
  // Shows the skills of now. The locks stay as they are.
  void RefreshTrapAndSkill();

 private:
  int TrapID() const;
  void OpenSkills();
  // locks: how they begin, by slot.
  void OpenLocks(std::vector<SkillLockParams> locks = {});
  void OnClickLock(bool isLocked);
  // In the order of their slots.
  std::vector<int> Skills(bool areLocked) const;
  void Recast() override;
  void AskForCoins();

  Widget<Transform> m_slots{this, "BG/SkillPanel"}, m_locks{this, "BG/SkillPanelLock"};
  Widget<Text> m_price{this, "BG/SkillPanelBottom/DiamImg/Num"};
  ChildViews<SkillLockItem> _skillLockViews{this};
};

}  // namespace game
