/*
 * Turns each analytics call into a name and a piece of JSON, which Call passes to the journal once
 * Init has run. Custom events can first be filled up with common values, some of them read from
 * SharedData, where Init itself puts the channel. The device id takes a path of its own: a routine
 * fetches it a frame after Init, and it is then kept in the preferences for later runs.
 */
#include "analytics/publisher/KestovaAnalysisSDK.h"

#include "analytics/publisher/SharedData.h"
#include "engine/base/Json.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/scene/Time.h"
#include "online/ServerManager.h"

namespace game {

REGISTER_CLASS(KestovaAnalysisSDK)

namespace {

void AddBasicParams(Pellor::ServiceValues& values) {
  values["datetime"] = KestovaAnalysisEvent::DateToString(LocalTime::Utc(Time::UnixSeconds()));
  // "-1" is sent as long as no test version has been stored.
  values["abversion"] = Pellor::SharedData::GetStringValue(Pellor::SharedData::DataKey::AbTestVersion, "-1");
  values["channel"] = Pellor::SharedData::GetStringValue(Pellor::SharedData::DataKey::Channel, "Default");
  values["eqpt"] = "PC";
  values["platform"] = "Linux";
  values["ver"] = Application::Version();
  // Tells only online from offline: any connection counts as "wifi".
  values["net"] = ServerManager::Instance().IsOffline ? "no" : "wifi";
  values["advertising_id"] = Pellor::SharedData::GetStringValue(Pellor::SharedData::DataKey::AdvertisingId);
  values["userid"] = Device::Id();
}

}  // namespace

std::string KestovaAnalysisEvent::DateToString(const LocalTime& date) {
  // The format 00 pads to two digits, so month 3 becomes "03" and the text keeps its width.
  return Format("{0}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}", date.year, date.month, date.day, date.hour,
                date.minute, date.second);
}

void KestovaAnalysisSDK::Init(const std::string& appId, const std::string& channelId,
                              const std::string& groupId, bool enableDebug) {
  Pellor::SharedData::SetStringValue(Pellor::SharedData::DataKey::Channel, channelId);
  // Has to come before the two calls below, which Call would otherwise drop.
  m_isInited = true;
  Call("setDebug", ToJson(enableDebug));
  Call("init", Pellor::ServiceJournal::ToJsonObject(
                   {{"appId", appId}, {"channelId", channelId}, {"groupId", groupId}}));
  // An id kept from an earlier run is used again, so the routine starts only when none is stored.
  if (GetDeviceId().empty()) StartRoutine(RequestDeviceId());
}

void KestovaAnalysisSDK::Call(const std::string& name, const std::string& json) const {
  if (m_isInited) Pellor::ServiceJournal::WriteJson(Pellor::ServiceJournal::kAnalysis, name, json);
}

void KestovaAnalysisSDK::SynchronizationSend(bool synchronizationSend) {
  Call("synchronizationSend", ToJson(synchronizationSend));
}

void KestovaAnalysisSDK::SetCustomEvent(const std::string& eventId, const std::string& eventLabel,
                                        KestovaAnalysisEvent::CustomInfo& info, const std::string& value,
                                        bool addBasicParams) {
  // Leaves before the common values are added, so the caller's info is unchanged when nothing is
  // sent.
  if (!m_isInited) return;
  // Writes into the caller's own map; an info that is used again still carries these values.
  if (addBasicParams) AddBasicParams(info.custom);
  Call("setCustomEvent", "[" + ToJson(eventId) + "," + ToJson(eventLabel) + "," +
                             Pellor::ServiceJournal::ToJsonObject(info.custom) + "," + ToJson(value) + "]");
}

void KestovaAnalysisSDK::OnLogin(const KestovaAnalysisEvent::LoginInfo& loginInfo) {
  Call("onLogin", ToJson(loginInfo));
}
void KestovaAnalysisSDK::UpdateUserInfo(const KestovaAnalysisEvent::UserInfo& userInfo) {
  Call("updateUserInfo", ToJson(userInfo));
}

std::string KestovaAnalysisSDK::GetDeviceId() {
  return Pellor::SharedData::GetStringValue(KestovaAnalysisDeviceId);
}

Routine KestovaAnalysisSDK::RequestDeviceId() {
  co_await NextFrame();
  OnInitDeviceIdFinish(Device::Id());
}

void KestovaAnalysisSDK::OnInitDeviceIdFinish(const std::string& deviceId) {
  if (!deviceId.empty()) Pellor::SharedData::SetStringValue(KestovaAnalysisDeviceId, deviceId);
}

}  // namespace game
