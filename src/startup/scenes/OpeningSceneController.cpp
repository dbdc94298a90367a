/*
 * Plays the timeline before the first lesson and leaves for NextSceneIndex, either when the player
 * skips or when the end signal calls OnEndOpening. Both ways meet in EnterNextScene, and
 * m_isSkiped keeps the end signal from leaving a second time after a skip.
 */
#include "startup/scenes/OpeningSceneController.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/SceneEvent.h"
#include "startup/menu/OpeningPanel.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game {

REGISTER_CLASS(OpeningSceneController)

void OpeningSceneController::Init() {
  UIManager::OpenView<OpeningPanel>({.callback = {this, &OpeningSceneController::Skip}});
  if (openingTimeline) openingTimeline->Play();
}

void OpeningSceneController::Clear() {
  if (openingTimeline) openingTimeline->Stop();
}

void OpeningSceneController::Skip() {
  if (std::exchange(m_isSkiped, true)) return;
  if (openingTimeline) openingTimeline->Pause();
  EnterNextScene(true);
}

void OpeningSceneController::OnEndOpening() {
  if (!m_isSkiped) EnterNextScene(false);
}

void OpeningSceneController::EnterNextScene(bool isSkipOpening) {
  // The index is copied into the callback, which so needs no controller when it runs.
  MaskView::Cover([next = NextSceneIndex] { SceneManager::Instance().TryEnterLevelScene(next); });
  UIManager::CloseView(UIViewName::OpeningPanel);
  EventManager_::Instance().DispatchEvent(SceneEvent::EndOpeningScene{.IsSkip = isSkipOpening});
}

}  // namespace game
