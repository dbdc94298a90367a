/*
 * Shows one prop with its price and sells it for coins or, where the offer allows, gives it for a
 * watched ad. InitOnce ties the widgets to the view model, and Init fills them from the offer and
 * opens the counters that PreClear closes again. Buy tells its outcome through an event, while
 * WatchAd leaves the giving to GiveFreeProp once the ad has been seen.
 */
#include "ui/ingame/props/BuyPropView.h"

#include "config/ConstantContainer.h"
#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "core/events/ui/Props.h"
#include "fx/sound/AudioManager.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/counters/CoinView.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/widgets/ItemView.h"

namespace game {

REGISTER_CLASS(BuyPropView)

namespace {
// The daily count of those that were had for an ad.
int FreePropCounter(int propID) { return propID + ConstantContainer::PROP_AD_INDEX_OFFSET; }
}  // namespace

void BuyPropView::InitOnce() {
  BindSpriteFrom(*m_icon, m_vm->Icon);
  BindValueFrom(*m_content, m_vm->Desc);
  BindValueFrom(*m_giveCount, m_vm->BuyGiveCount);
}

void BuyPropView::Init() {
  const Params& offer = UIParameters();
  m_vm->UpdateInfo(offer.ID);
  SetTextAndFont(*m_title, offer.TitleKey);
  SetUsingFont(*m_content);
  // A negative price stands for none and is drawn as dots, while 0 is still written as a number.
  const int price = ShopManager::Instance().GetItemPrice(offer.ID, 1);
  m_price->SetText(price < 0 ? "···" : ToText(price));
  m_counters.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{.HideBtn = offer.isCoinHideAddBtn});
  if (offer.isInShop) m_counters.Open(UIViewName::ItemView, m_PropCountViewRoot, ItemView::Params{offer.ID});
  // With a daily limit of 3, a view opened after 2 props were had for ads today still shows the
  // button, and one opened after 3 doesn't.
  const int takenToday =
      GameDataTool::GetROIItemBuyTimes(FreePropCounter(offer.ID), ShopHelper::Now(), RefreshType::Day);
  m_AdButton->Owner().SetActive(offer.isFreeGet && takenToday < ROIGlobalConfig::Get().ADFreeProp_DailyNum);
}

void BuyPropView::PreClear() { m_counters.Close(); }

void BuyPropView::Buy() {
  if (IsClosed()) return;
  // Copied, so that the event at the end doesn't read the parameters after CloseSelf.
  const Params offer = UIParameters();
  const bool isSuccess = ShopManager::Instance().BuyItem(offer.ID, 1);
  if (isSuccess) {
    UIUtilities::ShowTip("BuyProp_Success");
    AudioManager::Instance().PlayAudio(AudioType::ui_pay_diamond);
    if (!offer.isKeep) CloseSelf();
  } else if (offer.isInShop) {
    UIUtilities::ShowTip("Pop_CoinNotEnough_title");
  } else {
    UIUtilities::CoinNotEnoughTip("buy_trap");
  }
  EventManager_::Instance().DispatchEvent(UIEvent::OnBuyAtPropView{offer.FromUIName, offer.ID, isSuccess});
}

void BuyPropView::WatchAd() {
  if (IsClosed()) return;
  // Holds the ID and a handle rather than this, so the prop is still given if the view closes
  // during the ad.
  const auto onAd = [view = OpenedView(this), id = UIParameters().ID](bool isWatched) {
    if (!isWatched) return;
    GiveFreeProp(id);
    if (view.IsOpen()) view->CloseSelf();
  };
  ADManager::Instance().ShowRewardAD(onAd, ViewName());
}

void BuyPropView::GiveFreeProp(int id) {
  GameDataTool::SetBuyTimes(FreePropCounter(id), 1, ShopHelper::Now(), RefreshType::Day);
  GameDataTool::ModifyROIItemCount(id, 1, PropComeFromType::Ad, PropCostForType::Null);
  UIUtilities::SaveAndTip();
  UIUtilities::ShowTip("BuyProp_Success");
  AudioManager::Instance().PlayAudio(AudioType::ui_pay_diamond);
}

}  // namespace game
