/*
 * Loads and shows banners, interstitials and rewarded ads through m_service, and asks for the next
 * ad of the latter two as soon as one is used up or has failed. Requests made before the service
 * is initialized wait in m_whenInitialized. The service may call back on any thread, so its
 * notices pass through a locked queue that OnFrame empties; OnNotice then hands each to the
 * handler of its kind. The caller's finish actions are stored when an ad is shown and run through
 * the same queue once it is closed.
 */
#include "analytics/publisher/AdsManager.h"

#include "analytics/publisher/PellorLog.h"

namespace game::Pellor {

REGISTER_CLASS(AdsManager)

namespace {

std::string Describe(const AdNotice& notice) {
  // Both arrays are indexed by the enum values, so they must keep the order of AdKind and AdStep.
  constexpr const char* kKinds[] = {"BAD", "IAD", "RAD"};
  constexpr const char* kSteps[] = {"OnAdLoadedEvent",    "OnAdLoadFailedEvent",
                                    "OnAdDisplayedEvent", "OnAdDisplayFailedEvent",
                                    "OnAdHiddenEvent",    "OnAdReceivedRewardEvent"};
  const std::string text = Format("AdsManager {0} {1}", kKinds[static_cast<int>(notice.kind)],
                                  kSteps[static_cast<int>(notice.step)]);
  return notice.kind == AdKind::Banner || notice.error.name.empty() ? text : text + " " + notice.error.name;
}

}  // namespace

int64_t AdsManager::GetTimestamp() { return Time::UnixMilliseconds(); }

// Starting

void AdsManager::Init(const std::string& sdkKey) {
  PellorLog::I("AdsManager Init");
  if (!m_service) return;
  // The callbacks hold this, so the manager has to outlive them. Each takes its work to the main
  // thread, the notice as a copy.
  m_service->Initialize(
      sdkKey, {.initialized =
                   [this] {
                     OnMainThread({this, &AdsManager::OnInitialized});
                   },
               .noticed = [this](AdNotice notice) { OnMainThread([this, notice] { OnNotice(notice); }); }});
}

void AdsManager::InitBAD(std::string id) {
  PellorLog::I("AdsManager InitBAD " + id);
  BADID = std::move(id);
  // The action may run long after this call and reads BADID only then, which is why the ID is
  // stored first.
  WhenInitialized([this] { m_service->Load(AdKind::Banner, BADID); });
}

void AdsManager::InitIAD(std::string id) {
  PellorLog::I("AdsManager InitIAD " + id);
  IADID = std::move(id);
  WhenInitialized([this] { LoadIAD(IADID); });
}

void AdsManager::InitRAD(std::string id) {
  PellorLog::I("AdsManager InitRAD " + id);
  RADID = std::move(id);
  WhenInitialized([this] { LoadRAD(RADID); });
}

// The list has no lock, so it belongs to the main thread; OnInitialized gets there through
// OnMainThread. Without a service the action just stays in the list.
void AdsManager::WhenInitialized(Action action) {
  if (m_service && m_service->IsInitialized())
    action();
  else
    m_whenInitialized.push_back(std::move(action));
}

void AdsManager::OnInitialized() {
  // The list is emptied before the first action runs, so one that adds to it doesn't disturb the
  // loop, and a second call repeats nothing.
  for (const Action& action : std::exchange(m_whenInitialized, {})) action();
}

void AdsManager::ShowMediationDebugger() {
  if (m_service && m_service->IsInitialized()) m_service->ShowMediationDebugger();
}

// The main thread

void AdsManager::OnMainThread(Action action) {
  // Runs at once if it is already on the main thread, while RunOnMainThread puts off the action to
  // an OnFrame in any case.
  if (std::this_thread::get_id() == m_mainThread)
    action();
  else
    RunOnMainThread(std::move(action));
}

void AdsManager::RunOnMainThread(Action action) {
  const std::lock_guard lock(m_mutex);
  // An action equal to one still waiting is not added again.
  if (std::ranges::count(CallOnMainThreadActions, action) == 0)
    CallOnMainThreadActions.push_back(std::move(action));
}

void AdsManager::OnFrame() {
  std::vector<Action> actions;
  {
    // The lock covers only the swap. Other threads can add while the actions run, and what an
    // action itself adds waits for the next OnFrame.
    const std::lock_guard lock(m_mutex);
    actions.swap(CallOnMainThreadActions);
  }
  for (const Action& action : actions) {
    // Each action has its own try, so that one that throws is logged and the rest still run.
    try {
      action();
    } catch (const std::exception& error) {
      PellorLog::E(error.what());
    }
  }
}

void AdsManager::OnNotice(const AdNotice& notice) {
  PellorLog::I(Describe(notice));
  if (notice.kind == AdKind::Banner) OnBannerNotice(notice);
  if (notice.kind == AdKind::Interstitial) OnInterstitialNotice(notice);
  if (notice.kind == AdKind::Rewarded) OnRewardedNotice(notice);
  Noticed(notice);
}

const std::string& AdsManager::IdOf(AdKind kind, const std::string& id) const {
  // An empty ID stands for the one given to InitRAD or InitIAD.
  return !id.empty() ? id : kind == AdKind::Rewarded ? RADID : IADID;
}

bool AdsManager::IsReady(AdKind kind, const std::string& id) const {
  return m_service && m_service->IsReady(kind, IdOf(kind, id));
}

// The banner

void AdsManager::OnBannerNotice(const AdNotice& notice) {
  if (notice.step != AdStep::Loaded) return;
  ++BADLoadedCount;
  // FakeBAD is on the screen if a banner was wanted before one was loaded. Now the real one takes
  // its place.
  if (!IsFakeBADVisiable) return;
  SetBADVisiable(true);
  SetFakeBADVisiable(false);
}

void AdsManager::SetBADVisiable(bool isVisible) {
  // Until the banner is valid the wish goes to FakeBAD, whose flag lets OnBannerNotice make good
  // on it later.
  if (!IsBADValid()) return SetFakeBADVisiable(isVisible);
  if (isVisible)
    m_service->Show(AdKind::Banner, BADID);
  else
    m_service->HideBanner(BADID);
}

void AdsManager::SetFakeBADVisiable(bool isVisible) {
  // Set before the lookup, so the wish is remembered even if the object isn't found.
  IsFakeBADVisiable = isVisible;
  const SceneObject* root = FindObject("PellorSDK");
  if (Transform* banner =
          root ? root->GetTransform().Find("PellorAdMediation/CanvasForAds/FakeBAD") : nullptr)
    banner->Owner().SetActive(isVisible);
  else
    PellorLog::I("Could not find FakeBAD");
}

// Interstitials

void AdsManager::LoadIAD(const std::string& id) {
  OnRequestIADAction();
  // The time of the latest request, from which OnInterstitialNotice counts: asked at 1000 and
  // loaded at 3500, the ad waited 2500 milliseconds.
  LoadIADTime = GetTimestamp();
  if (m_service) m_service->Load(AdKind::Interstitial, id);
}

// The ID is taken by value because the routine goes on after the caller has returned; a reference
// could be dangling after the wait.
Routine AdsManager::LoadIADDelay(float seconds, std::string id) {
  co_await RealSeconds(seconds);
  LoadIAD(id);
}

void AdsManager::ShowIAD(Action finish, const std::string& id) {
  // Leaves before finish is stored, so without a valid ad it is not called. A caller that waits
  // for it has to check first.
  if (!IsIADValid(id)) return;
  PellorLog::I("AdsManager ShowIAD");
  OnIADFinishAction = std::move(finish);
  m_service->Show(AdKind::Interstitial, IdOf(AdKind::Interstitial, id));
}

void AdsManager::OnInterstitialNotice(const AdNotice& notice) {
  const int64_t waited = GetTimestamp() - LoadIADTime;
  if (notice.step == AdStep::Loaded) OnIADLoadedAction(waited);
  if (notice.step == AdStep::LoadFailed) {
    OnIADLoadFailedAction(waited, notice.error);
    StartRoutine(LoadIADDelay(kReloadSeconds, notice.adUnitId));
  }
  if (notice.step == AdStep::DisplayFailed) OnIADDisplayFailedAction(notice.error);
  // Hidden or failed to display, the ad is over either way: the next one is requested and the
  // caller may go on. A failed load instead waits kReloadSeconds before it tries again.
  if (notice.step == AdStep::DisplayFailed || notice.step == AdStep::Hidden) {
    LoadIAD(notice.adUnitId);
    RunOnMainThread({this, &AdsManager::OnIADFinish});
  }
}

void AdsManager::OnIADFinish() {
  // The member is cleared before the call, so finish can itself show another ad without its new
  // action being wiped out, and it runs once at most.
  if (const Action finish = std::exchange(OnIADFinishAction, nullptr)) finish();
}

// Rewarded ads

void AdsManager::LoadRAD(const std::string& id) {
  OnRequestRADAction();
  LoadRADTime = GetTimestamp();
  if (m_service) m_service->Load(AdKind::Rewarded, id);
}

Routine AdsManager::LoadRADDelay(float seconds, std::string id) {
  co_await RealSeconds(seconds);
  LoadRAD(id);
}

void AdsManager::ShowRAD(Finish finish, Action close, const std::string& id) {
  // Reset before each ad, so that a reward for the one before doesn't count for this one.
  NeedRewardWhenVideoClose = false;
  OnRADCloseAction = std::move(close);
  OnRADFinishAction = std::move(finish);
  if (IsRADValid(id)) m_service->Show(AdKind::Rewarded, IdOf(AdKind::Rewarded, id));
}

void AdsManager::OnRewardedNotice(const AdNotice& notice) {
  const int64_t waited = GetTimestamp() - LoadRADTime;
  if (notice.step == AdStep::Loaded) OnRADLoadedAction(waited);
  if (notice.step == AdStep::LoadFailed) {
    OnRADLoadFailedAction(waited, notice.error);
    StartRoutine(LoadRADDelay(kReloadSeconds, notice.adUnitId));
  }
  // Only noted here; OnRADFinish passes it on after the ad is closed.
  if (notice.step == AdStep::ReceivedReward) NeedRewardWhenVideoClose = true;
  if (notice.step == AdStep::DisplayFailed) OnRADDisplayFailedAction(notice.error);
  if (notice.step == AdStep::DisplayFailed || notice.step == AdStep::Hidden) {
    LoadRAD(notice.adUnitId);
    RunOnMainThread([this] { StartRoutine(AfterRADClosed()); });
  }
}

Routine AdsManager::AfterRADClosed() {
  // Called through a copy, as close may itself call ShowRAD, which sets the member anew.
  if (const Action close = OnRADCloseAction) close();
  // The notice of the reward can come after that of the closing. The flag is therefore read only
  // after this wait, and then handed on by value.
  co_await RealSeconds(kLateRewardSeconds);
  PellorLog::I("AdsManager AfterRADClosed");
  RunOnMainThread([this, isRewarded = NeedRewardWhenVideoClose] { OnRADFinish(isRewarded); });
}

void AdsManager::OnRADFinish(bool isRewarded) {
  if (const Finish finish = std::exchange(OnRADFinishAction, nullptr)) finish(isRewarded);
}

}  // namespace game::Pellor
