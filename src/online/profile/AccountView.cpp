/*
 * Shows the nickname, portrait and flag of the account and opens the profile on a tap. The
 * nickname follows AccountVM through a binding, while the two child views read the account
 * themselves. Refresh closes the view once nobody is logged in.
 */
#include "online/profile/AccountView.h"

#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "online/AccountManager.h"
#include "online/profile/AccountVM.h"
#include "online/profile/AvatarView.h"
#include "online/profile/FlagView.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

REGISTER_CLASS(AccountView)

void AccountView::InitOnce() {
  BindValueFrom(m_nickname, ViewModelManager::GetViewModel<AccountVM>().Nickname);
  for (Button* button : {m_account.Get(), m_portrait.Get()})
    OnClick(*button, {this, &AccountView::OnShowDetail});
}

void AccountView::Init() {
  // With this parameter AvatarView looks for a new portrait in its own Refresh, so none is passed
  // on here.
  m_parts.Open(UIViewName::AvatarView, m_avatarRoot, AvatarView::Params{.IsBindAccountAvatar = true});
  m_parts.Open(UIViewName::FlagView, m_flagRoot, FlagView::Params{.isBindAccountFlag = true});
}

void AccountView::Refresh() {
  if (!AccountManager::Instance().IsLogin) CloseSelf();
}

void AccountView::OnShowDetail() {
  AudioManager::Instance().PlaySuspendAudio();
  UIManager::OpenView(UIViewName::AccountDetailPanel);
}

}  // namespace game
