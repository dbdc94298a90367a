/*
 * Lets the player pick one of two kinds of stone, by a tap or by a long press that also explains
 * it. Both ways lead to SetStone, which keeps the pick in resetState, moves the mark and renews
 * the counts. The panels built on this one do the recast itself.
 */
#include "traplab/skills/RecastPanel.h"

#include "fx/sound/AudioManager.h"
#include "traplab/TrapSkillItemView.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

void RecastPanel::InitOnce() {
  BindStone(m_low, ResetState::LowReset, "EnhanceItem_Desc_Refresh_L");
  BindStone(m_high, ResetState::HighReset, "EnhanceItem_Desc_Refresh_R");
}

void RecastPanel::BindStone(Button& button, ResetState stone, const char* tipKey) {
  OnClick(button, [this, stone] {
    if (!HasStones(stone)) return AudioManager::Instance().PlayClickCloseAudio();
    AudioManager::Instance().PlayClickCommonAudio();
    // The call is virtual, so a panel that overrides SetStone hears of each pick.
    SetStone(stone);
  });
  // The tip lies over the stone before the finger leaves it, so that the button hears of no tap there.
  const Transform& picture = *Get<Transform>(&button.GetTransform(), "Bg");
  LongPressTipHelper::ExplainOnPress(picture, [=, this, &picture] {
    // Asks AreEnough directly, as HasStones would show its own message on top of the explanation.
    // With too few stones the explanation opens but the pick stays.
    if (GrowthRules::StonesFor(stone).AreEnough()) SetStone(stone);
    LongPressTipHelper::Open(picture, I18NVM::TextOf(tipKey));
  });
}

bool RecastPanel::HasStones(ResetState stone) {
  if (GrowthRules::StonesFor(stone).AreEnough()) return true;
  UIUtilities::ShowTip("EnhanceTipA_NotEnough");
  return false;
}

void RecastPanel::SetStone(ResetState stone) {
  resetState = stone;
  m_lowMark->SetActive(stone == ResetState::LowReset);
  m_highMark->SetActive(stone == ResetState::HighReset);
  // Named with its class so that only the counts are renewed and an override of Refresh doesn't
  // run.
  RecastPanel::Refresh();
}

void RecastPanel::Refresh() {
  const auto count = [](ResetState stone) {
    const GrowthRules::Stones stones = GrowthRules::StonesFor(stone);
    // The required number comes first and the held one is capped: 20 needed and 1500 held read
    // "20/999".
    return Format("{0}/{1}", stones.required, std::min(stones.held, MAX_RESET_STONE_SHOW_NUM));
  };
  LeftStoneCount->SetText(count(ResetState::LowReset));
  RightStoneCount->SetText(count(ResetState::HighReset));
}

}  // namespace game
