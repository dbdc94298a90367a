#include "challenge/ranks/RankOnLevelInfo.h"

#include "challenge/LeaderboardDataCache.h"
#include "challenge/SelfScoreRecord.h"
#include "core/UIViewName.h"

namespace game {

REGISTER_CLASS(RankOnLevelInfo)

void RankOnLevelInfo::InitOnce() {
  RankWidget::InitOnce();
  m_list->BindDataFrom(rankDatas).SetItemViewName(UIViewName::RankListItem4);
}

void RankOnLevelInfo::Init() {
  IsLoadingScore = true;
  rankDatas.Clear();
  Load(this, UIParameters());
}

// By the time it comes, the view may show another level.
Task<> RankOnLevelInfo::Load(OpenedView opening, Params level) {
  const auto board = co_await LeaderboardDataCache::Instance().GetLevelLeaderboardData(
      level.levelID, !level.isSmash, true, false);
  if (!opening.IsOpen() || !board || !board->entries || board->entries->empty()) co_return;
  RankOnLevelInfo& self = *opening.As<RankOnLevelInfo>();
  self.IsLoadingScore = false;
  self.rankDatas.SetArray(GlobalRowsOf(*board->entries));
  const auto own = SelfScoreRecord::Instance().GetLevelEntryData(TarnwickLeaderboard::CurrentSeason,
                                                                 level.levelID, !level.isSmash);
  own->UseRank(true);
  self.ShowOwnRow(UIViewName::SelfRankItem, SelfRankItem::Params{own}, own->GetRank(), *board->entries);
}

}  // namespace game
