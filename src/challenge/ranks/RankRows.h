// The rows of the leaderboards. Lists open them empty, and fill them as they come into sight.
#pragma once

#include "challenge/ranks/RankVMs.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct RankRowParams {
  std::shared_ptr<const LeaderboardEntryData> data;
  bool operator==(const RankRowParams&) const = default;
};

// For a list; they show the ranks among all players.
template <class TEntry>
std::vector<RankRowParams> GlobalRowsOf(const std::vector<std::shared_ptr<TEntry>>& entries) {
  std::vector<RankRowParams> rows;
  for (const auto& entry : entries) {
    if constexpr (requires { entry->UseRank(true); }) entry->UseRank(true);
    rows.push_back({entry});
  }
  return rows;
}

// What all rows show: rank and score.
class RankRow : public UIView<RankRowParams> {
 public:
  void InitOnce() override;
  void Init() override;

 protected:
  // Of an entry, which an empty row lacks.
  virtual void Dress(const LeaderboardEntryData& /*entry*/) {}

  Widget<PlayerRankVM> m_player{this, ""};
  Widget<Text> m_rank{this, "Rank"}, m_score{this, "Score"};
};

// On the season's board.
class RankListItem : public RankRow {
 public:
  void InitOnce() override;

 private:
  void Dress(const LeaderboardEntryData& entry) override;

  Widget<RankIconVM> m_iconVM{this, ""};
  Widget<RankListItemVM> m_itemVM{this, ""};
  Widget<Image> m_icon{this, "RankIcon"};
  Widget<SceneObject> m_self{this, "Self"};
  Widget<Text> m_name{this, "Name"}, m_candy{this, "Candy"};
};

// The player's own place in one level.
class RankListItem2 : public RankRow {
 public:
  void InitOnce() override;

 private:
  void Dress(const LeaderboardEntryData& entry) override;

  Widget<PlayerLevelRankInfoVM> m_vm{this, ""};
  Widget<SceneObject> m_trophy{this, "Trophy"};
  Widget<Text> m_level{this, "Level"}, m_candy{this, "Candy"};
  Widget<Image> m_mode{this, "Mode"};
};

// Beside a level or the challenge. The first three have backgrounds and colours of their own.
class CompactRankRow : public RankRow {
 public:
  std::vector<Color> scoreColors, playerColors;  // for all others, then for the first three
  Color defaultColor;
  FIELDS_EXTENDING(CompactRankRow, IUIView, scoreColors, playerColors, defaultColor)
  void InitOnce() override;

 private:
  void Dress(const LeaderboardEntryData& entry) override;

  Widget<RankListItemVM> m_itemVM{this, ""};
  Widget<SceneObject> m_self{this, "Self"};
  Widget<Text> m_name{this, "Name"};
  Widget<Image> m_flag{this, "Flag"};
};
class RankListItem4 : public CompactRankRow {};
class DareRankListItem : public CompactRankRow {};

// The player's own row below those.
class SelfRankItem : public RankRow {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<Text> m_name{this, "Name"};
  Widget<Transform> m_flagRoot{this, "Flag"};
  ChildViews<> flagitem{this};
};

class DareSelfRankItem : public RankRow {
 public:
  void InitOnce() override;

 private:
  Widget<Text> m_name{this, "Name"};
  Widget<Image> m_flag{this, "Flag"};
};

}  // namespace game
