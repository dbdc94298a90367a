#pragma once

#include <vector>

#include "ui/ChildViews.h"
#include "ui/screens/rewards/CandyRewardPack.h"

namespace game {

// The row of milestones for the player's candy, along a bar that shows how far the player has come.
class CandyRewardPanel : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  SceneObject& MakePack(UIRect& row);
  void ScrollToLatest();
  void ShowProgress();
  float ShareToNext() const;

  Widget<Button> m_back{this, "Bg/Backbtn", {this, &CandyRewardPanel::ScrollToLatest}},
      m_getAll{this, "Bg/GetAllBtn"};
  Widget<RecyclingList> m_list{this, "Bg/List"};
  Widget<UIRect> m_progress{this, "Bg/Progress"}, m_fill{this, "Bg/Progress/Fill"};
  Widget<Transform> m_marker{this, "Bg/Progress/Marker"}, m_candyRoot{this, "Bg/CandyRoot"};
  std::vector<Ref<CandyRewardPack>> packList;
  ChildViews<> m_candyView{this};
  // The first milestone that hasn't been reached, which is the place of the last reached one in the row; -1
  // when all have been.
  int LastestID = -1;
};

}  // namespace game
