/*
 * Plays the part of an ad service: loads succeed, an ad is a view of the game's own, and its steps
 * go to the listener given to Initialize. Answers about loading and showing are posted through
 * Later, while the banner opens and closes within the call.
 */
#include "analytics/publisher/StandInAds.h"

#include "analytics/publisher/AdsManager.h"
#include "analytics/publisher/StandInAdView.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game::Pellor {

namespace {

constexpr const char *kStandInAd = "StandInAd", *kStandInBanner = "StandInBanner";

// A service never answers within the call.
void Later(AdsManager::Action action) { AdsManager::Instance().RunOnMainThread(std::move(action)); }

}  // namespace

void StandInAds::Initialize(const std::string&, Listener listener) {
  m_listener = std::move(listener);
  Later([this] {
    m_isInitialized = true;
    m_listener.initialized();
  });
}

void StandInAds::Load(AdKind kind, const std::string& adUnitId) {
  Later([=, this] {
    m_isReady[static_cast<int>(kind)] = true;
    m_listener.noticed({kind, AdStep::Loaded, adUnitId});
  });
}

void StandInAds::Show(AdKind kind, const std::string& adUnitId) {
  if (kind == AdKind::Banner) {
    UIManager::OpenView(kStandInBanner);
    return;
  }
  // Dropped before the opening is posted, so the unit counts as unready until the next Load has
  // answered.
  m_isReady[static_cast<int>(kind)] = false;
  const auto tell = [=, this](AdStep step) { m_listener.noticed({kind, step, adUnitId}); };
  Later([=] {
    StandInAdView::Params ad;
    // Other kinds leave OnWatched empty, which also keeps the view's hint hidden.
    if (kind == AdKind::Rewarded) ad.OnWatched = [tell] { tell(AdStep::ReceivedReward); };
    const bool isSeen = UIManager::OpenView(kStandInAd, ad, {.closed = [tell] { tell(AdStep::Hidden); }});
    // An ad that couldn't be opened reports DisplayFailed in place of Displayed.
    tell(isSeen ? AdStep::Displayed : AdStep::DisplayFailed);
  });
}

void StandInAds::HideBanner(const std::string&) { UIManager::CloseView(kStandInBanner); }

void StandInAds::ShowMediationDebugger() {
  UIUtilities::ShowTipText(
      Format("Banner: {0}, interstitial: {1}, rewarded: {2}", m_isReady[0], m_isReady[1], m_isReady[2]));
}

}  // namespace game::Pellor
