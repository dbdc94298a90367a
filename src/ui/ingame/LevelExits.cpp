#include "ui/ingame/LevelExits.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/ingame/props/ReSelectPropPanel.h"

namespace game {

void LevelExits::Leave() {
  MaskView::Cover([] {
    if (LevelLogic* logic = LevelManager::Instance().Logic.get()) logic->BackScene();
    UIManager::CloseView(UIViewName::TrapControl);
    UIManager::CloseView(UIViewName::PauseMenu);
    AudioManager::Instance().StopAllAudio();
  });
}

void LevelExits::Restart() {
  MaskView::Cover([] { LevelManager::Instance().Restart(true); });
}

void LevelExits::RestartWithProps() {
  UIManager::OpenView<ReSelectPropPanel>(
      {.Status = 1,
       .callback = [](const std::set<int>&) { Restart(); },
       .IsFreezenProp = GlobalInfos::Get(LevelLogicAttribute::IsInSubLevel)});
}

}  // namespace game
