/*
 * Runs a dialog that sends a nickname and a flag to the server in one request, while the portrait
 * is changed in a view of its own. Confirming checks the name, waits for ProfileEditor::IsAccepted
 * and closes on success. On a refusal the dialog stays open with the name field focused.
 */
#include "online/profile/AccountInfoViewInDare.h"

#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "online/profile/AvatarView.h"
#include "online/profile/ProfileEditor.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(AccountInfoViewInDare)

void AccountInfoViewInDare::InitOnce() {
  BindInteractable(m_confirm, m_isServerRequest, true);
  OnClick(m_confirm, [this] { OnClickConfirm(this); });
  BindSubmitTo(m_input, m_confirm);
  OnClick(m_flagButton, {&m_flag, &FlagChoice::OnClickChangeFlag});
}

void AccountInfoViewInDare::Init() {
  m_AvatarView.Open(UIViewName::AvatarView, m_avatarRoot, AvatarView::Params{.IsBindAccountAvatar = true});
  m_flag.Open(m_flagRoot);
}

void AccountInfoViewInDare::OnClickChangeAvatar() {
  // A tap on the portrait does nothing while the flag list is showing, so the two pickers don't
  // overlap.
  if (!UIManager::FindSeen(UIViewName::ChoiceFlagView))
    UIManager::OpenView(UIViewName::ChangePortraitsViewInDare);
}

Task<> AccountInfoViewInDare::OnClickConfirm(Ref<AccountInfoViewInDare> self) {
  if (self->IsClosed()) co_return;
  if (!ProfileEditor::CheckNickname(self->m_input)) co_return self->m_input->Focus();
  self->m_isServerRequest = true;
  const Task<int> request =
      AccountManager::Instance().SetFlagAndNameBoth(self->m_flag.Selected(), self->m_input->GetText(), false);
  const bool isAccepted = co_await ProfileEditor::IsAccepted(request);
  // The view may be gone after the wait, so self is tested before each use from here on.
  if (self) self->m_isServerRequest = false;
  if (!isAccepted) {
    if (self && !self->IsClosed()) self->m_input->Focus();
    co_return;
  }
  UIUtilities::ShowTip("Support_Succ");
  // Uses up the free name change that ChangeNameView offers; the free flag change stays.
  GameDataTool::SetFirstNameChangeSymbol(true);
  if (self) self->CloseSelf();
}

void AccountInfoViewInDare::Cancel() { Close(); }

void AccountInfoViewInDare::Close() { CloseWith(UIParameters().closeCb); }

void AccountInfoViewInDare::PreClear() {
  m_AvatarView.Close();
  m_flag.Close();
  // The picker isn't one of the child views, so it has to be closed by name.
  UIManager::CloseView(UIViewName::ChangePortraitsViewInDare);
}

}  // namespace game
