/*
 * Credits the coins, saves, and then opens an effect in which coins fly to the counter.
 */
#include "ui/screens/manuals/ManualReward.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/counters/CoinRewardEffectView.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {

Vec2 CoinCounterPlace() {
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i)
    if (IUIView* view = UIManager::GetOpeningUI(i); view->ViewName() == UIViewName::CoinView)
      return view->GetTransform().Position().XY();
  // Used when no coin counter is open.
  return {189, 56};
}

}  // namespace

void ManualReward::Pay(Vec3 from, int coins) {
  GameDataTool::AddCoin(coins, PropComeFromType::Manual);
  UIUtilities::SaveAndTip();
  // Only the number of flying coins is limited: a reward of 50 is credited in full but shows 10.
  UIManager::OpenView<CoinRewardEffectView>(
      {.From = from.XY(), .Target = CoinCounterPlace(), .CoinCount = std::clamp(coins, 1, 10)});
}

}  // namespace game
