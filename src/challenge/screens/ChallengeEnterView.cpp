/*
 * Keeps a mark on the challenge's button until it is first pressed. Enter records the press as a
 * viewed tutorial, hides the mark and opens the panel.
 */
#include "challenge/screens/ChallengeEnterView.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(ChallengeEnterView)

void ChallengeEnterView::Init() {
  m_new->SetActive(!GameDataTool::IsViewedTutorial(TutorialRecord::Challenge_Enter));
}

void ChallengeEnterView::Enter() {
  GameDataTool::ViewTutorial(TutorialRecord::Challenge_Enter);
  m_new->SetActive(false);
  UIManager::OpenView(UIViewName::DareLevelInfoPanel);
}

}  // namespace game
