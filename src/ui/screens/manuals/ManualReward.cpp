#include "ui/screens/manuals/ManualReward.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/counters/CoinRewardEffectView.h"
#include "ui/UIManager.h"

namespace game {

namespace {

Vec2 CoinCounterPlace() {
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i)
    if (IUIView* view = UIManager::GetOpeningUI(i); view->ViewName() == UIViewName::CoinView)
      return view->GetTransform().Position().XY();
  return {189, 56};
}

}  // namespace

void ManualReward::Pay(Vec3 from, int coins) {
  UIManager::OpenView(
      UIViewName::CoinRewardEffectView,
      CoinRewardEffectView::Params{
          .From = from.XY(), .Target = CoinCounterPlace(), .CoinCount = std::clamp(coins, 1, 10)},
      {.closed = [coins] { GameDataTool::AddCoin(coins, PropComeFromType::Manual); }});
}

}  // namespace game
