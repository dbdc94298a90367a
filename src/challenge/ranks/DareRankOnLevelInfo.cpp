/*
 * Shows the challenge's board and the reward chest, each on its own path. Init starts Load and
 * goes on to the chest without awaiting the board, so a slow or failed download does not hold the
 * chest back.
 */
#include "challenge/ranks/DareRankOnLevelInfo.h"

#include "challenge/LeaderboardDataCache.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/chests/ChestView.h"

namespace game {

REGISTER_CLASS(DareRankOnLevelInfo)

void DareRankOnLevelInfo::InitOnce() {
  RankWidget::InitOnce();
  m_list->BindDataFrom(m_rows).SetItemViewName(UIViewName::DareRankListItem);
}

void DareRankOnLevelInfo::Init() {
  Load(this, UIParameters().isEndlessMode);
  RefreshRewardUI();
}

Task<> DareRankOnLevelInfo::Load(OpenedView opening, bool isEndless) {
  const auto board = co_await LeaderboardDataCache::Instance().GetDareLeaderboardData(isEndless, true);
  if (!opening.IsOpen() || !board->entries || board->entries->empty()) co_return;
  opening.As<DareRankOnLevelInfo>()->ShowBoard(*board->entries, board->self, UIViewName::DareSelfRankItem);
}

void DareRankOnLevelInfo::RefreshRewardUI() {
  // Indexed by the value of ChestType, so the order must match that enum: value 2 takes the third
  // name.
  constexpr const char* kNames[] = {"level_chest", "level_rarechest", "shop_nomalchest", "shop_rarechest"};
  ChestType chest;
  // The chest has no value until GetChallengeReward gives one, so that call must stand first. A
  // type beyond the four names hides the reward instead of reading past the array.
  const bool canGetReward =
      GameDataTool::GetChallengeReward(chest) && static_cast<size_t>(chest) < std::size(kNames);
  m_reward->SetActive(canGetReward);
  if (!canGetReward) return;
  _rewardChest->SetSprite(ChestView::ChestSprite(chest));
  SetTextAndFont(_rewardName, kNames[static_cast<size_t>(chest)]);
}

}  // namespace game
