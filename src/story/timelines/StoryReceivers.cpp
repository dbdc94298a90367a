// Operations for the signals of timelines.
#include "core/EventManager_.h"
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/scene/Operations.h"
#include "startup/scenes/OpeningSceneController.h"
#include "startup/scenes/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game {

// The steps from one stage of a level to the next, in the order in which they have to come.
class LevelLogicReceiver : public Component {
 public:
  void NextStageClear() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::NextStageClear>(); }
  void PreStageInit() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::PreStageInit>(); }
  void NextStageInit() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::NextStageInit>(); }
  OPERATIONS(LevelLogicReceiver, NextStageClear, PreStageInit, NextStageInit)
};
REGISTER_CLASS(LevelLogicReceiver)

// Covers the screen and leaves a story's scene.
class EndSceneReceiver : public Component {
 public:
  void OnStoryEnd() { Cover(&LeaveSoon); }
  void MaskHide() { LeaveSoon(); }
  OPERATIONS(EndSceneReceiver, OnStoryEnd, MaskHide)

 private:
  static void Cover(Action covered) {
    UIManager::OpenView(UIViewName::Mask, MaskView::Params{.isShow = true}, {.opened = std::move(covered)});
  }
  static void LeaveSoon() {
    Operation::StartChain(RepeatType::Fixed).Wait(0.3f).Append([] {
      UIManager::CloseView(UIViewName::Mask);
      Cover([] { SceneManager::Instance().TryEnterLevelSelectingSecen(); });
    });
  }
};
REGISTER_CLASS(EndSceneReceiver)

class OpeningReceiver : public Component {
 public:
  void EndOpening() { OpeningSceneController::Instance().OnEndOpening(); }
  OPERATIONS(OpeningReceiver, EndOpening)
};
REGISTER_CLASS(OpeningReceiver)

}  // namespace game
