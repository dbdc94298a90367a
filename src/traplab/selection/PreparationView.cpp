/*
 * Each start button sends an event of its own, StartLevel or RoundPrepareCompleted, and then
 * closes its view; the views start no wave themselves.
 */
#include "traplab/selection/PreparationView.h"

#include "core/GlobalInfos.h"
#include "core/events/LevelLogicEvent.h"
#include "fx/sound/AudioManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(PreparationView)
REGISTER_CLASS(RoundPreparetionView)

void PreparationView::Init() {
  // A preview shows the way back in place of the start, so the two buttons are never seen
  // together.
  m_start->Owner().SetActive(!UIParameters().isPreview);
  m_back->Owner().SetActive(UIParameters().isPreview);
}

void PreparationView::Rush() {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::StartLevel>();
  CloseSelf();
}

void RoundPreparetionView::InitOnce() {
  OnClick(*m_start, [this] {
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::RoundPrepareCompleted>();
    CloseSelf();
  });
}

void RoundPreparetionView::Init() {
  // With 5 and 5 the label names the last wave; with 4 and 5, the next one.
  const bool isLast = GlobalInfos::Get(LevelLogicAttribute::CurrentRoundPlus) ==
                      GlobalInfos::Get(LevelLogicAttribute::TotalRound);
  SetTextAndFont(m_label, isLast ? "GamingPanel_LastWave" : "GamingPanel_NextWave");
}

}  // namespace game
