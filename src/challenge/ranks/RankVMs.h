// What the rows and cards of the leaderboards show of an entry.
#pragma once

#include "challenge/LeaderboardEntryData.h"
#include "engine/interface/Image.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// What all kinds of entries have.
class PlayerRankVM : public ViewModelBase {
 public:
  // CandyCount is declared here so that rows can bind it through m_player, but this class's
  // UpdateInfo leaves it alone; PlayerRankBaseInfoVM fills it.
  TBindableValue<int> CandyCount, Score;
  // The starting texts stand until the first entry comes; "-" is also shown for a rank below 1.
  TBindableValue<std::string> ScoreString{"0"}, Rank{"-"}, PlayerName;
  TBindableValue<std::shared_ptr<Sprite>> Flag;
  TBindableValue<bool> UpdateFinished;
  virtual void UpdateInfo(const LeaderboardEntryData& entry);

 protected:
  static std::shared_ptr<Sprite> SpriteOf(game::LevelMode mode);
};

// For entries derived from CandyScoreEntryDataBase only.
class PlayerRankBaseInfoVM : public PlayerRankVM {
 public:
  void UpdateInfo(const LeaderboardEntryData& entry) override;
};

class PlayerLevelRankInfoVM : public PlayerRankBaseInfoVM {
 public:
  TBindableValue<game::LevelMode> LevelMode;
  // Null for a mode outside Easy to Hard.
  TBindableValue<std::shared_ptr<Sprite>> LevelModeSprite;
  // Only for that of a level.
  void UpdateInfo(const LeaderboardEntryData& entry) override;
};

class PlayerRankAvatarInfoVM : public PlayerRankBaseInfoVM {
 public:
  TBindableValue<std::shared_ptr<Texture>> Avatar;
};

// The player's own card.
class PlayerRankSeasonInfoVM : public PlayerRankBaseInfoVM {
 public:
  TBindableValue<int> Season, TrophyCount;
  // Changes the season alone; score, rank and trophies keep their old values until a Fetch ends.
  void PreUpdateInfo(int season) { Season = season; }
  using PlayerRankBaseInfoVM::UpdateInfo;
  // Starts a Fetch and returns without waiting, so the values change later. The using line keeps
  // the overload for entries visible, which this one would otherwise hide.
  void UpdateInfo(int season) { Fetch(this, season); }

 private:
  static Task<> Fetch(Ref<PlayerRankSeasonInfoVM> self, int season);
};

// Takes entries without candies, as it skips PlayerRankBaseInfoVM and its cast.
class PlayerDareRankInfoVM : public PlayerRankVM {
 public:
  TBindableValue<game::LevelMode> LevelMode;
  TBindableValue<std::shared_ptr<Sprite>> LevelModeSprite;
  void UpdateInfo(const LeaderboardEntryData& entry) override;
};

// The medal of the first three.
class RankIconVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> RankIcon;
  TBindableValue<bool> ShowRankIcon{true};
  void UpdateInfo(const LeaderboardEntryData& entry);
};

class RankListItemVM : public ViewModelBase {
 public:
  TBindableValue<bool> IsSelf;
  TBindableValue<Color> InfoTextColor, RankTextColor;
  // Takes rank and id apart from the entry, so the caller decides which rank sets the colour.
  void UpdateInfo(int rank, int id);
};

// False for 0, so a player without a rank gets no medal.
constexpr bool IsPodiumRank(int rank) { return rank >= 1 && rank <= 3; }

}  // namespace game
