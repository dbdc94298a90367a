/*
 * Offers the pass for coins: Init reads its price from the shop's global data, and Buy pays that
 * amount, grants the pass through the purchase's settle callback and shows it as Prop_3001 in the
 * reward view. The price kept by Init is the one charged, so Buy needs Init to have run.
 */
#include "ui/ingame/props/BuyPassView.h"

#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopManager.h"
#include "shop/counters/CoinView.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/GetItemViewV2.h"

namespace game {

REGISTER_CLASS(BuyPassView)

void BuyPassView::Init() {
  const CachedGlobalData* shop = ShopManager::Instance().GetGlobalData();
  m_treasurePassPrice = shop ? shop->treasurePassPrice : 0;
  m_price->SetText(m_treasurePassPrice < 1 ? "···" : ToText(m_treasurePassPrice));
  m_counters.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{.HideBtn = true});
}

void BuyPassView::Buy() {
  if (IsClosed()) return;
  // An unknown price is 0, so it ends here rather than being sold for nothing.
  if (m_treasurePassPrice < 1) return UIUtilities::ShowTip("ShopPanel_NoData");
  const Purchase purchase{.coins = m_treasurePassPrice,
                          .purpose = PropCostForType::CardSkillPass,
                          .settle = [] { GameDataTool::SetTreasurePass(); }};
  if (!purchase.Do()) return UIUtilities::CoinNotEnoughTip("buy_pass");
  UIUtilities::ShowTip("BuyProp_Success");
  UIManager::OpenView<GetItemViewV2>({"Prop", "Prop_3001"});
  CloseSelf();
  AudioManager::Instance().PlayAudio(AudioType::ui_pay_diamond);
}

}  // namespace game
