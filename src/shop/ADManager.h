// The game's side of ads: rewards for watching one, the pace of those between pages, and the events that tell
// of both. Pellor::AdsManager gets and shows them.
#pragma once

#include <functional>
#include <string>

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"

namespace game {

namespace Pellor {
struct AdNotice;
}

class IUIView;

class ADManager : public TMonoSingleton<ADManager> {
 public:
  using Callback = Delegate<void()>;

  int IADFreshmanSafeCount = 0;  // chances for an interstitial that a new player is spared
  FIELDS(ADManager, IADFreshmanSafeCount)

  bool WatingAd_ = false;  // a rewarded ad runs: that the game loses the focus means nothing now
  bool IsPlayingIAD = false;

  void Init();

  bool HasRewardAD() const;
  // pos: the place in the game that asks. The callback hears once, after the ad, whether the player has
  // earned the reward; never when there is no ad, which the player is told.
  void ShowRewardAD(std::function<void(bool)> callBack, std::string pos);
  // For a reward that a view gives: it counts only if that view is still open after the ad.
  void ShowRewardADFor(IUIView& view, Callback earned);

  // True when it was the turn of one, even if none was ready.
  bool TryShowInterstitialAD(std::string pos);
  // Pages that wait for an ad get none: it calls back at once.
  bool TryShowInterstitialAD(Callback AdPageCloseCallback, std::string pos);
  // Offers to do without interstitials, when the one that plays has ended.
  bool TryShowRemoveIADPopup(Callback pageCloseCallback);
  // Calls back after it; never when none is ready.
  void ShowInsertAD(Callback callback);

  void SwitchBanner(bool isShow);
  void ShowDebugger();

 private:
  void InitADEvent();
  void OnNotice(const Pellor::AdNotice& notice);
  void OnAdSuccess();
  bool IADLogicA(std::string pos);

  bool useFirstSafe = false;  // the first chance of this run has been spared
  int64_t m_startTime = 0;    // of the last ad, in Unix seconds
  std::string ClickPos;
  int64_t LoadTime = 0;  // of the last ad, in milliseconds
};

}  // namespace game
