#pragma once

#include "ui/UIView.h"

namespace game {

// The main menu's way to the challenge.
class ChallengeEnterView : public UIView<> {
 public:
  void Init() override;

 private:
  void Enter();
  Widget<Button> m_start{this, "", {this, &ChallengeEnterView::Enter}};
  Widget<SceneObject> m_new{this, "New"};
};

}  // namespace game
