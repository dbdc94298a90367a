#pragma once

#include "ui/UIView.h"
#include "ui/screens/manuals/AchievementVM.h"

namespace game {

struct UnlockNewAchievementParams {
  int ID = 0;
};

// The banner of a new achievement, which goes by itself.
class UnlockNewAchievementView : public UIView<UnlockNewAchievementParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<AchievementVM> m_achiVM{this, ""};
  Widget<Transform> m_bg{this, "Bg"};
  Widget<Image> m_icon{this, "Bg/Icon"};
  Widget<Text> m_name{this, "Bg/Title"}, m_description{this, "Bg/Info"};
};

}  // namespace game
