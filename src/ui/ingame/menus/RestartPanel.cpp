/*
 * Asks the player to confirm a restart or a departure, showing the energy beside the question.
 * Init picks the texts by UIStatus, the two animation routines move and fade the three groups, and
 * either button ends in CloseWith and the action given by the opener.
 */
#include "ui/ingame/menus/RestartPanel.h"

#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(RestartPanel)

void RestartPanel::InitOnce() {
  // Taken once, before any slide has moved the groups, so that each opening returns them to the
  // same place.
  m_roleHomeX = m_role->GetTransform().LocalPosition().x;
  m_bgHomeX = m_bg->GetTransform().LocalPosition().x;
}

void RestartPanel::Init() {
  m_energyView.Open(UIViewName::EnergyView, &m_energyRoot->GetTransform());
  const char* action = UIParameters().UIStatus == kRestart ? "Pop_Restart_title" : "Pop_Quit_title";
  SetTextAndFont(m_title, action);
  SetTextAndFont(m_goText, action);
  SetTextAndFont(m_body, "Pop_Restart_content_0");
}

Routine RestartPanel::ShowAnimation() {
  ViewMotions::SlideIn(m_role, m_roleHomeX, -200);
  ViewMotions::SlideIn(m_bg, m_bgHomeX, 200);
  m_energyRoot->SetAlpha(0);
  // Only this fade is awaited; the slides run alongside it.
  co_await ViewMotions::Fade(m_energyRoot, 1, 0.2f);
}

Routine RestartPanel::HideAnimation() {
  ViewMotions::Fade(m_role, 0, 0.2f);
  ViewMotions::Fade(m_bg, 0, 0.2f);
  // All three fades take 0.2 seconds, so waiting for one covers the others.
  co_await ViewMotions::Fade(m_energyRoot, 0, 0.2f);
}

void RestartPanel::Continue() {
  // Energy matters only for a restart. If it falls short, a tip appears and the panel stays open.
  if (UIParameters().UIStatus == kRestart && !GameDataTool::CheckEnergyEnough())
    return UIUtilities::HpNotEnoughTips();
  CloseWith(UIParameters().OnContinue);
}

void RestartPanel::Close() { CloseWith(UIParameters().OnClose); }

}  // namespace game
