/*
 * Plays one timeline of a story scene and then changes to the level selection, once only. The end
 * of the timeline, a skip and a missing timeline meet in EnterNextScene, where isEnter lets the
 * first through and turns later ones away.
 */
#include "startup/scenes/TimelineBaseScene.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/SceneEvent.h"
#include "core/events/TutorialEvent.h"
#include "engine/base/Text.h"
#include "startup/menu/OpeningPanel.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game {

REGISTER_CLASS(Timeline1Scene)
REGISTER_CLASS(Timeline2Scene)
REGISTER_CLASS(Timeline3Scene)
REGISTER_CLASS(Timeline4Scene)
REGISTER_CLASS(Timeline5Scene)

void TimelineBaseScene::Init(int index, std::string sceneName) {
  m_index = index;
  m_sceneName = std::move(sceneName);
  Owner().SetActive(true);
  UIManager::OpenView<OpeningPanel>({.callback = {this, &TimelineBaseScene::Skip}});
  if (index >= 0 && static_cast<size_t>(index) < timelineList.size())
    openingTimeline = timelineList[static_cast<size_t>(index)];
  if (!openingTimeline) return EnterNextScene(false);  // there is nothing to see
  openingTimeline->Owner().SetActive(true);
  openingTimeline->atEnd = Director::AtEnd::Stop;
  // Set up before Play, so that even a very short timeline reports its end.
  openingTimeline->stopped.Add({this, &TimelineBaseScene::OnStopped});
  openingTimeline->SetTime(0);
  openingTimeline->Play();
}

void TimelineBaseScene::Clear() {
  isEnter = true;  // also when somebody else has called for another scene
  // If stopping calls OnStopped, isEnter is already set and no second change of scene begins.
  if (openingTimeline) openingTimeline->Stop();
}

void TimelineBaseScene::Skip() {
  if (isEnter) return;
  // Paused, not stopped: a stop could bring OnStopped, which would report the end as not skipped.
  if (openingTimeline) openingTimeline->Pause();
  EnterNextScene(true);
}

void TimelineBaseScene::OnStopped(Director&) { EnterNextScene(false); }

void TimelineBaseScene::EnterNextScene(bool isSkipOpening) {
  if (std::exchange(isEnter, true)) return;
  auto& events = EventManager_::Instance();
  // Scene "Timeline5" with index 1 is reported as "Timeline5_1".
  events.DispatchEvent(TutorialEvent::OnTimelineStep{.sceneName = Format("{0}_{1}", m_sceneName, m_index),
                                                     .isSkip = isSkipOpening});
  MaskView::Cover([] { SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene); });
  UIManager::CloseView(UIViewName::OpeningPanel);
  events.DispatchEvent(SceneEvent::EndOpeningScene{.IsSkip = isSkipOpening});
}

}  // namespace game
