#pragma once

#include <string>

#include "analytics/publisher/ServiceJournal.h"
#include "core/TMonoSingleton.h"
#include "engine/scene/Time.h"

namespace game {

// What the game tells the analytics service.
namespace KestovaAnalysisEvent {

std::string DateToString(const LocalTime& date);  // "2024-03-07 09:05:02"

struct CustomInfo {
  Pellor::ServiceValues custom;
};

struct LoginInfo {
  static constexpr int LOGIN_TYPE_START = 1, LOGIN_TYPE_SUCCESS = 0, LOGIN_TYPE_FAILURE = -1;
  static constexpr const char *USER_TYPE_NORMAL = "normal", *USER_TYPE_SMS_TOKEN = "smsToken";
  int type = 0;
  std::string failReason;
  bool isUserNew = false, isGameNew = false, isAreaNew = false;
  FIELDS(LoginInfo, type, failReason, isUserNew, isGameNew, isAreaNew)
};

struct UserInfo {
  std::string userName, userType, userId, areaName, userRoleId;
  int userLev = 0;
  std::string vipLev, leaderRank, stage, eliteStage;
  FIELDS(UserInfo, userName, userType, userId, areaName, userRoleId, userLev, vipLev, leaderRank, stage,
         eliteStage)
};

}  // namespace KestovaAnalysisEvent

// The game's door to the analytics service, for which a journal stands in. What it is told before Init is
// lost.
class KestovaAnalysisSDK : public TMonoSingleton<KestovaAnalysisSDK> {
 public:
  static constexpr const char* KestovaAnalysisDeviceId = "KestovaAnalysis.DeviceId";

  void Init(const std::string& appId, const std::string& channelId, const std::string& groupId,
            bool enableDebug);
  bool Inited() const { return m_isInited; }

  void SynchronizationSend(bool synchronizationSend);
  // addBasicParams: time, device, version and the like are written into the info first.
  void SetCustomEvent(const std::string& eventId, const std::string& eventLabel,
                      KestovaAnalysisEvent::CustomInfo& info, const std::string& value, bool addBasicParams);
  void OnRegister() { Call("onRegister", "{}"); }
  void OnLogin(const KestovaAnalysisEvent::LoginInfo& loginInfo);
  void UpdateUserInfo(const KestovaAnalysisEvent::UserInfo& userInfo);

  // Empty until the service has told one, a moment after its first start.
  static std::string GetDeviceId();
  void OnInitDeviceIdFinish(const std::string& deviceId);

  void OnApplicationPause(bool isPaused) override { Call(isPaused ? "onPause" : "onResume", "{}"); }

 private:
  void Call(const std::string& name, const std::string& json) const;
  Routine RequestDeviceId();

  bool m_isInited = false;
};

}  // namespace game
