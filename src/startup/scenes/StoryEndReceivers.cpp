// Operations for the signals with which the timelines of stories leave their scenes.
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "engine/scene/Operations.h"
#include "startup/scenes/OpeningSceneController.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game {

// Covers the screen and leaves a story's scene.
class EndSceneReceiver : public Component {
 public:
  void OnStoryEnd() { MaskView::Cover(&LeaveSoon); }
  void MaskHide() { LeaveSoon(); }
  OPERATIONS(EndSceneReceiver, OnStoryEnd, MaskHide)

 private:
  static void LeaveSoon() {
    Operation::StartChain(RepeatType::Fixed).Wait(0.3f).Append([] {
      UIManager::CloseView(UIViewName::Mask);
      MaskView::Cover([] { SceneManager::Instance().TryEnterLevelSelectingSecen(); });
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
