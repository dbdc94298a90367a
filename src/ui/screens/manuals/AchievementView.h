/*
 * Declares the view for one achievement, which is opened with an id and a flag for the entrance
 * animation. The widgets are found by path below the view, and the gift button is tied to
 * OnViewedClick right in its declaration.
 */
#pragma once

#include "ui/UIView.h"
#include "ui/screens/manuals/AchievementVM.h"

namespace game {

struct AchievementViewParams {
  int ID = 0;
  bool IsShowAnimation = false;
};

// An achievement in the manual. A new one has a gift.
class AchievementView : public UIView<AchievementViewParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;

 private:
  void ShowState();
  void OnViewedClick();

  Widget<AchievementVM> m_vm{this, ""};
  Widget<Image> m_icon{this, "Icon"};
  Widget<Text> m_name{this, "Title"}, m_description{this, "Info"}, m_progress{this, "Progress"};
  Widget<SceneObject> m_lockedIcon{this, "LockedIcon"}, m_mask{this, "Mask"};
  Widget<SceneObject> m_lock{this, "Lock"}, m_completed{this, "Completed"};
  Widget<Button> m_gift{this, "Gift", {this, &AchievementView::OnViewedClick}};
};

}  // namespace game
