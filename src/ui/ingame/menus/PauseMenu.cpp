/*
 * Runs the pause menu: it resumes the level, opens the settings, restarts, leaves or asks to exit.
 * Init takes a hold on input and hides a tutorial dialog, and PreClear undoes both, along with the
 * hold on the HUD that Restart or BackToMainScene may have taken. Restart and leaving first ask
 * GoOnToResult, since a level that is already won goes to its result instead.
 */
#include "ui/ingame/menus/PauseMenu.h"

#include "challenge/DareLevelLogic.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/ui/Pause.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/LevelExits.h"
#include "ui/ingame/menus/RestartPanel.h"
#include "ui/ingame/menus/VerticalSelectItem.h"

namespace game {

REGISTER_CLASS(PauseMenu)

void PauseMenu::InitOnce() {
  // It stays open below the settings.
  ViewModelManager::GetViewModel<I18NVM>().Language.OnValueChanged(this, &PauseMenu::ShowTitle);
}

void PauseMenu::Init() {
  m_input = UIManager::InsistOnInput();
  UIManager::CloseView(UIViewName::TipsMessageView);  // it speaks of the level, and would lie over the menu
  ShowTitle();
  // An entry may still have its highlighted look from the last time the menu was open.
  for (VerticalSelectItem* item : Owner().GetAllInChildren<VerticalSelectItem>()) item->RevertItem();
  dialogTip = UIManager::FindSeen(UIViewName::DialogTipView);
  if (dialogTip) dialogTip->Hide();
}

void PauseMenu::ShowTitle() {
  const LevelManager& level = LevelManager::Instance();
  // A challenge is tested first, then a tutorial; other levels show their numbers, such as "2-5"
  // for chapter 2, level 5.
  if (level.IsDare())
    SetTextAndFont(textObject, "MainMenu_Challenge");
  else if (level.IsTutorial())  // lessons have no place on the globe
    SetTextAndFont(textObject, "PauseMenu_Title");
  else
    textObject->SetText(Format("{0}-{1}", level.CurrentChapter(), level.CurrentLevel()));
}

void PauseMenu::PreClear() {
  // The dialog may have been closed meanwhile, so it is shown again only if still open. The
  // exchange drops the handle either way.
  if (const OpenedView tip = std::exchange(dialogTip, {}); tip.IsOpen()) tip->Show();
  m_input.Release();
  m_hud.Release();
}

void PauseMenu::Resume() {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
  EventManager_::Instance().DispatchUniqueEvent<UIEvent::Resume>();
  CloseSelf();
  AudioManager::Instance().PlayAudio(AudioType::Touch1);
}

void PauseMenu::OpenSetting() { UIManager::OpenView(UIViewName::SettingPanel); }

// Whoever leaves a level that is won, or begins it again, wants the win too: its result leads to both.
bool PauseMenu::GoOnToResult() {
  const LevelLogic* level = LevelManager::Instance().Logic.get();
  // False tells the caller to go on with its own action; true means that the menu is already
  // closing.
  if (!level || !level->IsWon()) return false;
  CloseSelf();
  return true;
}

void PauseMenu::Restart() {
  AudioManager::Instance().PlayAudio(AudioType::Touch1);
  // The order matters: a win comes before all else, then a challenge asks to be ended, and only
  // then does the energy cost decide.
  if (GoOnToResult()) return;
  if (LevelManager::Instance().IsDare()) return AskToEndChallenge();
  // With no energy spent there is nothing to warn of, so the restart happens without a question.
  if (!GlobalInfos::Get(LevelLogicAttribute::IsCostEnergy)) return LevelExits::Restart();
  // The HUD stays hidden as long as this hold is kept; PreClear releases it.
  m_hud = LevelManager::Instance().HideHud();
  // Declining the restart closes this menu as well. UIStatus is left at 0, which is kRestart.
  UIManager::OpenView<RestartPanel>(
      {.OnContinue = &LevelExits::RestartWithProps, .OnClose = {this, &PauseMenu::CloseSelf}});
}

void PauseMenu::BackToMainScene() {
  if (LevelManager::Instance().IsDare()) {
    AudioManager::Instance().PlayAudio(AudioType::Touch1);
    // The question is asked only if there is no win to go on to.
    if (!GoOnToResult()) AskToEndChallenge();
    return;
  }
  AudioManager::Instance().PlayClickCloseAudio();
  if (GoOnToResult()) return;
  m_hud = LevelManager::Instance().HideHud();
  LevelExits::AskToLeave();
}

void PauseMenu::AskToEndChallenge() {
  const auto toSettlement = [] {
    UIManager::CloseView(UIViewName::PauseMenu);  // it would stand before the end show
    // Yields null when there is no level logic or it is of another kind, and then nothing more
    // happens.
    if (auto* challenge = dynamic_cast<DareLevelLogic*>(LevelManager::Instance().Logic.get()))
      challenge->GameOverFail();
  };
  // Nothing ends until the player confirms; opening the box leaves the challenge as it is.
  UIManager::OpenView<MessageBox>(
      {.TitleKey = "Pop_Quit_title", .ContentKey = "Challenge_LeaveContent", .OnConfirm = toSettlement});
}

void PauseMenu::Exit() {
  AudioManager::Instance().PlayClickCloseAudio();
  UIUtilities::AskToExit();
}

}  // namespace game
