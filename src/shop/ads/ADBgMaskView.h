#pragma once

#include "ui/UIView.h"

namespace game {

// Covers the game from the wish for an ad until its result. A tap ends the wait for one that never comes, or
// never says that it has ended.
class ADBgMaskView : public UIView<> {
 public:
  void Init() override;
  void Cancel() override {}  // what lies below doesn't hear it either
  // The ad has ended: only a moment more, which no tap cuts short.
  void AwaitResult();

 private:
  Widget<Button> m_button{this, "", {this, &ADBgMaskView::CloseSelf}};
};

}  // namespace game
