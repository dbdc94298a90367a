// Tells the analytics service what happens in the game. It only listens: nothing waits for it, and a report
// that can't be delivered is lost. ProfilerManagerLevel.cpp has the handlers of levels,
// ProfilerManagerEconomy.cpp those of items, ads and the lab.
#pragma once

#include <set>
#include <string>

#include "analytics/AnalyticsRecords.h"
#include "analytics/publisher/ServiceJournal.h"
#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"
#include "core/events/AccountEvent.h"
#include "core/events/ArchiveEvent.h"
#include "core/events/IAPEvent.h"
#include "core/events/TutorialProfilerPoint.h"
#include "engine/scene/Time.h"

namespace game {

struct SettlementResult;

class ProfilerManager : public TMonoSingleton<ProfilerManager> {
 public:
  static constexpr float AVERAGE_FPS_TIME = 10;

  // Does nothing unless the build's configuration switches analytics on.
  void Init();
  // What it has to know of the economy, once the tables are loaded.
  void InitROIData();
  const std::string& HardID() const { return m_hardID; }

  // The values are those of the record's own fields, in its order.
  template <class... Fields>
  static void SendKestovaEvent(const AnalyticsRecord<Fields...>& record,
                               const std::type_identity_t<Fields>&... values) {
    Pellor::ServiceValues dictionary = Instance().FillSampleBaseData();
    [[maybe_unused]] size_t field = 0;
    (Put(dictionary, record.keys[field++], values), ...);
    Deliver(record.name, std::move(dictionary));
  }
  // For the services for attribution and social events.
  static void SendMilestoneEvent(const std::string& name);

  static std::string GetMaxLevel();  // the furthest one passed: "1_2_5" is 2-5 in Normal
  static std::string GetLevelID();   // of the running level: "2-5"
  static std::string ModeToString(LevelMode mode);
  static int ModeToInt(LevelMode mode);

  void OnFrame() override;

 private:
  // From a moment on, for the average frame rate.
  struct FrameMark {
    int frame = 0;
    float time = 0;
    static FrameMark Now() { return {Time::FrameCount(), Time::UnscaledNow()}; }
    int FramesPerSecond() const;
  };
  enum class ResultStatus { Lost, Won, Restarted, Quit };

  template <class T>
  static void Put(Pellor::ServiceValues& dictionary, const char* key, const T& value) {
    if constexpr (std::is_arithmetic_v<T>)
      dictionary[key] = value;
    else if (value)
      dictionary[key] = *value;
  }
  static void Deliver(const std::string& eventID, Pellor::ServiceValues dictionary);
  Pellor::ServiceValues FillSampleBaseData() const;
  void SetABVersion();

  void RegisterEvent();
  void RegisterAccountEvents();
  void RegisterLoadingEvents();
  void RegisterTutorialEvents();
  void RegisterLevelEvents();
  void RegisterEconomyEvents();

  void OnRegister(const AccountEvent::Register& event);
  void OnLogin(const AccountEvent::Login& event);
  void OnLogout();
  void OnBeginLoading();
  void OnEnterScene(int sceneIndex);
  void UpdateAverageFPS();
  // Each step of a new player is reported once on a device.
  void OnNewUserStep(TutorialProfilerPoint step);
  void OnExitTutorial(const std::string& exitType);

  void OnStartLevel();
  void OnLevelEnd(const SettlementResult& result);
  void SendLevelResult(ResultStatus status, int candy = 0, int coins = 0);

  void OnROIItemCountChanged(const ArchiveEvent::OnROIItemCountChanged& event);
  void OnItemSpent(int id, int count, PropCostForType purpose);
  void OnPayCompleted(const IAPEvent::OnPayCompleted& event);

  bool m_isInit = false;
  std::string m_channel, m_device, m_osVersion, m_gameVersion, m_netType, m_hardID;
  Records::Str m_abVersion, m_abVersion_1;  // missing until InitROIData
  Records::Str m_useID;                     // missing until the first login, empty after a logout
  Records::Str m_enterShopFlag;             // from where the shop was last opened
  std::optional<float> m_loginTime;
  int m_beginHotfixTime = 0, m_beginLoadingTime = 0;
  int m_lastTutorialStep = 0;

  int m_coinID = 0;
  std::set<int> m_ingameROIItemID;  // the props

  bool m_isInGaming = false;
  int m_pauseOperationCount = 0, m_accelerateOperationCount = 0;  // since the last result
  OrderedMap<int, int> m_roiItemComsumeCount;                     // props used in this level
  FrameMark m_levelStart, m_roundStart;

  float m_FPSTimer = 0;
  int m_frameCount = 0;
};

}  // namespace game
