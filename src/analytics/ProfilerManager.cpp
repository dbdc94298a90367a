/*
 * Translates events of the game into analytics records. Init runs once, if the configuration
 * allows it, stores what is known of the device and registers the listeners; these pick a record
 * from Records and pass its values to Send. FillSampleBaseData supplies the fields common to all
 * events, and Deliver hands a finished dictionary to the service. Handlers that report a duration
 * rely on an earlier event having stored its start. Separately, OnFrame measures the frame rate
 * during lessons.
 */
#include "analytics/ProfilerManager.h"

#include "analytics/Reporting.h"
#include "analytics/publisher/KestovaAnalysisSDK.h"
#include "analytics/publisher/Starters.h"
#include "config/ROIGlobalConfig.h"
#include "core/GameDataConfig.h"
#include "core/events/HotfixEvent.h"
#include "core/events/SceneEvent.h"
#include "core/events/TutorialEvent.h"
#include "core/events/ui/Menus.h"
#include "core/events/ui/Tips.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "level/LevelManager.h"
#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/graphics/QualityManager.h"

namespace game {

using namespace Records;
using namespace Reporting;

namespace {

// Unscaled, so that pausing or speeding up the game doesn't distort a duration. Both ends are
// rounded before they are subtracted: from 10.4 to 11.6 counts as 12 - 10 = 2 s.
int WholeSeconds() { return RoundToInt(Time::UnscaledNow()); }

const char* NetworkName(NetworkKind kind) {
  return kind == NetworkKind::Local ? "Wifi" : kind == NetworkKind::Carrier ? "CarrierData" : "None";
}

}  // namespace

void ProfilerManager::Init() {
  const GameDataConfig::Config config = GameDataConfig::Instance().GetConfig();
  // When the profiler is switched off, nothing is registered and m_isInit stays false, which also
  // stops OnFrame. A second call would otherwise register every listener again.
  if (!config.IsEnableProfiler || m_isInit) return;
  m_isInit = true;
  m_channel = config.ProfilerChannel;
  RegisterEvent();
  KestovaAnalysisSDK::Instance().SynchronizationSend(true);
  m_device = Device::Model();
  m_osVersion = Device::SystemText();
  m_gameVersion = Application::Version();
  m_hardID = KestovaAnalysisSDK::GetDeviceId();
  m_netType = NetworkName(Device::Network());
}

void ProfilerManager::InitROIData() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  m_coinID = economy.CoinItemID;
  // Both lists of props end up in one container, so it no longer shows which of them an item came
  // from.
  m_ingameROIItemID.insert(economy.PreSelectPropID.begin(), economy.PreSelectPropID.end());
  m_ingameROIItemID.insert(economy.InGamePropID.begin(), economy.InGamePropID.end());
  SetABVersion();
}

void ProfilerManager::SetABVersion() {
  m_abVersion = "null";
  // A remote value of 1 becomes jump_1.
  m_abVersion_1 = "jump_" + Pellor::PellorGameStats::GetRemoteConfig("level12back", "null");
}

void ProfilerManager::RegisterEvent() {
  RegisterAccountEvents();
  RegisterLoadingEvents();
  RegisterTutorialEvents();
  RegisterLevelEvents();
  RegisterEconomyEvents();
}

// Sending

Pellor::ServiceValues ProfilerManager::FillSampleBaseData() const {
  // Built anew on each call, because create_time, userid and max_level change while the game runs.
  // The device's values are those that Init has read. create_time is in UTC, not in the player's
  // local time.
  const std::pair<const char*, Str> fields[] = {
      {"channel", m_channel},
      {"eqpt", m_device},
      {"os_version", m_osVersion},
      {"platform", "Unknow"},  // the service knows only telephones, and spells it so
      {"ab_version", m_abVersion},
      {"ab_version_1", m_abVersion_1},
      {"app_version", m_gameVersion},
      {"create_time", KestovaAnalysisEvent::DateToString(LocalTime::Utc(Time::UnixSeconds()))},
      {"net", m_netType},
      {"hardid", m_hardID},
      {"userid", m_useID},
      {"max_level", GetMaxLevel()}};
  Pellor::ServiceValues dictionary;
  // Str is optional: a missing text drops its key, while an empty one, such as the userid after a
  // logout, keeps it.
  for (const auto& [key, value] : fields) Put(dictionary, key, value);
  return dictionary;
}

void ProfilerManager::Deliver(const std::string& eventID, Pellor::ServiceValues dictionary) {
  KestovaAnalysisEvent::CustomInfo info{std::move(dictionary)};
  // The event's name serves as both of the first two arguments.
  KestovaAnalysisSDK::Instance().SetCustomEvent(eventID, eventID, info, "", false);
}

// Goes to two other services and bypasses the records, so it carries none of the common fields.
void ProfilerManager::SendMilestoneEvent(const std::string& name) {
  Pellor::PellorSocial::LogAppEvent(name);
  Pellor::PellorAttribution::SendEvent(name);
}

std::string ProfilerManager::GetMaxLevel() {
  const PassedLevel passed = FurthestLevel();
  // The mode's number comes first, so a best mode of Hard gives a text that begins with 2_. A
  // player without a best mode counts as Easy, which gives 0_.
  return Format("{0}_{1}", ModeToInt(passed.bestMode.value_or(LevelMode::Easy)), passed.chapterAndLevel);
}

std::string ProfilerManager::GetLevelID() {
  const LevelManager& levels = LevelManager::Instance();
  return Format("{0}-{1}", levels.CurrentChapter(), levels.CurrentLevel());
}

std::string ProfilerManager::ModeToString(LevelMode mode) { return ToLower(ToText(mode)); }

int ProfilerManager::ModeToInt(LevelMode mode) {
  // Every mode other than Hard and Normal becomes 0, and so would a newly added one.
  return mode == LevelMode::Hard ? 2 : mode == LevelMode::Normal ? 1 : 0;
}

// Accounts

void ProfilerManager::RegisterAccountEvents() {
  Hear<AccountEvent::Register>({this, &ProfilerManager::OnRegister});
  Hear<AccountEvent::Login>({this, &ProfilerManager::OnLogin});
  Hear<AccountEvent::Logout>({this, &ProfilerManager::OnLogout});
}

void ProfilerManager::OnRegister(const AccountEvent::Register& event) {
  KestovaAnalysisSDK& service = KestovaAnalysisSDK::Instance();
  // The service is told who the user is before it hears of the registration; OnLogin keeps the
  // same order.
  service.UpdateUserInfo({.userName = std::to_string(event.ID), .userType = m_channel});
  service.OnRegister();
  Send(RegisterSampleRequest, std::to_string(event.ID), m_channel);
}

void ProfilerManager::OnLogin(const AccountEvent::Login& event) {
  // Set before the record is sent, since the common fields take their userid from here.
  m_useID = event.ID;  // of a failed attempt too
  m_loginTime = Time::UnscaledNow();
  const QualityManager& quality = QualityManager::Instance();
  Send(LoginSampleRequest, AccountManager::Instance().IsFirstLogin, quality.TestAverageFrame,
       quality.DefaultQuality);
  // The login record goes out for failed attempts too, the milestone only for successful ones.
  if (event.IsSuccess) SendMilestoneEvent("login");

  using KestovaAnalysisEvent::LoginInfo;
  KestovaAnalysisSDK& service = KestovaAnalysisSDK::Instance();
  service.UpdateUserInfo({.userName = event.ID, .userType = m_channel});
  service.OnLogin({.type = event.IsSuccess ? LoginInfo::LOGIN_TYPE_SUCCESS : LoginInfo::LOGIN_TYPE_FAILURE,
                   .failReason = std::to_string(event.ErrorCode)});
}

void ProfilerManager::OnLogout() {
  m_useID = "";
  // There is no start to count from before the first login.
  if (!m_loginTime) return;
  // Cut off, not rounded: 59.9 s are sent as 59, and 0.9 s become 0 and aren't sent.
  const int seconds = static_cast<int>(Time::UnscaledNow() - *m_loginTime);
  if (seconds < 1) return;
  // The count starts afresh, so a second logout without a login in between reports only the time
  // since this one.
  m_loginTime = Time::UnscaledNow();
  Send(LogoutSampleRequest, seconds);
}

// Downloads, scenes and the menu

void ProfilerManager::RegisterLoadingEvents() {
  Hear<HotfixEvent::BeginDownload>([this] {
    // CompletedDownload subtracts this, so it has to be stored when the download begins.
    m_beginHotfixTime = WholeSeconds();
    Send(BeginHotfixDownloadSampleRequest);
  });
  Hear<HotfixEvent::CompletedDownload>([this](const HotfixEvent::CompletedDownload& event) {
    Send(EndHotfixDownloadSampleRequest, WholeSeconds() - m_beginHotfixTime, 100, event.isSuccess);
  });
  Hear<SceneEvent::BeginLoading>({this, &ProfilerManager::OnBeginLoading});
  Hear<SceneEvent::EndLoading>(
      [this] { Send(EndLoadingSampleRequest, WholeSeconds() - m_beginLoadingTime, 1); });
  Hear<SceneEvent::EnterScene>(
      [this](const SceneEvent::EnterScene& event) { OnEnterScene(event.SceneIndex); });
  Hear<SceneEvent::EndOpeningScene>(
      [](const SceneEvent::EndOpeningScene& event) { Send(EndOpeningSceneSampleRequest, event.IsSkip); });
  Hear<UIEvent::OnClickMainScenePanelButton>([](const UIEvent::OnClickMainScenePanelButton& event) {
    Send(ClickMainSceneButtonSampleRequest, event.button_name, 0);
  });
  Hear<UIEvent::ClickMainMenuFunctionButton>([](const UIEvent::ClickMainMenuFunctionButton& event) {
    Send(ClickMainMenuButtonSampleRequest, event.FunctionName, 0);
  });
}

void ProfilerManager::OnBeginLoading() {
  m_beginLoadingTime = WholeSeconds();
  Send(BeginLoadingSampleRequest);
  // Scenes from 20000 up count as the step Enter_0_1, reported when loading begins and not when
  // the scene is entered.
  if (SceneManager::Instance().SceneIndex() >= 20000) OnNewUserStep(TutorialProfilerPoint::Enter_0_1);
}

// Reports the main menu and the eight scenes in the table: entering scene 200 is the step
// Enter_1_1, scene 101 is Enter_1_2. Other scenes send nothing. Coming back to a scene is
// harmless, because OnNewUserStep sends a step only once.
void ProfilerManager::OnEnterScene(int sceneIndex) {
  using enum TutorialProfilerPoint;
  constexpr int kMainMenu = -2;
  constexpr std::pair<int, TutorialProfilerPoint> kSteps[] = {
      {200, Enter_1_1}, {101, Enter_1_2}, {202, Enter_1_3}, {103, Enter_1_4},
      {104, Enter_1_5}, {105, Enter_1_6}, {106, Enter_1_7}, {107, Enter_1_8}};
  if (sceneIndex == kMainMenu) Send(EnterMainSceneSampleRequest);
  for (const auto& [index, step] : kSteps)
    if (index == sceneIndex) OnNewUserStep(step);
}

// The first steps of a new player

void ProfilerManager::RegisterTutorialEvents() {
  Hear<TutorialEvent::OnStep>(
      [this](const TutorialEvent::OnStep& event) { OnNewUserStep(event.tutorialStepPoint); });
  Hear<TutorialEvent::OnTimelineStep>([](const TutorialEvent::OnTimelineStep& event) {
    Send(TimelineStepSampleRequest, event.sceneName, event.isSkip);
  });
  // The three listeners below outlive this function, so they copy this lambda. It captures nothing
  // itself.
  constexpr auto sendTip = [](const auto& record, int type) {
    Send(record, std::to_string(type), DiffType(), LevelID());
  };
  Hear<TutorialEvent::OnTipReappear>([=](const TutorialEvent::OnTipReappear& event) {
    sendTip(TutorialPopupShowSampleRequest, event.tipType);
  });
  Hear<UIEvent::OnConfirmTutorialPopup>([=](const UIEvent::OnConfirmTutorialPopup& event) {
    sendTip(TutorialPopupCloseSampleRequest, event.Type);
  });
  Hear<UIEvent::OnTutorialTipIconShow>([=](const UIEvent::OnTutorialTipIconShow& event) {
    sendTip(TutorialTipShowSampleRequest, event.Type);
  });
}

// Sends each step once per saved game, for which a flag is kept in the save data. The last step is
// stored before the flag is checked, so that OnExitTutorial also knows of a step that is being
// repeated.
void ProfilerManager::OnNewUserStep(TutorialProfilerPoint step) {
  m_lastTutorialStep = static_cast<int>(step);
  if (GameDataTool::GetNewUserEventFlag(m_lastTutorialStep)) return;
  GameDataTool::SetNewUserEventFlag(m_lastTutorialStep);
  // A player may reach a step before there is any save data; the energy is then sent as 0.
  Send(NewUserStepSampleRequest, m_lastTutorialStep, GameDataTool::HasData() ? GameDataTool::GetEnergy() : 0);
}

void ProfilerManager::OnExitTutorial(const std::string& exitType) {
  if (IsInLesson()) Send(ExitTutorialSampleRequest, m_lastTutorialStep, exitType);
}

void ProfilerManager::OnFrame() {
  // Time outside a lesson isn't counted. A stretch that a lesson's end has cut short goes on in
  // the next lesson.
  if (m_isInit && IsInLesson()) UpdateAverageFPS();
}

void ProfilerManager::UpdateAverageFPS() {
  ++m_frameCount;
  m_FPSTimer += Time::UnscaledDelta();
  // Returns until more than AVERAGE_FPS_TIME has gone by, then sends frames divided by real
  // seconds: 300 frames in 6 s give 50. Both counters then go back to zero together, or the next
  // average would mix two stretches.
  if (m_FPSTimer <= AVERAGE_FPS_TIME) return;
  Send(AverageFPSSampleRequest, RoundToInt(static_cast<float>(m_frameCount) / m_FPSTimer));
  m_FPSTimer = 0;
  m_frameCount = 0;
}

}  // namespace game
