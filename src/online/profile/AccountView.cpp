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
  const AvatarView::Params avatar{.IsBindAccountAvatar = true};
  m_avatar = UIManager::OpenView(UIViewName::AvatarView, avatar, {.parent = m_avatarRoot});
  const FlagView::Params flag{.isBindAccountFlag = true};
  m_flag = UIManager::OpenView(UIViewName::FlagView, flag, {.parent = m_flagRoot});
}

void AccountView::Refresh() {
  if (!AccountManager::Instance().IsLogin) CloseSelf();
}

void AccountView::Clear() {
  UIManager::CloseView(m_avatar);
  UIManager::CloseView(m_flag);
}

void AccountView::OnShowDetail() {
  AudioManager::Instance().PlaySuspendAudio();
  UIManager::OpenView(UIViewName::AccountDetailPanel);
}

}  // namespace game
