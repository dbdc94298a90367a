#pragma once

#include "ui/UIView.h"

namespace game {

// Asks the player to rate the game. Whoever agrees is paid, once, whatever becomes of the store's dialog.
class CommentView : public UIView<> {
 public:
  float m_JumpTime = 5;  // seconds that the store may take
  FIELDS_EXTENDING(CommentView, IUIView, m_JumpTime)

  void Init() override;

 private:
  void Decline();
  Routine Review();
  void Reward();
};

}  // namespace game
