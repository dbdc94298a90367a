/*
 * Shows one milestone as a cell of a recycled row and lets the player claim it. SetData ties the
 * cell to a place in the row and works out what stays fixed for it, then OnRefresh redraws what a
 * claim can change. An id of -1 marks a cell without a milestone, which is hidden and which the
 * other methods leave alone.
 */
#include "ui/screens/rewards/CandyRewardPack.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/RewardTables.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/screens/rewards/CandyMilestones.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(CandyRewardPack)

void CandyRewardPack::InitOnce() {
  OnClick(m_claim, [this] {
    // Claims the earlier milestones that are still open as well, not just this one.
    if (CanGet()) CandyMilestones::ClaimUpTo(id);
  });
  LongPressTipHelper::ExplainOnPress(m_card, {this, &CandyRewardPack::Explain});
}

void CandyRewardPack::SetData(int listIndex) {
  // Places run one ahead of IDs because of the gap: place 3 shows milestone 2, and place 0 looks
  // up -1.
  const auto* milestone = CfgManager::GetTable<CandyCountRewardInfoConfigTable>().GetRecord(listIndex - 1);
  m_pack = milestone ? CfgManager::GetTable<CandyCountRewardPackConfigTable>().GetRecord(milestone->PackID)
                     : nullptr;
  id = m_pack ? listIndex - 1 : -1;
  Owner().SetActive(m_pack != nullptr);
  if (!m_pack) return;
  m_label->SetText(milestone->Level);
  m_needed->SetText(ToText(milestone->NeededCount));
  if (m_pack->Icon.size() == 2)
    Item->SetSprite(UISpriteResources::LoadSprite(m_pack->Icon[0], m_pack->Icon[1]));
  // A number is taken from the pack only if it holds exactly one; otherwise the card counts as a
  // single reward.
  const int count = m_pack->RewardNums.size() == 1 ? m_pack->RewardNums[0] : 1;
  ItemNum->SetText(m_pack->rewardType == 0 ? UIUtilities::GetFormatXNumberStr(count) : "");
  // Worked out here and not in OnRefresh, so a change in the candy total shows only after the next
  // SetData.
  IsUnLocked = GameDataTool::GetTotalCandyCount() >= milestone->NeededCount;
  OnRefresh();
}

bool CandyRewardPack::CanGet() const { return id >= 0 && IsUnLocked && !GameDataTool::IsGetCandyReward(id); }

void CandyRewardPack::OnRefresh() {
  if (id < 0) return;
  const bool IsGot = GameDataTool::IsGetCandyReward(id);
  m_card->SetSprite(
      UISpriteResources::LoadSprite("CandyRewardBg", CanGet() ? "tg_pic_tubiaobg" : "tg_pic_tubiaobg1"));
  // Needs two colours in the list, as at() throws on a missing one.
  m_label->SetColor(FontColorList.at(IsUnLocked || IsGot ? 0 : 1));
  m_claim->Owner().SetActive(CanGet());
  m_got->SetActive(IsGot);
  m_reached->SetActive(IsUnLocked);
}

void CandyRewardPack::Explain() {
  if (id < 0 || m_pack->RewardIDs.empty()) return;
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(m_pack->RewardIDs[0]);
  if (!item) return;
  const bool isChest = item->ID == ShopHelper::kNormalChest || item->ID == ShopHelper::kRareChest;
  LongPressTipHelper::Open(*m_card,
                           I18NVM::TextOf(isChest ? item->ShortDescKey : item->DescriptionKey, item->Param),
                           I18NVM::TextOf(item->NameKey));
}

}  // namespace game
