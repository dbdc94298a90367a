#include "shop/ADManager.h"

#include "core/UIViewName.h"
#include "ui/UIManager.h"
#include "ui/dialogs/TipsMessageView.h"

namespace game {

REGISTER_CLASS(ADManager)

// No advert service is connected yet.
void ADManager::ShowRewardAD(std::function<void(bool)>, std::string) {
  UIManager::OpenView(UIViewName::TipsMessageView,
                      TipsMessageView::Params{.ContentKey = "ShopPanel_AD_NoAd"});
}

}  // namespace game
