/*
 * Runs the dialog of a lost level, where each way out goes through LevelExits. The lab and shop
 * buttons queue their window first and then take the same path as the home button, so a change to
 * OnHomeClick touches Cancel and three more buttons as well.
 */
#include "ui/ingame/results/FailedPanel.h"

#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "online/ServerManager.h"
#include "shop/ShopPanelV2.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/LevelExits.h"

namespace game {

REGISTER_CLASS(FailedPanel)

void FailedPanel::InitOnce() {
  // Makes a handler per shop page; the page is captured by value, as the handler outlives this
  // call.
  const auto toShop = [this](ShopPage page) {
    return [this, page] {
      UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, UIViewName::ShopPanelV2,
                                        ShopPanelV2::Params{.FromFlag = "LabOverview", .ToPage = page});
      OnHomeClick();
    };
  };
  OnClick(*m_trap, [this] {
    UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::TrapLabOverview);
    OnHomeClick();
  });
  OnClick(*m_shop, toShop(ShopPage::TrapPack));
  OnClick(*m_item, toShop(ShopPage::Resource));
  OnClick(*m_community, [] {
    ServerManager::Instance().OpenLink("Discord");
    AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common);
  });
}

void FailedPanel::Init() {
  LevelManager::Instance().HideHudForGood();
  AudioManager::Instance().PlayAudio(AudioType::ui_lose);
  m_leftDownCG->SetAlpha(0);
}

Routine FailedPanel::ShowAnimation() {
  co_await UIAnimation::PopIn(root, 0.25f, TweenMode::Parabola);
  // Not awaited, so the routine ends with the pop-in while the corner is still fading.
  ViewMotions::Fade(m_leftDownCG, 1, 0.3f);
}

void FailedPanel::OnHomeClick() {
  AudioManager::Instance().PlayClickCloseAudio();
  LevelExits::Leave();
  CloseSelf();
}

void FailedPanel::OnReStartClick() {
  CloseSelf();
  LevelExits::RestartWithProps();
}

}  // namespace game
