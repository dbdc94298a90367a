// The rows of the leaderboards. Lists open them empty, and fill them as they come into sight.
#pragma once

#include "challenge/ranks/RankVMs.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

template <class TEntry>
struct RankRowParams {
  std::shared_ptr<const TEntry> data;
  bool operator==(const RankRowParams&) const = default;
};

// For a list; they show the ranks among all players.
template <class TEntry>
std::vector<RankRowParams<TEntry>> GlobalRowsOf(const std::vector<std::shared_ptr<TEntry>>& entries) {
  std::vector<RankRowParams<TEntry>> rows;
  for (const auto& entry : entries) {
    if constexpr (requires { entry->UseRank(true); }) entry->UseRank(true);
    rows.push_back({entry});
  }
  return rows;
}

// What all rows show: rank and score.
class RankRow : public IUIView {
 public:
  void InitOnce() override;

 protected:
  Widget<PlayerRankVM> m_player{this, ""};
  Widget<Text> m_rank{this, "Rank"}, m_score{this, "Score"};
};

// On the season's board.
class RankListItem : public UIView<RankRowParams<CandyScoreEntryDataBase>, RankRow> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<PlayerRankBaseInfoVM> m_vm{this, ""};
  Widget<RankIconVM> m_iconVM{this, ""};
  Widget<RankListItemVM> m_itemVM{this, ""};
  Widget<Image> m_icon{this, "RankIcon"};
  Widget<SceneObject> m_self{this, "Self"};
  Widget<Text> m_name{this, "Name"}, m_candy{this, "Candy"};
};

// The player's own place in one level.
class RankListItem2 : public UIView<RankRowParams<LevelEntryData>, RankRow> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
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

 protected:
  void Dress(const LeaderboardEntryData& entry);

 private:
  Widget<RankListItemVM> m_itemVM{this, ""};
  Widget<SceneObject> m_self{this, "Self"};
  Widget<Text> m_name{this, "Name"};
  Widget<Image> m_flag{this, "Flag"};
};

class RankListItem4 : public UIView<RankRowParams<CandyScoreEntryDataBase>, CompactRankRow> {
 public:
  void Init() override;

 private:
  Widget<PlayerLevelRankInfoVM> m_vm{this, ""};
};

class DareRankListItem : public UIView<RankRowParams<DareEntryData>, CompactRankRow> {
 public:
  void Init() override;

 private:
  Widget<PlayerDareRankInfoVM> m_vm{this, ""};
};

// The player's own row below those.
class SelfRankItem : public UIView<RankRowParams<CandyScoreEntryDataBase>, RankRow> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<PlayerLevelRankInfoVM> m_vm{this, ""};
  Widget<Text> m_name{this, "Name"};
  Widget<Transform> m_flagRoot{this, "Flag"};
  ChildViews<> flagitem{this};
};

class DareSelfRankItem : public UIView<RankRowParams<DareEntryData>, RankRow> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<PlayerDareRankInfoVM> m_vm{this, ""};
  Widget<Text> m_name{this, "Name"};
  Widget<Image> m_flag{this, "Flag"};
};

}  // namespace game
