/*
 * Shows the player's account and lets it be bound to a provider, switched or deleted. InitOnce
 * ties the widgets to the view models and the buttons to their handlers, while Init opens the
 * avatar and sets the label's colour. A switch asks for consent, covers the screen, saves the
 * progress and then calls Leave; a deletion goes through two dialogs and calls Leave after
 * DeleteAccount has succeeded. Leave closes the panel, logs out and ends on the title scene.
 */
#include "online/profile/AccountDetailPanel.h"

#include "core/UIViewName.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "online/ServerError.h"
#include "online/cloud/OverrideView.h"
#include "online/profile/AvatarView.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/TextMosaicProcessor.h"
#include "ui/binding/ViewModelManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/dialogs/WaitView.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(AccountDetailPanel)

void AccountDetailPanel::InitOnce() {
  AccountVM& account = ViewModelManager::GetViewModel<AccountVM>();
  BindValueFrom(m_nickname, account.Nickname);
  BindValueFrom(m_uid, account.UID);
  BindSpriteFrom(m_flag, account.Flag);
  BindProvider(m_google, AccountType::Google, m_detail->IsSupportGoogle, m_detail->IsBindGoogle,
               account.GoogleID);
  BindProvider(m_facebook, AccountType::Facebook, m_detail->IsSupportFB, m_detail->IsBindFB, account.FBID);
  BindProvider(m_apple, AccountType::Apple, m_detail->IsSupportApple, m_detail->IsBindApple, account.AppleID);
  // The last argument turns the condition round: the bind area and the switch button show while
  // online, m_offline while offline.
  BindActiveFrom(m_notBound, m_detail->IsBinded, true);
  BindActiveFrom(m_bindArea, m_detail->IsOffline, true);
  BindActiveFrom(*m_switch, m_detail->IsOffline, true);
  BindActiveFrom(m_offline, m_detail->IsOffline);
  m_unregister->Owner().SetActive(false);

  OnClick(m_modifyAvatar, [] { UIManager::OpenView(UIViewName::ChangePortraitsView); });
  OnClick(m_modifyNickname, [] { UIManager::OpenView(UIViewName::ChangeNameView); });
  OnClick(m_modifyFlag, [] { UIManager::OpenView(UIViewName::ChangeFlagAndName); });
  // Refers to the view model and not to a copy, so a click takes the UID of that moment.
  OnClick(m_copy, [&account] {
    Device::SetClipboardText(account.UID.Value());
    UIUtilities::ShowTip("Copy_Success");
  });
  OnClick(m_switch, &OnSwitchAccount);
  OnClick(m_unregister, &Unregister);
  PointerEventTrigger::Of(*m_google)
      .OnPointerEnter([this] { m_googleLabel->SetColor(GoogleTextColor[1]); })
      .OnPointerExit([this] { m_googleLabel->SetColor(GoogleTextColor[0]); });
}

// Each button needs children named Label and ID. The label goes once the provider is bound, and
// the id is shown through the mosaic processor.
void AccountDetailPanel::BindProvider(Button& button, AccountType type, TBindableValue<bool>& isSupported,
                                      TBindableValue<bool>& isBound, TBindableValue<std::string>& id) {
  BindActiveFrom(button, isSupported);
  BindActiveFrom(*Get<SceneObject>(&button.GetTransform(), "Label"), isBound, true);
  BindValueFrom(*Get<Text>(&button.GetTransform(), "ID"), id, TextMosaicProcessor::Default);
  OnClick(button, [type] { OnBind(type); });
}

void AccountDetailPanel::Init() {
  m_avatarView.Open(UIViewName::AvatarView, m_avatarRoot, AvatarView::Params{.IsBindAccountAvatar = true});
  // The pointer may have been over the button when the panel was closed, which would leave the
  // hover colour.
  m_googleLabel->SetColor(GoogleTextColor[0]);
}

Task<> AccountDetailPanel::OnBind(AccountType type) {
  if (AccountManager::Instance().GetBindAccountID(type)) co_return UIUtilities::ShowTip("Account_Binded");
  const int result = co_await AccountManager::Instance().BindAccount(type);
  if (result == ServerError::SUCCESS) {
    UIUtilities::ShowTip("Bind_Success");
    co_return UIUtilities::SaveAsyncAndTip();  // the cloud has had no copy so far
  }
  MessageBox::Params box{.TitleKey = "Account_Bind", .ContentKey = ServerError::ToErrorString(result)};
  // The provider's account is bound elsewhere already, so confirming leads on to switching; after
  // other errors the box gets no such handler.
  if (result == ServerError::DORV_TOKEN_ALREADY_BINDED) box.OnConfirm = &OnSwitchAccount;
  UIManager::OpenView(UIViewName::MessageBox, box);
}

void AccountDetailPanel::OnSwitchAccount() {
  UIManager::OpenView<MessageBox>(
      {.TitleKey = "Switch_Account",
       .ContentKey = AccountManager::Instance().IsBind() ? "Switch_Tip" : "Switch_Not_Bind_Tip",
       .OnConfirm = &OnConfirmSwitch});
}

void AccountDetailPanel::OnConfirmSwitch() {
  // Captures nothing: after the first wait the coroutine can't rely on the lambda object, which
  // may be gone by then.
  const auto saveAndLeave = []() -> Task<> {
    co_await SaveData();
    Leave();
  };
  MaskView::Cover([saveAndLeave] { saveAndLeave(); });
}

// When nobody can tell whether the cloud's copy is newer, it stays as it is.
Task<> AccountDetailPanel::SaveData() {
  // Saved first, so that the check and the upload deal with the present progress.
  GameDataTool::Save(false);
  // A failed check is logged and goes no further, so that SaveData returns and Leave still runs.
  try {
    const bool hasConflict = co_await DataArchiveManager::Instance().CheckArchiveConflict();
    if (!hasConflict) GameDataTool::Upload(nullptr);
  } catch (const std::exception& error) {
    Log::Warning("The progress isn't uploaded before the account is switched: {0}", error.what());
  }
}

void AccountDetailPanel::Leave() {
  UIManager::CloseView(UIViewName::AccountDetailPanel);
  const bool isOnTitle = SceneManager::Instance().SceneIndex() == SceneIndex::MainScene;
  if (!isOnTitle) UIManager::ClearAllViewBesidesMask();  // while the record that they show is still there
  AccountManager::Instance().Logout();
  if (!isOnTitle) return SceneManager::Instance().ChangeScene(SceneState::MainScene);
  // On the title no scene change follows, so the mask is lifted here.
  MaskView::Uncover();
}

void AccountDetailPanel::Unregister() {
  UIManager::OpenView<MessageBox>(
      {.TitleKey = "Unregister_Title", .ContentKey = "Unregister_Content", .OnConfirm = &OpenConfirm});
}

void AccountDetailPanel::OpenConfirm() {
  UIManager::OpenView<OverrideView>({.TitleKey = "Unregister_Title",
                                     .ConfirmKey = "Confirm",
                                     .ContentKey = "DeleteAccount_Condition",
                                     .WriteKey = "DeleteAccount_WriteKey",
                                     .OnConfirm = [] { ConfirmUnregister(); }});
}

Task<> AccountDetailPanel::ConfirmUnregister() {
  const OpenedView wait = UIManager::OpenView<WaitView>({.Duration = -1});
  const bool isDeleted = co_await AccountManager::Instance().DeleteAccount();
  UIManager::CloseView(wait);
  // DeleteAccount gives no reason, only a bool, so each failure is shown as a connection error.
  if (!isDeleted) co_return UIUtilities::ShowTip(ServerError::ToErrorString(ServerError::INTERNET_ERROR));
  // Goes straight to Leave without SaveData: the account that the progress would be uploaded to is
  // gone.
  MaskView::Cover(&Leave);
}

}  // namespace game
