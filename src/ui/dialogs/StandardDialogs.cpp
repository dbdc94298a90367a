/*
 * Opens the dialogs that shops, menus and rewards share, and saves with a sign on the screen. The
 * coin tips end in AskForCoins, whose confirm button leads on to OpenShop. Both save functions
 * open the save tip by its name and hand CloseSaveTip to the call that finishes the work, which
 * closes the tip by the same name.
 */
#include "ui/dialogs/StandardDialogs.h"

#include "core/CommonUtilities.h"
#include "core/UIViewName.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/TipsMessageView.h"

namespace game::UIUtilities {

namespace {
// The result is ignored: the tip goes whether the callback brings true or false.
void CloseSaveTip(bool) { UIManager::CloseView(UIViewName::ArchiveSaveTipView); }
}  // namespace

void OpenShop(std::string fromFlag, ShopPage page, Action closed) {
  UIManager::OpenView(UIViewName::ShopPanelV2, ShopPanelParams{std::move(fromFlag), page},
                      {.closed = std::move(closed)});
}

void AskForCoins(Action openShop, Action declined) {
  // No OnCancel is given, so there is no cancel button: the player declines by closing the box.
  UIManager::OpenView<MessageBox>({.TitleKey = "Pop_CoinNotEnough_title",
                                   .ContentKey = "Pop_CoinNotEnough_content",
                                   .ConfirmButtonKey = "Pop_CoinNotEnough_button",
                                   .OnConfirm = std::move(openShop),
                                   .OnClose = std::move(declined)});
}

void CoinNotEnoughTip(std::string fromFlag) { CoinNotEnoughTip(std::move(fromFlag), ShopPage::Resource); }

void CoinNotEnoughTip(std::string fromFlag, ShopPage toPage) {
  // Captures copies, since the player may press the button long after this call has returned.
  AskForCoins([=] { OpenShop(fromFlag, toPage); });
}

void ShowTip(std::string key) { UIManager::OpenView<TipsMessageView>({.ContentKey = std::move(key)}); }

void ShowTipText(std::string text) { UIManager::OpenView<TipsMessageView>({.Content = std::move(text)}); }

void HpNotEnoughTips() { UIManager::OpenView(UIViewName::AddEnergyView); }

void AskToExit() {
  const Action exit = [] { MaskView::Cover(&CommonUtilities::ExitGame); };
  UIManager::OpenView<MessageBox>({.TitleKey = "Exit_Game", .ContentKey = "ConfirmExit", .OnConfirm = exit});
}

void SaveAsyncAndTip() {
  // Opened before the save starts, so that even a callback that comes at once finds a tip to
  // close.
  UIManager::OpenView(UIViewName::ArchiveSaveTipView);
  GameDataTool::SaveAndUploadAsync(false, &CloseSaveTip);
}

void SaveAndTip() {
  // Here the save itself runs first, and only the upload is left to report to the callback.
  GameDataTool::Save(false);
  UIManager::OpenView(UIViewName::ArchiveSaveTipView);
  DataArchiveManager::Instance().UploadUnasked(&CloseSaveTip, nullptr);
}

}  // namespace game::UIUtilities
