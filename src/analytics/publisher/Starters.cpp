/*
 * Starts the outside services from one set of parameters. Attribution, social and game stats write
 * their calls to ServiceJournal, analysis passes its parameters on to its own SDK class, and ads
 * go through AdsManager. Static calls that need a running service look its component up below
 * PellorSDK and do without it when there is none. The ads start in two steps: the service at once,
 * the placements from a routine a second later.
 */
#include "analytics/publisher/Starters.h"

#include "analytics/publisher/AdsManager.h"
#include "analytics/publisher/KestovaAnalysisSDK.h"
#include "analytics/publisher/PellorLog.h"
#include "analytics/publisher/PellorSDK.h"
#include "analytics/publisher/ServiceJournal.h"
#include "analytics/publisher/SharedData.h"
#include "analytics/publisher/StandInAds.h"

namespace game::Pellor {

REGISTER_CLASS(PellorAttribution)
REGISTER_CLASS(PellorSocial)
REGISTER_CLASS(PellorGameStats)
REGISTER_CLASS(PellorKestovaAnalysis)
REGISTER_CLASS(PellorAdMediation)

namespace {

// A name that is missing, or that holds another type than T, gives T(): an empty string or false
// for the types used here.
template <class T>
T InitParam(const SDKParams& parameters, const char* name) {
  const auto* value = parameters.Find(name);
  return value && std::holds_alternative<T>(*value) ? std::get<T>(*value) : T();
}

// Null while PellorSDK doesn't exist, so callers must check the result before they use it.
template <class Starter>
const Starter* Started() {
  return PellorSDK::Exists() ? PellorSDK::Instance().GetComponentInChildren<Starter>() : nullptr;
}

}  // namespace

void PellorAttribution::Init(const SDKParams& parameters) {
  PellorLog::I("PellorAttribution Init");
  // The log tells that there is a key, not what it is.
  if (!InitParam<std::string>(parameters, SDKInitParamKey::ApiKey).empty())
    PellorLog::I("PellorAttribution has an ApiKey");
  ConnectAndGetDeeplink(true);
}

void PellorAttribution::ConnectAndGetDeeplink(bool optsIn) {
  constexpr const char* kOptIn =
      "ip_address,advertising_id,developer_device_id,limit_ad_tracking,referrer,iad,platform,"
      "os_version,locale,device_model,build_id,os_version_release";
  // The opt-in names are written before "connect", so the journal shows them ahead of the
  // connection they apply to.
  if (optsIn) ServiceJournal::Write(ServiceJournal::kAttribution, "optInParams", {{"names", kOptIn}});
  ServiceJournal::Write(ServiceJournal::kAttribution, "connect");
  ServiceJournal::Write(ServiceJournal::kAttribution, "getDeeplink");
}

void PellorAttribution::SendEvent(const std::string& name) {
  if (Started<PellorAttribution>())
    ServiceJournal::Write(ServiceJournal::kAttribution, "sendEvent", {{"name", name}});
}

void PellorAttribution::DeferredDeeplinkCallback(const std::map<std::string, std::string>& data) {
  const auto id = data.find("advertising_id");
  // Without the entry, the ID stored earlier stays as it is.
  if (id == data.end()) return;
  PellorLog::I("DeferredDeeplinkCallback advertising id: " + id->second);
  SharedData::SetStringValue(SharedData::DataKey::AdvertisingId, id->second);
}

void PellorSocial::Init(const SDKParams&) {
  PellorLog::I("PellorSocial Init");
  ServiceJournal::Write(ServiceJournal::kSocial, "activateApp");
  PellorLog::I("PellorSocial ActivateApp");
}

void PellorSocial::LogAppEvent(const std::string& name) {
  ServiceJournal::Write(ServiceJournal::kSocial, "logAppEvent", {{"name", name}});
}

void PellorGameStats::Init(const SDKParams&) {
  PellorLog::I("PellorGameStats Init");
  ServiceJournal::Write(ServiceJournal::kGameStats, "initialize");
}

std::string PellorGameStats::GetRemoteConfig(const std::string& key, const std::string& absent) {
  const PellorGameStats* service = Started<PellorGameStats>();
  // A key that is present with an empty value returns that empty value, not the fallback.
  return service && service->remoteConfigs.contains(key) ? service->remoteConfigs.at(key) : absent;
}

void PellorKestovaAnalysis::Init(const SDKParams& parameters) {
  PellorLog::I("PellorKestovaAnalysis Init");
  PellorSDK::PrintInitParams("PellorKestovaAnalysis", parameters);
  KestovaAnalysisSDK::Instance().Init(InitParam<std::string>(parameters, SDKInitParamKey::AppId),
                                      InitParam<std::string>(parameters, SDKInitParamKey::ChannelId), "0",
                                      InitParam<bool>(parameters, SDKInitParamKey::EnableDebug));
}

void PellorAdMediation::Init(const SDKParams& parameters) {
  PellorLog::I("PellorAdMediation Init");
  PellorSDK::PrintInitParams("PellorAdMediation", parameters);
  AdsManager& ads = AdsManager::Instance();
  if (!ads.HasService()) ads.UseService(std::make_shared<StandInAds>());
  ads.Init(InitParam<std::string>(parameters, SDKInitParamKey::SdkKey));
  StartRoutine(InitPlacements(parameters));
}

// Takes the parameters by value: the routine goes on after Init has returned, when a reference
// might point at nothing.
Routine PellorAdMediation::InitPlacements(SDKParams parameters) {
  co_await Seconds(1);
  const auto idOf = [&](const char* name) { return InitParam<std::string>(parameters, name); };
  AdsManager& ads = AdsManager::Instance();
  // An empty ID, which is also what a missing parameter gives, leaves that placement
  // uninitialised.
  if (const std::string id = idOf(SDKInitParamKey::BADId); !id.empty()) ads.InitBAD(id);
  if (const std::string id = idOf(SDKInitParamKey::IADId); !id.empty()) ads.InitIAD(id);
  if (const std::string id = idOf(SDKInitParamKey::RADId); !id.empty()) ads.InitRAD(id);
}

}  // namespace game::Pellor
