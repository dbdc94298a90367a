/*
 * Plays an interstitial ad through ADManager and closes when it ends, or first opens
 * RemoveAdPopUp. The offer's own closing then closes this view. popCount, raised before each ad is
 * played, decides which of the two happens.
 */
#include "shop/ads/InterstitialADView.h"

#include "analytics/publisher/AdsManager.h"
#include "core/UIViewName.h"
#include "shop/ADManager.h"
#include "shop/ads/RemoveAdPopUp.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(InterstitialADView)

void InterstitialADView::Init() {
  if (UIParameters().isNotOpenIAD) return FinishAdPlay();
  if (!Pellor::AdsManager::Instance().IsIADValid()) return CloseSelf();  // it would wait for ever
  ++popCount;
  ADManager::Instance().ShowInsertAD({this, &InterstitialADView::FinishAdPlay});
}

void InterstitialADView::FinishAdPlay() {
  // The ad may end after the view has closed.
  if (IsClosed()) return;
  // With a frequency of 3, the offer follows ads 1, 4 and 7; max keeps the divisor from being
  // zero.
  if (popCount % std::max(1, popRemoveAdItemFrequency) != 1) return CloseSelf();
  UIManager::CloseView(UIViewName::Mask);
  UIManager::OpenView<RemoveAdPopUp>({.sureCallback = &GG},
                                     {.closed = {this, &InterstitialADView::CloseSelf}});
}

// The player would like to.
void InterstitialADView::GG() {
  UIUtilities::OpenShop("remove_IAD_popup", ShopPage::SalePack,
                        [] { UIManager::CloseView(UIViewName::RemoveAdPopUp); });
}

}  // namespace game
