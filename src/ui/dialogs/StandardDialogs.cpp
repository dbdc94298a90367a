#include "ui/dialogs/StandardDialogs.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopPanelV2.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/TipsMessageView.h"

namespace game::UIUtilities {

namespace {

void AskForCoins(Action openShop) {
  UIManager::OpenView(UIViewName::MessageBox,
                      MessageBox::Params{.TitleKey = "Pop_CoinNotEnough_title",
                                         .ContentKey = "Pop_CoinNotEnough_content",
                                         .ConfirmButtonKey = "Pop_CoinNotEnough_button",
                                         .OnConfirm = std::move(openShop)});
}

}  // namespace

void CoinNotEnoughTip(std::string fromFlag) { CoinNotEnoughTip(std::move(fromFlag), ShopPage::Resource); }

void CoinNotEnoughTip(std::string fromFlag, ShopPage toPage) {
  AskForCoins([=] { UIManager::OpenView(UIViewName::ShopPanelV2, ShopPanelV2::Params{fromFlag, toPage}); });
}

void CoinNotEnoughTipOnShop() {
  AskForCoins([] {
    if (ShopPanelV2* shop = ShopPanelV2::Opened()) shop->SelectTab(ShopPage::Resource);
  });
}

void ShowTip(std::string key) {
  UIManager::OpenView(UIViewName::TipsMessageView, TipsMessageView::Params{.ContentKey = std::move(key)});
}

void ShowTipText(std::string text) {
  UIManager::OpenView(UIViewName::TipsMessageView, TipsMessageView::Params{.Content = std::move(text)});
}

void HpNotEnoughTips() { UIManager::OpenView(UIViewName::AddEnergyView); }

void SaveAsyncAndTip() {
  UIManager::OpenView(UIViewName::ArchiveSaveTipView);
  GameDataTool::SaveAndUploadAsync(false, [](bool) { UIManager::CloseView(UIViewName::ArchiveSaveTipView); });
}

}  // namespace game::UIUtilities
