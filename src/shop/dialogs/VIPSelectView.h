#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct VIPSelectParams {
  Action OnConfirm;
  Action OnGetAllTrap;  // the player has seen all that was chosen
};

// Lets a VIP choose, once for the account, a pack of traps or coins in its place.
class VIPSelectView : public BlurBackgroundViewBase<VIPSelectParams> {
 public:
  void Init() override;

 private:
  void OnSelectPack(int packID);
  void OnConfirm();

  Widget<Button> m_confirm{this, "ConfirmBtn", {this, &VIPSelectView::OnConfirm}};
  Widget<Transform> m_content{this, "Viewport/Content"};
  ChildViews<> m_cards{this};
  int m_selectPackID = 0;  // 0: nothing yet
};

}  // namespace game
