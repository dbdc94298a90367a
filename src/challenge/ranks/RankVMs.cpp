/*
 * Turns leaderboard entries into values that widgets can bind to. PlayerRankVM converts what all
 * entries share, and its subclasses add candies, level mode or season around a call to it.
 * PlayerRankSeasonInfoVM alone fetches its entry itself, by season, and then takes the same path.
 */
#include "challenge/ranks/RankVMs.h"

#include "challenge/SelfScoreRecord.h"
#include "online/profile/FlagView.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(PlayerRankBaseInfoVM)
REGISTER_CLASS(PlayerLevelRankInfoVM)
REGISTER_CLASS(PlayerRankAvatarInfoVM)
REGISTER_CLASS(PlayerRankSeasonInfoVM)
REGISTER_CLASS(PlayerDareRankInfoVM)
REGISTER_CLASS(RankIconVM)
REGISTER_CLASS(RankListItemVM)

void PlayerRankVM::UpdateInfo(const LeaderboardEntryData& entry) {
  // False until all the values below are set, so an observer can tell a half-changed state from a
  // complete one.
  UpdateFinished = false;
  Score = entry.score;
  ScoreString = I18NVM::TextOfNumber(entry.score);
  Flag = FlagView::SpriteOf(entry.flag);
  Rank = entry.GetRank() < 1 ? "-" : ToText(entry.GetRank());
  // The player's own row takes the present nickname, whatever name the board holds.
  PlayerName = entry.userID == PlayerInfo::PlayerID() ? PlayerInfo::Nickname() : entry.name;
  UpdateFinished = true;
}

// None for a mode that only the server knows.
std::shared_ptr<Sprite> PlayerRankVM::SpriteOf(game::LevelMode mode) {
  if (mode < LevelMode::Easy || mode > LevelMode::Hard) return nullptr;
  return UISpriteResources::LoadSprite("RankIcons", Format("Level_{0}", mode));
}

void PlayerRankBaseInfoVM::UpdateInfo(const LeaderboardEntryData& entry) {
  // Set before the base call, which ends by raising UpdateFinished. A negative count, such as -1,
  // shows as 0. An entry without candies makes the cast throw.
  CandyCount = std::max(dynamic_cast<const CandyScoreEntryDataBase&>(entry).candyCount, 0);
  PlayerRankVM::UpdateInfo(entry);
}

void PlayerLevelRankInfoVM::UpdateInfo(const LeaderboardEntryData& entry) {
  // Cast by pointer, so an entry of another kind is ignored and the old values stay.
  const auto* level = dynamic_cast<const LevelEntryData*>(&entry);
  if (!level) return;
  PlayerRankBaseInfoVM::UpdateInfo(entry);
  LevelMode = level->levelMode;
  LevelModeSprite = SpriteOf(level->levelMode);
}

Task<> PlayerRankSeasonInfoVM::Fetch(Ref<PlayerRankSeasonInfoVM> self, int season) {
  const auto entry = co_await SelfScoreRecord::Instance().GetGlobalEntryDataAutoRefresh(season);
  if (!self) co_return;
  self->UpdateInfo(*entry);
  self->Season = season;
  self->TrophyCount = SelfScoreRecord::Instance().GetTrophyCount(season);
}

void PlayerDareRankInfoVM::UpdateInfo(const LeaderboardEntryData& entry) {
  PlayerRankVM::UpdateInfo(entry);
  // The entry is not asked for a mode: the sprite follows LevelMode as it stands, so that must be
  // set before.
  LevelModeSprite = SpriteOf(LevelMode.Value());
}

void RankIconVM::UpdateInfo(const LeaderboardEntryData& entry) {
  // Goes by globalRank, while the rank's text uses GetRank().
  ShowRankIcon = IsPodiumRank(entry.globalRank);
  // For other ranks the old sprite stays, and ShowRankIcon tells the row to hide it.
  if (ShowRankIcon.Value())
    RankIcon = UISpriteResources::LoadSprite("RankIcons", Format("ranking_icon_{0}", entry.globalRank));
}

void RankListItemVM::UpdateInfo(int rank, int id) {
  const Color own{0x12 / 255.0f, 0x5E / 255.0f, 0x89 / 255.0f, 1}, white{1, 1, 1, 1};
  IsSelf = id == PlayerInfo::PlayerID();
  InfoTextColor = IsSelf.Value() ? own : white;
  // Builds on the two values above, so it comes last. On the player's own row at rank 2 the rank
  // is white and the other texts have the own colour; at rank 7 all have the own colour.
  RankTextColor = IsPodiumRank(rank) ? white : InfoTextColor.Value();
}

}  // namespace game
