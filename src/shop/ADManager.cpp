/*
 * Shows rewarded ads and interstitials through Pellor::AdsManager and reports their stages as
 * events. Init subscribes to the notices and to requests for rewarded ads, so it has to run before
 * the first ad. A rewarded ad runs behind a mask and ends in one callback, while interstitials
 * pass through IADLogicA, which first uses up the spared chances. Both kinds share ClickPos and
 * m_startTime, from which OnNotice fills the event about the display.
 */
#include "shop/ADManager.h"

#include "analytics/publisher/AdsManager.h"
#include "core/EventManager_.h"
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "core/events/ADEvent.h"
#include "savedata/GameDataTool.h"
#include "shop/ads/ADBgMaskView.h"
#include "shop/ads/InterstitialADView.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(ADManager)

namespace {

constexpr const char *kRewardAd = "Reward", *kInterAd = "Inter";

Pellor::AdsManager& Ads() { return Pellor::AdsManager::Instance(); }

template <class TEvent>
void ReportAd(const TEvent& event) {
  EventManager_::Instance().DispatchEvent(event);
}

bool IsSparedInterstitials() { return GameDataTool::CheckMonthVip() || GameDataTool::GetRemoveInsADStatus(); }

}  // namespace

void ADManager::Init() {
  InitADEvent();
  EventManager_::Instance().AddEventListener<ADEvent::ShowRewardAD>(
      [this](const ADEvent::ShowRewardAD& request) { ShowRewardAD(request.closed, request.position); });
}

void ADManager::InitADEvent() {
  Ads().Noticed.Add({this, &ADManager::OnNotice});
  Ads().OnRequestRADAction.Add([] { ReportAd(ADEvent::ADRequestEvent{kRewardAd}); });
  Ads().OnRequestIADAction.Add([] { ReportAd(ADEvent::ADRequestEvent{kInterAd}); });
  // Both kinds of ad write the same field, from which OnNotice takes the time for its loading
  // event.
  const auto keepLoadTime = [this](int64_t milliseconds) { LoadTime = milliseconds; };
  Ads().OnRADLoadedAction.Add(keepLoadTime);
  Ads().OnIADLoadedAction.Add(keepLoadTime);
}

void ADManager::OnNotice(const Pellor::AdNotice& notice) {
  using Step = Pellor::AdStep;
  // Banners cause no events; past this line whatever isn't Rewarded is reported as an
  // interstitial.
  if (notice.kind == Pellor::AdKind::Banner) return;
  const std::string type = notice.kind == Pellor::AdKind::Rewarded ? kRewardAd : kInterAd;
  if (notice.step == Step::Loaded || notice.step == Step::LoadFailed)
    ReportAd(ADEvent::ADLoadingEvent{type, notice.step == Step::Loaded, notice.error.code, LoadTime});
  if (notice.step == Step::DisplayFailed) ReportAd(ADEvent::ADShowFailEvent{type, notice.error.code});
  // A failed display sends two events: the failure with its code above, and this one with false as
  // its first value.
  if (notice.step == Step::Displayed || notice.step == Step::DisplayFailed)
    ReportAd(ADEvent::ADClickEvent{notice.step == Step::Displayed, type, m_startTime, Time::UnixSeconds(),
                                   ClickPos});
}

// Ads for a reward

bool ADManager::HasRewardAD() const { return Ads().IsRADValid(); }

void ADManager::ShowRewardAD(std::function<void(bool)> callBack, std::string pos) {
  ClickPos = std::move(pos);
  ReportAd(ADEvent::ADTryToShowEvent{kRewardAd});
  // A second ad would take the place of the one whose reward is still to come.
  if (WatingAd_ || !HasRewardAD()) {
    ReportAd(ADEvent::ADNoReadyEvent{kRewardAd});
    return UIUtilities::ShowTip("ShopPanel_AD_NoAd");
  }
  ReportAd(ADEvent::ADShowEvent{kRewardAd});
  // Nobody leaves the place that the reward is for before it is clear whether there is one.
  const OpenedView mask =
      UIManager::OpenView(UIViewName::ADBgMaskView, {.closed = [this] { WatingAd_ = false; }});
  // The mask clears this too when it closes, so a mask that goes away without a result doesn't
  // block later ads.
  WatingAd_ = true;
  const auto finish = [this, callBack, mask](bool isRewarded) {
    // Cleared before callBack runs, so that the callback can already ask for another ad.
    WatingAd_ = false;
    if (isRewarded) OnAdSuccess();
    UIManager::CloseView(mask);
    if (callBack) callBack(isRewarded);
  };
  const auto awaitResult = [mask] {
    // The mask may be closed by the time this is called, and then there is no view to tell.
    if (mask.IsOpen()) mask.As<ADBgMaskView>()->AwaitResult();
  };
  Ads().ShowRAD(finish, awaitResult);
  m_startTime = Time::UnixSeconds();
}

void ADManager::ShowRewardADFor(IUIView& view, Callback earned) {
  // Keeps a handle instead of the reference, since the view may close while the ad runs. The
  // reward is then dropped, though ShowRewardAD has still counted the ad as watched.
  const auto finish = [opened = OpenedView(&view), earned](bool isRewarded) {
    if (isRewarded && opened.IsOpen()) earned();
  };
  ShowRewardAD(finish, view.ViewName());
}

void ADManager::OnAdSuccess() {
  GameDataTool::AddAdWatchTimes();
  EventManager_::Instance().DispatchEvent<ADEvent::OnAdRewarded>();
}

// Ads between pages

bool ADManager::TryShowInterstitialAD(std::string pos) {
  // The check comes first, so a player who is spared interstitials doesn't use up the chances that
  // IADLogicA counts.
  return !IsSparedInterstitials() && IADLogicA(std::move(pos));
}

bool ADManager::TryShowInterstitialAD(Callback AdPageCloseCallback, std::string) {
  if (AdPageCloseCallback) AdPageCloseCallback();
  return false;
}

bool ADManager::IADLogicA(std::string pos) {
  IsPlayingIAD = false;
  // With IADFreshmanSafeCount at 3, the saved totals 0, 1 and 2 are spared.
  const bool isFreshman = GameDataTool::GetTotalPlayTimesForIAD() < IADFreshmanSafeCount;
  if (isFreshman) GameDataTool::AddTotalPlayTimesForIAD();
  // The exchange yields false only on the first call of a run, which makes that call the first
  // chance. It happens before the return below, so a new player's spared chance uses up this one
  // as well.
  const bool isFirstChance = !std::exchange(useFirstSafe, true);
  if (isFreshman || isFirstChance) return false;

  ClickPos = std::move(pos);
  ReportAd(ADEvent::ADTryToShowEvent{kInterAd});
  // Set before the ad is shown, so that the callback's false is the last word even if it comes at
  // once.
  IsPlayingIAD = Ads().IsIADValid();
  if (IsPlayingIAD)
    ShowInsertAD([this] { IsPlayingIAD = false; });
  else
    ReportAd(ADEvent::ADNoReadyEvent{kInterAd});
  return true;
}

void ADManager::ShowInsertAD(Callback callback) {
  ReportAd(ADEvent::ADShowEvent{kInterAd});
  m_startTime = Time::UnixSeconds();
  Ads().ShowIAD(std::move(callback));
}

bool ADManager::TryShowRemoveIADPopup(Callback pageCloseCallback) {
  // Whoever is spared interstitials needs no offer, but the page that waits still gets its
  // callback.
  if (IsSparedInterstitials()) {
    if (pageCloseCallback) pageCloseCallback();
    return false;
  }
  // The chain is held back as long as IsPlayingIAD is true, so the offer doesn't open while an ad
  // covers the screen.
  Operation::StartChain(RepeatType::Fixed).Wait([this] { return IsPlayingIAD; }).Append([pageCloseCallback] {
    UIManager::OpenView<InterstitialADView>({.isNotOpenIAD = true}, {.closed = pageCloseCallback});
  });
  return true;
}

void ADManager::SwitchBanner(bool isShow) {
  if (Ads().IsBADValid()) Ads().SetBADVisiable(isShow);
}

void ADManager::ShowDebugger() { Ads().ShowMediationDebugger(); }

}  // namespace game
