/*
 * Shows a card at its present and its next level and sells the step between them. Coins, a watched
 * ad and the VIP button all lead to UpgradeCard, which differs only in the price, and the upgrade
 * itself runs as the settle step of the Purchase. Success, a refusal and a skipped ad end in
 * Dismiss, which tells the caller before it closes the view. The level is held from Init until
 * Clear.
 */
#include "ui/ingame/cards/UpgradeCardView.h"

#include "config/GlobalSetting.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "level/cards/CardConfigManager.h"
#include "level/cards/CardEffects.h"
#include "level/cards/CardManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/Purchase.h"
#include "shop/ShopPanelV2.h"
#include "shop/counters/CoinView.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/cards/RogueCard.h"

namespace game {

REGISTER_CLASS(UpgradeCardView)

void UpgradeCardView::InitOnce() {
  OnClick(*VipBtn, [this] { UpgradeCard(0); });
  // The same setting is charged in CostCoin, so the label and the price agree.
  Cost->SetText(ToText(GlobalSetting::Get().UpgradeCardCost));
}

void UpgradeCardView::Init() {
  m_pause = LevelManager::Instance().HoldStill("UpgradeCard");
  // For a CardLevel of 2 this shows LV.2 at 0.7 of its size beside LV.3 at 0.9, so the better card
  // looks larger.
  ShowCard(UIParameters().CardLevel, *oldCardRoot, *oldLevel, 0.7f);
  ShowCard(UIParameters().CardLevel + 1, *newCardRoot, *newLevel, 0.9f);
  m_hud = LevelManager::Instance().HideHud();
  const bool isVip = GameDataTool::CheckMonthVip();
  // A VIP gets the free button in place of the ad; buying with coins stays open to both.
  VipBtn->Owner().SetActive(isVip);
  AdBtn->Owner().SetActive(!isVip);
  m_vipTip->SetActive(!isVip);
}

void UpgradeCardView::ShowCard(int level, Transform& root, Text& label, float scale) {
  const int id = UIParameters().CardID;
  // No callback is passed, so tapping the card does nothing. Both cards have the same ID and
  // differ only in the level of their config.
  IUIView* card = m_parts.Open(UIViewName::RogueCardView, &root,
                               RogueCard::Params{CardConfigManager::Instance().GetConfig(id, level), id});
  card->GetTransform().SetLocalPosition(Vec3());
  // Has to come after Open, since RogueCard::Init sets the scale back to 1.
  card->As<RogueCard>()->SetCardScale(scale);
  label.SetText(Format("LV.{0}", level));
}

Routine UpgradeCardView::ShowAnimation() {
  co_await UIAnimation::PopIn(*m_root, 0.2f, TweenMode::Parabola);
  // The coin counter is opened only when the pop-in has finished.
  m_parts.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{});
}

Routine UpgradeCardView::HideAnimation() {
  CardEffects::SparkleBeforeCamera();
  co_await UIAnimation::PopOut(*m_root, 0.2f, TweenMode::Parabola);
}

// The HUD is given back here, ahead of the hold on the level, which lasts until Clear.
void UpgradeCardView::PreClear() { m_hud.Release(); }

void UpgradeCardView::Clear() { m_pause.Release(); }

void UpgradeCardView::CostCoin() {
  // UpgradeCard also returns false for a closed view; without this check a late tap would be
  // answered with the request for coins.
  if (IsClosed()) return;
  if (UpgradeCard(GlobalSetting::Get().UpgradeCardCost))
    AudioManager::Instance().PlayAudio(AudioType::card_levelup);
  else
    UIUtilities::AskForCoins([] { UIUtilities::OpenShop("gallery", ShopPage::Resource); },
                             {this, &UpgradeCardView::Dismiss});
}

void UpgradeCardView::WatchAd() {
  // An ad can end after the view has closed. The handle stands for this opening, so a late result
  // neither upgrades nor dismisses anything.
  const auto onAd = [this, view = OpenedView(this)](bool isWatched) {
    if (!view.IsOpen()) return;
    if (isWatched)
      UpgradeCard(0);
    else
      Dismiss();
  };
  ADManager::Instance().ShowRewardAD(onAd, ViewName());
}

bool UpgradeCardView::UpgradeCard(int coins) {
  // The card ID is copied into the lambda. The level is read after the upgrade, so the
  // LevelManager keeps the new one.
  const auto raise = [card = UIParameters().CardID] {
    CardManager& cards = CardManager::Instance();
    cards.UpgradeCard(card);
    LevelManager::Instance().KeepCardLevel(card, cards.GetCardCurrentLevel(card));
  };
  const Purchase purchase{.coins = coins, .purpose = PropCostForType::UpgradeCard, .settle = raise};
  // The closed check stands first, so that nothing is charged for a view that has gone.
  if (IsClosed() || !purchase.Do()) return false;
  Dismiss();
  return true;
}

void UpgradeCardView::Dismiss() {
  if (IsClosed()) return;
  // OnClose runs while the view is still open. The check above keeps a later Dismiss from calling
  // it again.
  if (const Action onClose = UIParameters().OnClose) onClose();
  CloseSelf();
}

}  // namespace game
