#pragma once

#include "engine/scene/Task.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// The mailbox.
class EmailView : public BlurBackgroundViewBase<> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void RefreshEmail();
  void ShowButtons(bool canClaim, bool canDelete);
  void OnConfirmBtnClick();
  void OnClearAllReadClick();
  // The buttons are off until the server has said yes or no.
  static Task<> WaitFor(OpenedView opened, Task<> request);

  Widget<UIRect> m_background{this, "Bg"};
  Widget<RecyclingList> m_list{this, "Bg/List"};
  Widget<SceneObject> m_mail{this, "Bg/Mail"}, m_emptyNotice{this, "Bg/Empty"};
  Widget<Button> m_claimAll{this, "Bg/ConfirmBtn", {this, &EmailView::OnConfirmBtnClick}},
      m_delete{this, "Bg/DeleteBtn", {this, &EmailView::OnClearAllReadClick}};
  Vec2 m_BgOriginPos;
};

}  // namespace game
