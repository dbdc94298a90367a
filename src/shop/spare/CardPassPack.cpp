/*
 * Sells the card pass for coins. The button opens a message box, and confirming it calls
 * BuyCallBack, which makes the purchase, shows the item and swaps the button for the mark of
 * ownership. The price is read in Init and kept, so the one on the button is the one charged.
 */
#include "shop/spare/CardPassPack.h"

#include "config/AudioType.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/ShopPanelV2.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/RuleNotice.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/GetItemViewV2.h"

namespace game {

REGISTER_CLASS(CardPassPack)

void CardPassPack::InitOnce() {
  OnClick(m_detail, [] { UIManager::OpenView<RuleNotice>({"Card_Common_Pass", "Card_Common_Buy_Explain"}); });
}

void CardPassPack::Init() {
  const auto& values = ShopManager::Instance().GlobalData;
  m_passPrice = values ? values->treasurePassPrice : 0;
  // A price below 1 counts as unknown and is shown as dots.
  if (m_passPrice < 1)
    m_buy->SetLabel("···");
  else
    m_buy->SetCoins(m_passPrice);
  SetButton();
}

void CardPassPack::SetButton() {
  const bool isOwned = GameDataTool::GetTreasurePassNoVIP();
  m_buy->Owner().SetActive(!isOwned);
  m_bought->SetActive(isOwned);
}

void CardPassPack::OnBuy() {
  UIManager::OpenView<MessageBox>({.TitleKey = "Card_Common_Pass",
                                   .ContentKey = "Card_Common_Buy_Explain",
                                   .ConfirmButtonKey = "TrapLab_Buy",
                                   .OnConfirm = {this, &CardPassPack::BuyCallBack}});
}

void CardPassPack::BuyCallBack() {
  // OnBuy opens the box even when the price is unknown, so this check keeps the pass from being
  // sold for nothing.
  if (m_passPrice < 1) return UIUtilities::ShowTip("ShopPanel_NoData");
  // The pass isn't an item among the goods, so settle carries the step that saves it.
  const Purchase purchase{.coins = m_passPrice, .purpose = PropCostForType::CardSkillPass, .settle = [] {
                            GameDataTool::SetTreasurePass();
                          }};
  if (!purchase.Do()) return UIUtilities::CoinNotEnoughTipOnShop();
  UIManager::OpenView<GetItemViewV2>({"Prop", "Prop_3001"});
  ShopHelper::Play(AudioType::ui_pay_diamond);
  // This reads the saved pass again, so it has to come after the purchase.
  SetButton();
}

}  // namespace game
