/*
 * Opens a message box whose confirmation brings up the mask, and ends the game from the mask's
 * opened callback, so that the screen is covered first.
 */
#include "startup/menu/ExitQuestion.h"

#include "core/CommonUtilities.h"
#include "core/UIViewName.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/MessageBox.h"

namespace game {

void AskToExit() {
  const Action exit = [] {
    UIManager::OpenView(UIViewName::Mask, MaskView::Params{.isShow = true},
                        {.opened = &CommonUtilities::ExitGame});
  };
  UIManager::OpenView(
      UIViewName::MessageBox,
      MessageBox::Params{.TitleKey = "Exit_Game", .ContentKey = "ConfirmExit", .OnConfirm = exit});
}

}  // namespace game
