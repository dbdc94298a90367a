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

void CoinNotEnoughTip(std::string fromFlag) {
  AskForCoins([fromFlag] {
    UIManager::OpenView(UIViewName::ShopPanelV2,
                        ShopPanelV2::Params{.FromFlag = fromFlag, .ToPage = ShopPanelV2::PageType::Resource});
  });
}

void CoinNotEnoughTipOnShop() {
  AskForCoins([] {
    IUIView* shop = UIManager::GetUniqueOpeningView(UIViewName::ShopPanelV2);
    if (shop && !shop->IsClosed())
      shop->ResetView(ShopPanelV2::Params{.ToPage = ShopPanelV2::PageType::Resource});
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
