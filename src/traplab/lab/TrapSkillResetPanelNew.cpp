/*
 * Recasts a single skill of a trap, as many times as wanted. ShowSkill puts the skill in the slot,
 * keeps its id in m_skillID and clears the chosen stone; SetStone then unlocks the button, and
 * Recast has GrowthRules draw anew and goes back to ShowSkill for the result.
 */
#include "traplab/lab/TrapSkillResetPanelNew.h"

#include "core/UIViewName.h"
#include "traplab/TrapSkillItemView.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapSkillResetPanelNew)

void TrapSkillResetPanelNew::ShowSkill() {
  const int trapID = UIParameters().trapInfo->BaseInfo.ID, index = UIParameters().skillIndex;
  // Without this, the slot view of the last draw would stay open beside the new one.
  _skillViews.Close();
  TrapSkillItemView& slot =
      *_skillViews.Open(UIViewName::TrapSkillItemView, m_slot,
                        TrapSkillItemView::Params{.trapID = trapID,
                                                  .skillRank = index,
                                                  .skill = LabParts::SkillAt(trapID, index),
                                                  .isSkipInitSelect = true,
                                                  .isShowSkillByTween = true,
                                                  .useResetPos = true});
  slot.BanSelect();
  m_skillID = slot.SkillID();
  const SkillInfoVM& skill = *slot.GetComponent<SkillInfoVM>();
  SetUsingFont(m_name).SetText(m_skillID != 0 ? skill.SkillName.Value() : "");
  SetUsingFont(m_description).SetText(m_skillID != 0 ? skill.SkillContent.Value() : "");
  // Drops the stone, which disables the button too, so each recast needs a stone chosen again.
  SetStone(ResetState::None);
}

void TrapSkillResetPanelNew::SetStone(ResetState stone) {
  RecastPanel::SetStone(stone);
  // A skill id of 0 keeps the button off whichever stone is chosen.
  m_recast->SetInteractable(stone != ResetState::None && m_skillID != 0);
}

void TrapSkillResetPanelNew::Recast() {
  if (!HasStones(resetState)) return;
  GrowthRules::Recast(UIParameters().trapInfo->BaseInfo.ID, resetState, {m_skillID});
  ShowSkill();
}

}  // namespace game
