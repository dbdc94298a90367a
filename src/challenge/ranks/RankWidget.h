#pragma once

#include "ui/ChildViews.h"
#include "ui/binding/BindableProperty.h"
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

// A small board beside a level or the challenge: the best, where the player stands among them, and his own
// row. Until there is one, it says so.
class RankWidget : public IUIView {
 public:
  // How far down the listed players that rank is, in percent; "-" without a rank.
  static std::string Percentage(int rank, size_t listed);
  void InitOnce() override;
  void Clear() override { m_ownRow.Close(); }

 protected:
  void ShowOwnRow(std::string_view viewName, std::any parameters, int rank, size_t listed);

  Widget<FlexibleScrollView> m_list{this, "Bg/Root/List"};
  TBindableValue<bool> IsLoadingScore;

 private:
  Widget<SceneObject> m_root{this, "Bg/Root"}, m_offline{this, "Bg/OffLineText"};
  Widget<Transform> m_ownRoot{this, "Bg/Root/SelfRankRoot"};
  Widget<Text> m_percentage{this, "Bg/Root/Percentage"};
  ChildViews<> m_ownRow;
};

}  // namespace game
