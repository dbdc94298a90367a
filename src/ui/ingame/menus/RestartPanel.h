/*
 * Declares a confirmation panel and its parameters: two actions, of which the player's choice
 * picks one, and a status that selects the wording and the energy check.
 */
#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct RestartPanelParams {
  Action OnContinue, OnClose;
  // kRestart or kLeave; the default means a restart.
  int UIStatus = 0;
};

// Asks before a level that has cost energy is begun again or left.
class RestartPanel : public BlurBackgroundViewBase<RestartPanelParams> {
 public:
  using Param = Params;
  static constexpr int kRestart = 0, kLeave = 1;

  void Continue();
  void Close();

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  // Cancelling takes the same path as the button for staying, so OnClose of the parameters is
  // used.
  void Cancel() override { Close(); }
  void OnClose() override { Close(); }

 private:
  Widget<WidgetGroup> m_role{this, "role"}, m_bg{this, "bg"}, m_energyRoot{this, "EnengyRoot"};
  // The object names run against the roles: "Confirm" keeps the player here and "Cancel" goes
  // through with the action.
  Widget<Button> m_stay{this, "bg/Confirm", {this, &RestartPanel::Close}},
      m_go{this, "bg/Cancel", {this, &RestartPanel::Continue}};
  Widget<Text> m_title{this, "bg/Text (TMP)"}, m_body{this, "bg/main"};
  Widget<Text> m_goText{this, "bg/Cancel/Text (TMP)"};
  float m_roleHomeX = 0, m_bgHomeX = 0;
  ChildViews<> m_energyView{this};
};

}  // namespace game
