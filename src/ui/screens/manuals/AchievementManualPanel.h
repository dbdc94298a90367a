#pragma once

#include <vector>

#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/screens/manuals/Pager.h"
#include "ui/widgets/MyScrollView.h"

namespace game {

// All achievements, those that the player has first. Their cards are made as the player leafs on.
class AchievementManualPanel : public UIView<> {
 public:
  static constexpr size_t PerPageCount = 8;  // made at a time; half as many are seen

  void InitOnce() override;
  void Init() override;

 private:
  void CreateCards(size_t count);

  Widget<Text> m_title{this, "Title"};
  Widget<Image> m_progress{this, "Progress/Fill"};
  Widget<Pager> m_pager{this, "Pager"};
  Widget<MyScrollView> _myScroll{this, "Pages"};
  std::vector<int> m_achievements;
  ChildViews<> m_openingView{this};
};

}  // namespace game
