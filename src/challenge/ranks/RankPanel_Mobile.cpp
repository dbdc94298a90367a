/*
 * Runs the season's leaderboard and the player's own card. InitOnce binds the widgets to bindable
 * values, so later code changes the values and not the widgets. Init fills the fixed texts and
 * starts two things that go on by themselves: LoadDatas, which brings the board and then renews
 * the card, and KeepAgeShown, which renews the text telling how old the board is.
 */
#include "challenge/ranks/RankPanel_Mobile.h"

#include "challenge/LeaderboardDataCache.h"
#include "challenge/ranks/SelfRankInfoPanel.h"
#include "challenge/ranks/UnlockNewSeasonView.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "online/profile/AvatarView.h"
#include "savedata/GameDataTool.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(RankPanel_Mobile)

void RankPanel_Mobile::InitOnce() {
  m_list->BindDataFrom(rankDatas).SetItemViewName(UIViewName::RankListItem);
  BindActiveFrom(*m_cover, IsLoadingScore);
  BindActiveFrom(m_noticeMask->Owner(), DetailOpen);
  BindOwnCard();
  m_currentSeason->Changed().Add([this](bool isOn) {
    if (isOn) CurrentShownSeasonID = TarnwickLeaderboard::CurrentSeason;
  });
  CurrentShownSeasonID.OnValueChanged(this, [this](int, int season) {
    playerRankSeasonInfoVM->UpdateInfo(season);
    Log::Info("change to season {0}", season);
  });
  OnClick(*m_refresh, [this] { LoadDatas(this, true); });
  OnClick(*m_trophies, [this] { UIManager::OpenView<SelfRankInfoPanel>({CurrentShownSeasonID.Value()}); });
}

void RankPanel_Mobile::BindOwnCard() {
  PlayerRankSeasonInfoVM& own = *playerRankSeasonInfoVM;
  BindValueFrom(m_rank, own.Rank);
  BindValueFrom(m_score, own.ScoreString);
  BindValueFrom(m_candy, own.CandyCount);
  BindValueFrom(m_trophyCount, own.TrophyCount);
}

void RankPanel_Mobile::Init() {
  if (GameDataTool::CheckSeasonChange(TarnwickLeaderboard::CurrentSeason, true))
    StartRoutine(AnnounceSeason());
  // Sets Season at once, as the card's title below reads it before the player's entry has been
  // fetched.
  playerRankSeasonInfoVM->PreUpdateInfo(CurrentShownSeasonID.Value());
  SetUsingFont(m_seasonTab).SetText(I18NVM::TextOf("RankPanel_Season", TarnwickLeaderboard::CurrentSeason));
  SetUsingFont(m_season).SetText(I18NVM::TextOf("RankPanel_Season", playerRankSeasonInfoVM->Season.Value()));
  m_name->SetText(PlayerInfo::Nickname());
  m_id->SetText(Format("ID: {0}", PlayerInfo::PlayerID()));
  m_ageing = StartRoutine(KeepAgeShown());
  LoadDatas(this, false);
  m_avatarView.Open(UIViewName::AvatarView, m_avatarRoot, AvatarView::Params{.IsBindAccountAvatar = true});
}

void RankPanel_Mobile::Clear() {
  // Init starts a new routine at each opening; without this stop the old one would go on beside
  // it.
  m_ageing.Stop();
  DetailOpen = false;
}

Routine RankPanel_Mobile::AnnounceSeason() {
  co_await RealSeconds(0.2);
  UIManager::OpenView<UnlockNewSeasonView>({TarnwickLeaderboard::CurrentSeason});
}

// Without a board the cover stays, and the player may try again.
Task<> RankPanel_Mobile::LoadDatas(Ref<RankPanel_Mobile> self, bool forceUpdate) {
  self->IsLoadingScore = true;
  self->m_empty->SetActive(false);
  self->rankDatas.Clear();
  const auto board = co_await LeaderboardDataCache::Instance().GetBaseLeaderboardData(true, forceUpdate);
  // The panel may be gone after the wait, so self is tested before anything of it is touched.
  if (!self || !board->entries) co_return;
  self->rankDatas.SetArray(GlobalRowsOf(*board->entries));
  self->m_empty->SetActive(board->entries->empty());
  self->playerRankSeasonInfoVM->UpdateInfo(TarnwickLeaderboard::CurrentSeason);
  self->IsLoadingScore = false;
  // The age counts from when the board was updated, not from when it was shown, so a cached board
  // keeps its true age.
  self->lastRefreshTime = board->lastUpdateTime;
  self->ShowAge();
}

Routine RankPanel_Mobile::KeepAgeShown() {
  for (;;) {
    ShowAge();
    // The text counts in minutes, so once a minute is often enough.
    co_await RealSeconds(60);
  }
}

void RankPanel_Mobile::ShowAge() {
  const float now = TimeManager::Instance().TotalTime();
  // While no board has come, -1 stands for no time, and the age starts at 0 from the first
  // showing. Later, 100 seconds are 1.67 minutes and show as 2.
  if (lastRefreshTime == -1) lastRefreshTime = now;
  SetUsingFont(m_age).SetText(
      I18NVM::TextOf("RankPanel_LastRefreshTime", RoundToInt((now - lastRefreshTime) / 60)));
}

void RankPanel_Mobile::ToggleNotice() {
  // Tests and locks in one step: a click during the 0.2 seconds of scaling is ignored, until
  // OnCompleted unlocks it.
  if (!std::exchange(isNoticeAnimOk, false)) return;
  const bool opens = !DetailOpen.Value();
  if (opens) m_notice->SetLocalScale({});
  // Set for closing too, since the mask holds the notice and must stay active while it shrinks.
  // Only OnCompleted turns it off.
  DetailOpen = true;
  ViewMotions::ScaleTo(m_notice, opens ? 1 : 0, 0.2f).OnCompleted([this, opens] {
    if (!opens) DetailOpen = false;
    isNoticeAnimOk = true;
  });
}

}  // namespace game
