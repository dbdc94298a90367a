// The one who talks to the ad service. It keeps an interstitial (IAD) and a rewarded ad (RAD) loaded, shows
// them and the banner (BAD), and tells how each has ended. All that it tells comes on the main thread.
#pragma once

#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "analytics/publisher/AdMediation.h"
#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"

namespace game::Pellor {

class AdsManager : public TMonoSingleton<AdsManager> {
 public:
  using Action = Delegate<void()>;
  using Finish = Delegate<void(bool isRewarded)>;
  static constexpr float kReloadSeconds = 8;
  static constexpr float kLateRewardSeconds = 0.25f;  // a reward still counts so long after the ad has closed

  // Before each request for an ad, and after it with the milliseconds that it took.
  Event<> OnRequestIADAction, OnRequestRADAction;
  Event<int64_t> OnIADLoadedAction, OnRADLoadedAction;
  Event<int64_t, const AdError&> OnIADLoadFailedAction, OnRADLoadFailedAction;
  Event<const AdError&> OnIADDisplayFailedAction, OnRADDisplayFailedAction;
  // All that the service tells, after those.
  Event<const AdNotice&> Noticed;

  // Before Init. Without a service no ad is ever ready.
  void UseService(std::shared_ptr<AdMediation> service) { m_service = std::move(service); }
  bool HasService() const { return m_service != nullptr; }
  void Init(const std::string& sdkKey);
  void InitBAD(std::string id);
  void InitIAD(std::string id);
  void InitRAD(std::string id);

  bool IsBADValid() const { return BADLoadedCount > 0; }
  // A placeholder stands in until a banner has loaded.
  void SetBADVisiable(bool isVisible);
  void SetFakeBADVisiable(bool isVisible);

  // An empty id stands for that of the placement. When no ad is ready, showing does nothing.
  bool IsIADValid(const std::string& id = "") const { return IsReady(AdKind::Interstitial, id); }
  bool IsRADValid(const std::string& id = "") const { return IsReady(AdKind::Rewarded, id); }
  void ShowIAD(Action finish, const std::string& id = "");
  // close: as soon as the ad is gone. finish: once, a little later.
  void ShowRAD(Finish finish, Action close, const std::string& id = "");
  void LoadIAD(const std::string& id);
  void LoadRAD(const std::string& id);
  void ShowMediationDebugger();

  // Any thread. An action that waits already isn't added again.
  void RunOnMainThread(Action action);
  static int64_t GetTimestamp();

  void OnFrame() override;

 private:
  const std::string& IdOf(AdKind kind, const std::string& id) const;
  bool IsReady(AdKind kind, const std::string& id) const;
  void WhenInitialized(Action action);
  void OnMainThread(Action action);
  void OnInitialized();
  void OnNotice(const AdNotice& notice);
  void OnBannerNotice(const AdNotice& notice);
  void OnInterstitialNotice(const AdNotice& notice);
  void OnRewardedNotice(const AdNotice& notice);
  Routine LoadIADDelay(float seconds, std::string id);
  Routine LoadRADDelay(float seconds, std::string id);
  Routine AfterRADClosed();
  void OnIADFinish();
  void OnRADFinish(bool isRewarded);

  std::string BADID, IADID, RADID;
  int BADLoadedCount = 0;
  bool IsFakeBADVisiable = false;
  int64_t LoadIADTime = 0, LoadRADTime = 0;
  Action OnIADFinishAction, OnRADCloseAction;
  Finish OnRADFinishAction;
  bool NeedRewardWhenVideoClose = false;
  std::vector<Action> m_whenInitialized;

  const std::thread::id m_mainThread = std::this_thread::get_id();
  std::mutex m_mutex;  // guards the next
  std::vector<Action> CallOnMainThreadActions;
  std::shared_ptr<AdMediation> m_service;  // the first to go, since it calls the rest
};

}  // namespace game::Pellor
