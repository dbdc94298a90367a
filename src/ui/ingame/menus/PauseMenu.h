#pragma once

#include "core/Hold.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// The menu of a paused level, which hears the player whatever else is deaf. Whoever opens it pauses the
// level, and lets it go on when the menu has closed.
class PauseMenu : public BlurBackgroundViewBase<> {
 public:
  void Resume();
  void Restart();
  void OpenSetting();
  void BackToMainScene();
  // Asks whether to end the game.
  void Exit();

  void InitOnce() override;
  void Init() override;
  void PreClear() override;

 private:
  void ShowTitle();
  bool GoOnToResult();
  static void AskToEndChallenge();

  PoppingPart m_root{this, "Root", 0.2f, 0.2f, TweenMode::Parabola, TweenMode::Parabola};
  Widget<Text> textObject{this, "Root/Level"};
  Widget<Button> m_resume{this, "Root/Container/Resume", {this, &PauseMenu::Resume}},
      m_restart{this, "Root/Container/Restart", {this, &PauseMenu::Restart}};
  Widget<Button> m_setting{this, "Root/Container/Setting", {this, &PauseMenu::OpenSetting}},
      m_leave{this, "Root/Container/BackToSelect", {this, &PauseMenu::BackToMainScene}};
  OpenedView dialogTip;  // of a lesson, hidden meanwhile
  Hold m_input, m_hud;
};

}  // namespace game
