#pragma once

#include <algorithm>
#include <span>

#include "challenge/TarnwickLeaderboard.h"
#include "ui/ChildViews.h"
#include "ui/binding/BindableProperty.h"
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

// A small board beside a level or the challenge: the best, where the player stands among them, and below them
// his own row if they don't show it. Until there is a board, it says so.
class RankWidget : public IUIView {
 public:
  void InitOnce() override;

 protected:
  template <class T>
  void ShowOwnRow(std::string_view viewName, std::any parameters, int rank,
                  const std::vector<std::shared_ptr<T>>& listed) {
    const auto seen = std::span(listed).first(std::min(listed.size(), kRowsInSight));
    const bool isSeen = std::ranges::count(seen, PlayerInfo::PlayerID(), &T::userID) > 0;
    TellPlace(rank, static_cast<int>(listed.size()));
    m_ownRow.Close();
    if (!isSeen) m_ownRow.Open(viewName, m_ownRoot, std::move(parameters));
  }

  Widget<FlexibleScrollView> m_list{this, "Bg/Root/List"};
  TBindableValue<bool> IsLoadingScore;

 private:
  static constexpr size_t kRowsInSight = 8;
  void TellPlace(int rank, int listed);

  Widget<SceneObject> m_root{this, "Bg/Root"}, m_offline{this, "Bg/OffLineText"};
  Widget<Transform> m_ownRoot{this, "Bg/Root/SelfRankRoot"};
  Widget<Text> m_percentage{this, "Bg/Root/Percentage"};
  ChildViews<> m_ownRow{this};
};

}  // namespace game
