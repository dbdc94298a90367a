/*
 * Keeps the flag picked in an editor apart from the account's own. Open starts with the account's
 * flag, and the picker's callback replaces it until the owner reads Selected.
 */
#include "online/profile/FlagChoice.h"

#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "online/profile/ChoiceFlagView.h"
#include "online/profile/FlagView.h"

namespace game {

void FlagChoice::Open(Transform& root) {
  selectedFlag = AccountManager::Instance().Flag;
  flagView.Open(UIViewName::FlagView, &root, FlagView::Params{.FlagName = selectedFlag});
}

void FlagChoice::OnClickChangeFlag() {
  UIManager::OpenView<ChoiceFlagView>({{this, &FlagChoice::ChangeSelectedFlag}});
}

void FlagChoice::ChangeSelectedFlag(std::string name) {
  selectedFlag = std::move(name);
  if (IUIView* view = flagView.At(0)) view->ResetView(FlagView::Params{.FlagName = selectedFlag});
}

void FlagChoice::Close() {
  flagView.Close();
  // The picker holds a callback to this object, so it must not stay open after it.
  UIManager::CloseView(UIViewName::ChoiceFlagView);
}

}  // namespace game
