/*
 * Brings the game up from nothing. BeforeLoadingPanelProcess() prepares what must exist before a
 * loading screen can open: first tables, save data, view models, the server and the UI. The
 * registered items are the work meant for the time behind that screen. FinishLoading() then times
 * some frames while the screen is still open, and picks a default quality level that is stored
 * together with a flag, so later starts skip the test.
 */
#include "startup/GameEntryLoadingProcess.h"

#include "analytics/ProfilerManager.h"
#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "core/GlobalInfos.h"
#include "core/VersionCode.h"
#include "core/assets/AssetsManager.h"
#include "engine/device/Device.h"
#include "engine/picture/Picture.h"
#include "engine/scene/Time.h"
#include "online/ServerManager.h"
#include "online/signin/FacebookManager.h"
#include "online/signin/GoogleManager.h"
#include "online/signin/SignInView.h"
#include "savedata/DataTypeBinder.h"
#include "savedata/GameDataTool.h"
#include "startup/AssetsInfo.h"
#include "startup/GameEntryItems.h"
#include "startup/scenes/GameStartSceneController.h"
#include "ui/SettingInfoVM.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"
#include "ui/graphics/QualityManager.h"

namespace game {

namespace {

// A failure is logged, and the start-up goes on without.
template <class T>
Routine WaitFor(Task<T> task) {
  while (!task.IsDone()) co_await NextFrame();
  task.Result();
}

// What else the machine does at the moment lengthens some frames: the quicker ones tell what it can do.
float FrameRateOf(std::vector<float> frames) {
  if (frames.empty()) return 0;
  // A quarter of the way up from the shortest frame. Of 8 frames it is the third shortest, and
  // 0.02 seconds there gives a rate of 50.
  const auto quick = frames.begin() + static_cast<ptrdiff_t>(frames.size() / 4);
  // Puts just this one element in its sorted place, which is all that is read. The others stay in
  // no particular order.
  std::ranges::nth_element(frames, quick);
  // A frame time of zero would divide by zero. It gives 0, which the caller takes as not measured.
  return *quick > 0 ? 1 / *quick : 0;
}

// Serves three cases: no usable measurement, a rate that no step exceeds, and the upper limit on a
// device without a graphics card.
constexpr int kUsualLevel = 2;

// That of the first step that the measured rate stays below.
int QualityLevel(float averageFrame) {
  const auto& steps = GlobalSetting::Get().QualityFrameStep;
  // The steps are searched from the front, so they must ascend. With steps 30 and 50, a rate of 20
  // gives level 0 and 40 gives level 1, while 60 passes both and gives kUsualLevel.
  const auto step =
      std::find_if(steps.begin(), steps.end(), [&](int s) { return static_cast<float>(s) > averageFrame; });
  return step == steps.end() ? kUsualLevel : static_cast<int>(step - steps.begin());
}

}  // namespace

void GameEntryLoadingProcess::RegisterLoadingItems() {
  RegistryLoadingItem<LoadCfg>();
  RegistryLoadingItem<InitDataCollector>();
  RegistryLoadingItem<InitLeaderboard>();
  RegistryLoadingItem<LoadOthers>();
}

Routine GameEntryLoadingProcess::BeforeLoadingPanelProcess() {
  using Names = std::vector<std::string>;
  auto& assets = AssetsManager::Instance();
  auto& tables = CfgManager::Instance();
  auto& server = ServerManager::Instance();
  const Names registries{"CfgTableRegistry", "FontRegistry"}, preload{"Preload"};
  const Names firstTables{"I18N", "ServerConfig", "GlobalSetting"};
  const Names nextTables{"LevelInfo", "Tips", "EnemyInfo", "MultiChannelConfig"};

  Log::Info("{0}", VersionCode::Code());
  Device::KeepAwake(true);
  server.InitSessionID();
  co_await WaitFor(AssetsInfo::RequestNewestAssetVersion());
  co_await assets.LoadAssetsToCacheCoroutine<Asset>(registries);
  // These come ahead of the rest because the code below relies on early tables: texts for the view
  // models, settings for the server.
  co_await WaitFor(tables.Preload(firstTables));

  DataArchiveTypesChangedHistory::Init();
  GameDataTool::Init();
  ViewModelManager::RegisterViewModel<I18NVM>();
  ViewModelManager::RegisterViewModel<SettingInfoVM>();
  server.Init();
  GameDataTool::InitProfilerData();
  ProfilerManager::Instance().Init();

  co_await assets.LoadAssetsToCacheCoroutine<Asset>(preload);
  co_await WaitFor(tables.Preload(nextTables));

  // Has to be done before this routine ends, since the loading screen is opened through UIManager
  // right after it.
  UIManager::Init();
  FacebookManager::Instance().Init();
  FacebookManager::Instance().UseService(SignInView::MakeService());
  GoogleManager::Instance().Init();
  GoogleManager::Instance().UseService(SignInView::MakeService());
  // Told last, when all of the set-up above has run.
  GameStartSceneController::Instance().SetCompletedInit();
}

Routine GameEntryLoadingProcess::FinishLoading() {
  // Measured before the base closes the loading screen, so the player doesn't see the test run in
  // the new scene.
  co_await QualityTest();
  co_await CommonSceneLoadingProcess::FinishLoading();
}

// Once for each player: the result is kept in the settings.
Routine GameEntryLoadingProcess::QualityTest() {
  using namespace GameDataAttribute;
  if (GlobalInfos::Get(Setting_SetDefaultQuality)) co_return;
  // Kept so that the player's own lock can be put back after the test.
  const int frameLock = GlobalInfos::Get(Setting_FrameLock);
  GlobalInfos::Set(Setting_FrameLock, 2);  // lets it run as fast as it can
  const auto duration = static_cast<float>(GlobalSetting::Get().QualityTestDuration);
  std::vector<float> frames;
  // The step reads the frame that the body has just added, so back() is never called on an empty
  // list. With a duration of 1 and frames of 0.25 seconds, four are taken.
  for (float time = 0; time < duration; time += frames.back()) {
    frames.push_back(Time::Delta());
    co_await NextFrame();
  }
  GlobalInfos::Set(Setting_FrameLock, frameLock);

  const float average = FrameRateOf(std::move(frames));
  int level = average > 0 ? QualityLevel(average) : kUsualLevel;
  // The loading screen runs smoothly without a graphics card too, but no level with full detail does.
  if (!Picture::HasGraphicsCard()) level = std::min(level, kUsualLevel);
  Log::Info("Set Quality Level: {0}, Average FPS: {1}", level, static_cast<int>(average));
  QualityManager::Instance().SetDefaultQualityBundle(level, static_cast<int>(average));
  // Set only at the end, so a start that is broken off during the test measures again next time.
  GlobalInfos::Set(Setting_SetDefaultQuality, true);
}

}  // namespace game
