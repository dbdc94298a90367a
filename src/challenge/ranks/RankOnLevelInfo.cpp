/*
 * Lists the best scores of one level with the player's own below. Load takes the level by value,
 * so its copy outlasts the wait, and joins two sources: the board from LeaderboardDataCache and
 * the own entry from SelfScoreRecord.
 */
#include "challenge/ranks/RankOnLevelInfo.h"

#include "challenge/LeaderboardDataCache.h"
#include "challenge/SelfScoreRecord.h"
#include "core/UIViewName.h"

namespace game {

REGISTER_CLASS(RankOnLevelInfo)

void RankOnLevelInfo::InitOnce() {
  RankWidget::InitOnce();
  m_list->BindDataFrom(m_rows).SetItemViewName(UIViewName::RankListItem4);
}

// By the time it comes, the view may show another level.
Task<> RankOnLevelInfo::Load(OpenedView opening, Params level) {
  const auto board = co_await LeaderboardDataCache::Instance().GetLevelLeaderboardData(
      level.levelID, !level.isSmash, true, false);
  if (!opening.IsOpen() || !board || !board->entries || board->entries->empty()) co_return;
  const auto own = SelfScoreRecord::Instance().GetLevelEntryData(TarnwickLeaderboard::CurrentSeason,
                                                                 level.levelID, !level.isSmash);
  // Must come before ShowBoard, so that the own row shows the rank among all players.
  own->UseRank(true);
  opening.As<RankOnLevelInfo>()->ShowBoard(*board->entries, own, UIViewName::SelfRankItem);
}

}  // namespace game
