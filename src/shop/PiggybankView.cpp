/*
 * Shows the coins saved in the piggy bank and sells them. InitPanel draws the deposit, the notice
 * and the state of the button, both at opening and after a purchase. A press goes through
 * Store::Buy, and PurchaseSuccess then hands out the coins. On closing, Clear gives control back
 * to the screen that opened the view.
 */
#include "shop/PiggybankView.h"

#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/IAPEvent.h"
#include "engine/base/Log.h"
#include "fx/tweens/TweenMode.h"
#include "savedata/GameDataTool.h"
#include "shop/PriceButton.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "shop/counters/CoinView.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/ingame/chests/FinalRewardChestPanel.h"
#include "ui/ingame/results/SettlementPanel_Mobile.h"
#include "ui/widgets/FillView.h"

namespace game {

REGISTER_CLASS(PiggybankView)

PiggybankView::PiggybankView() : m_buyBtn(this, "Root/NoticeBg/Buybtn") {}

void PiggybankView::InitOnce() {
  m_buyBtn->OnPress([this] { Store::Buy(Store::kPiggybank, {this, &PiggybankView::PurchaseSuccess}); });
}

void PiggybankView::Init() {
  ShowRules(false);
  m_buyBtn->SetLabel(I18NVM::TextOf("PiggyBank_Break", Store::PriceText(Store::kPiggybank)));
  InitPanel();
  coinview.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{.HideBtn = true});
}

void PiggybankView::Clear() {
  GiveBack();
  // Otherwise the end of a running animation would still call ShowRules after the view has been
  // cleared.
  m_rulesClosing.StopImmediately();
}

// To the screen that it was opened from.
void PiggybankView::GiveBack() const {
  if (UIParameters().isFromSettlementPanel) {
    if (auto* result = UIManager::FindOpen<SettlementPanel_Mobile>(UIViewName::SettlementPanel_Mobile))
      result->HideBlockBoard();
  } else if (UIParameters().isFromFinalChest) {
    if (auto* chest = UIManager::FindOpen<FinalRewardChestPanel>(UIViewName::FinalRewardChestPanel))
      chest->HideBlockBoard(true);
  } else if (IUIView* menu = UIManager::FindOpen(UIViewName::MainMenuView); menu && menu->IsHide()) {
    menu->Show();
  }
}

void PiggybankView::InitPanel() {
  const int deposit = GameDataTool::GetDeposite();
  const int keyPoint = ROIGlobalConfig::Get().DepositeKeyPoint,
            most = ROIGlobalConfig::Get().DepositeMaxCount;
  // InitPanel runs again after a purchase, and the fill view gets its numbers when it opens, so
  // the old one has to go first.
  fillView.Close();
  fillView.Open(UIViewName::FillView, m_FillViewRoot,
                FillView::Params{.CurrentValue = deposit, .KeyPointValue = keyPoint, .MaxValue = most});
  CheckSavingStage(deposit, keyPoint, most);
  ShopHelper::Say(m_ruleNoticeText, "PiggyBank_Rule_Explain", keyPoint, most);
}

void PiggybankView::CheckSavingStage(int deposit, int keyPoint, int most) {
  // With a key point of 100 and a maximum of 500, a deposit of 60 can't be bought yet, 100 to 499
  // can and names the maximum as the next goal, and from 500 on the bank is full.
  m_buyBtn->SetAvailable(deposit >= keyPoint);
  if (deposit < keyPoint) return ShopHelper::Say(m_noticeText, "PiggyBank_Notice_1", keyPoint);
  if (deposit < most) return ShopHelper::Say(m_noticeText, "PiggyBank_Notice_2", most);
  ShopHelper::Say(m_noticeText, "PiggyBank_Notice_3");
  Log::Info("[Piggy]播放满额动画");
}

void PiggybankView::PurchaseSuccess() {
  // No more than the maximum is paid out: of 620 with a maximum of 500, the player gets 500. Taken
  // before Do, whose settle step uses up the deposit, because the event below still needs the
  // amount.
  const int coins = std::min(GameDataTool::GetDeposite(), ROIGlobalConfig::Get().DepositeMaxCount);
  const Purchase purchase{.goods = {{ROIGlobalConfig::Get().CoinItemID, coins}},
                          .source = PropComeFromType::Piggybank,
                          .settle = &GameDataTool::CostAllDeposite};
  purchase.Do();
  InitPanel();
  EventManager_::Instance().DispatchEvent(IAPEvent::OnPiggybankUsed{coins});
}

// The rules

void PiggybankView::OnHelpBtnClick() {
  // The panel stays active until its closing animation has ended, so a press during that time
  // lands in CloseRules too and is ignored there.
  if (m_rulePanel->Owner().IsActiveSelf()) return CloseRules();
  ShowRules(true);
  UIAnimation::PopIn(m_rulePanel, 0.2f, TweenMode::Smooth);
}

void PiggybankView::CloseRules() {
  // A second call would start the animation over while the first is still shrinking the panel.
  if (m_rulesClosing.IsRunning()) return;
  m_rulesClosing =
      UIAnimation::PopOut(m_rulePanel, 0.2f, TweenMode::Smooth).OnCompleted([this] { ShowRules(false); });
}

void PiggybankView::ShowRules(bool areShown) {
  // Panel and mask are switched together, so that no mask is left behind without the rules.
  m_rulePanel->Owner().SetActive(areShown);
  m_ruleMask->Owner().SetActive(areShown);
}

}  // namespace game
