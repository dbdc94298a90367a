#pragma once

#include "challenge/ranks/RankRows.h"
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

// A small board beside a level or the challenge: the best, where the player stands among them, and below them
// his own row. Until there is a board, it says so.
class RankWidget : public IUIView {
 public:
  void InitOnce() override;
  void PreInit() override;

 protected:
  template <class T>
  void ShowBoard(const std::vector<std::shared_ptr<T>>& entries,
                 const std::shared_ptr<const LeaderboardEntryData>& own, std::string_view ownView) {
    IsLoadingScore = false;
    m_rows.SetArray(GlobalRowsOf(entries));
    TellPlace(own->GetRank(), static_cast<int>(entries.size()));
    m_ownRow.Close();
    m_ownRow.Open(ownView, m_ownRoot, RankRowParams{own});
  }

  Widget<FlexibleScrollView> m_list{this, "Bg/Root/List"};
  ArrayBindableObject<RankRowParams> m_rows;

 private:
  void TellPlace(int rank, int listed);

  TBindableValue<bool> IsLoadingScore;
  Widget<SceneObject> m_root{this, "Bg/Root"}, m_offline{this, "Bg/OffLineText"};
  Widget<Transform> m_ownRoot{this, "Bg/Root/SelfRankRoot"};
  Widget<Text> m_percentage{this, "Bg/Root/Percentage"};
  ChildViews<> m_ownRow{this};
};

}  // namespace game
