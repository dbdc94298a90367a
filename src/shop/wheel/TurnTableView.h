#pragma once

#include "shop/wheel/TableView.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// The screen of the lucky wheel. While the wheel turns it can't be left, and a tap ends the turn at once.
class TurnTableView : public BlurBackgroundViewBase<> {
 public:
  // Its buttons make room for a turn, and come back.
  void HideAnim() { MoveButtons(200); }
  void ShowAnim() { MoveButtons(0); }

  void InitOnce() override;
  void Init() override;
  void Cancel() override;
  void OnClose() override;
  void Clear() override;

 private:
  Routine LoadItemData();
  void MoveButtons(float height);
  void StopRotating();

  Widget<Transform> m_tableRoot{this, "Root/TableRoot"};
  Widget<UIRect> m_coinRoot{this, "CoinRoot"}, m_closeRect{this, "CloseBtn"};
  Widget<Button> m_Touch{this, "Touch", {this, &TurnTableView::StopRotating}};
  Widget<SceneObject> m_Loading{this, "Root/LoadingBackground"}, m_Mask{this, "Mask"};
  ChildViews<TableView> m_tableView{this};
  ChildViews<> coinview{this};
  RoutineHandle m_loading;
  Vec2 originCloseBtnPos, originCoinRootPos;
};

}  // namespace game
