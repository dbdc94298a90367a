/*
 * Takes the player out of a running level or back to its start. AskToLeave decides whether a
 * RestartPanel must ask before Leave, and RestartWithProps goes through a choice of props to
 * Restart. Leave and Restart do their work in the callback of MaskView::Cover.
 */
#include "ui/ingame/LevelExits.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/ingame/menus/RestartPanel.h"
#include "ui/ingame/props/ReSelectPropPanel.h"

namespace game {

void LevelExits::Leave() {
  MaskView::Cover([] {
    // Without logic there is no scene to go back from; the menus still close and the sound still
    // stops.
    if (LevelLogic* logic = LevelManager::Instance().Logic.get()) logic->BackScene();
    UIManager::CloseView(UIViewName::TrapControl);
    UIManager::CloseView(UIViewName::PauseMenu);
    AudioManager::Instance().StopAllAudio();
  });
}

// A level that has cost energy, also before the first wave after an interruption, or one of whose maps is
// won.
void LevelExits::AskToLeave() {
  const bool hasCost = GlobalInfos::Get(LevelLogicAttribute::IsCostEnergy) ||
                       GlobalInfos::Get(LevelLogicAttribute::IsInSubLevel);
  // A level that is over is left at once even if it has cost energy, and so is a tutorial.
  if (!hasCost || GlobalInfos::Get(LevelLogicAttribute::IsOver) || LevelManager::Instance().IsTutorial())
    return Leave();
  UIManager::OpenView<RestartPanel>({.OnContinue = &Leave,
                                     .OnClose = [] { UIManager::CloseView(UIViewName::PauseMenu); },
                                     .UIStatus = RestartPanel::kLeave});
}

void LevelExits::Restart() {
  MaskView::Cover([] { LevelManager::Instance().Restart(true); });
}

void LevelExits::RestartWithProps() {
  // The chosen set is not used here; the callback only starts the level anew once the choice is
  // made.
  UIManager::OpenView<ReSelectPropPanel>(
      {.Status = 1,
       .callback = [](const std::set<int>&) { Restart(); },
       .IsFreezenProp = GlobalInfos::Get(LevelLogicAttribute::IsInSubLevel)});
}

}  // namespace game
