#pragma once

#include "ui/UIView.h"

namespace game {

// The main menu's way to the challenge.
class ChallengeEnterView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void Enter();
  Widget<Button> m_start{this, ""};
  Widget<SceneObject> m_new{this, "New"};
};

}  // namespace game
