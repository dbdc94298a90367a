/*
 * Decides which scene comes next and starts the process that loads it. The entry points pick a
 * SceneState and, for levels, an index; ChangeScene then joins the exit step of the current scene
 * with a new enter step and hands both to a loading process on an object of its own. currentScene
 * and currentLevelIndex describe the scene last asked for, and later decisions rest on them.
 * TryEnterLevelSelectingSecen puts a story cut-scene or the ending before the level selection when
 * one is due.
 */
#include "startup/scenes/SceneManager.h"

#include <stdexcept>

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/LevelRegistry.h"
#include "core/TimeManager.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "startup/CommonSceneLoadingProcess.h"
#include "startup/GameEntryLoadingProcess.h"
#include "startup/LevelEditorEntryLoadingProcess.h"
#include "startup/scenes/LevelSceneItems.h"
#include "startup/scenes/MenuSceneItems.h"

namespace game {

REGISTER_CLASS(SceneManager)

namespace {

// Needs Timeline1 to Timeline6 to stand together in the enum, with no other kind between them.
bool IsTimeline(SceneState scene) { return scene >= SceneState::Timeline1 && scene <= SceneState::Timeline6; }

// Levels keep the index they are given, the other kinds have a fixed one: 6 stays 6 for a normal
// level, while the ending gives Other whatever is passed.
int IndexOf(SceneState scene, int sceneIndex) {
  switch (scene) {
    case SceneState::MainScene:
      return SceneIndex::MainScene;
    case SceneState::LevelSelectingScene:
      return SceneIndex::LevelSelecting;
    case SceneState::FirstEnterScene:
      return SceneIndex::FirstEnter;
    case SceneState::TutorialLevelScene:
    case SceneState::NormalLevelScene:
    case SceneState::DareLevelScene:
      return sceneIndex;
    default:
      return SceneIndex::Other;
  }
}

}  // namespace

// Exit steps are made once and used again at each change, unlike enter steps, which MakeStep
// creates anew.
SceneManager::SceneManager()
    : CurSceneRes(std::make_shared<std::set<std::string>>()),
      exitSceneProcessItems{
          {SceneState::MainScene, std::make_shared<MainSceneProcessItem>()},
          {SceneState::LevelSelectingScene, std::make_shared<LevelSelectingSceneProcessItem>()},
          {SceneState::TutorialLevelScene, std::make_shared<TutorialLevelSceneProcessItem>()},
          {SceneState::NormalLevelScene, std::make_shared<LevelSceneProcessItem>()},
          {SceneState::DareLevelScene, std::make_shared<DareLevelSceneProcessItem>()},
          {SceneState::FirstEnterScene, std::make_shared<FirstEnterGameSceneProcessItem>()},
          {SceneState::EndingScene, std::make_shared<EndingSceneProcessItem>()},
          {SceneState::LevelEditorScene, std::make_shared<LevelEditorSceneProcessItem>()},
      } {
  // One object is enough for the timelines, as their exit step uses no field.
  const auto timeline = std::make_shared<TimelineProcessItem>();
  for (int scene = static_cast<int>(SceneState::Timeline1); IsTimeline(static_cast<SceneState>(scene));
       ++scene)
    exitSceneProcessItems[static_cast<SceneState>(scene)] = timeline;
}

SceneManager::~SceneManager() = default;

void SceneManager::OnStart() { TryEnterFirstScene(); }

template <class TProcess>
void SceneManager::EnterScene(CommonSceneLoadingParams params) {
  SceneObject::Create(ClassOf<TProcess>().fullName).template Add<TProcess>().StartLoading(std::move(params));
}

void SceneManager::TryEnterFirstScene() {
  CommonSceneLoadingParams params;
  currentScene = isEditorMode ? SceneState::LevelEditorScene : SceneState::MainScene;
  // The 0 plays no part for either of these kinds.
  currentLevelIndex = IndexOf(currentScene, 0);
  params.LoadNewScene = !isEditorMode;
  if (isEditorMode) {
    params.EnterSceneItem = std::make_shared<LevelEditorSceneProcessItem>(CurSceneRes);
    EnterScene<LevelEditorEntryLoadingProcess>(std::move(params));
  } else {
    params.EnterSceneItem = std::make_shared<MainSceneProcessItem>(CurSceneRes);
    EnterScene<GameEntryLoadingProcess>(std::move(params));
  }
}

// None for kinds that can't be entered.
std::shared_ptr<ASceneProcessItem> SceneManager::MakeStep(SceneState scene, int sceneIndex) const {
  switch (scene) {
    case SceneState::MainScene:
      return std::make_shared<MainSceneProcessItem>(CurSceneRes);
    case SceneState::LevelSelectingScene:
      return std::make_shared<LevelSelectingSceneProcessItem>(CurSceneRes);
    case SceneState::TutorialLevelScene:
      return std::make_shared<TutorialLevelSceneProcessItem>(sceneIndex, CurSceneRes);
    case SceneState::NormalLevelScene:
      return std::make_shared<LevelSceneProcessItem>(sceneIndex, CurSceneRes);
    case SceneState::DareLevelScene:
      return std::make_shared<DareLevelSceneProcessItem>(sceneIndex, CurSceneRes);
    case SceneState::FirstEnterScene:
      return std::make_shared<FirstEnterGameSceneProcessItem>(CurSceneRes);
    case SceneState::EndingScene:
      return std::make_shared<EndingSceneProcessItem>(CurSceneRes);
    // Comes before the test for timelines below, which would give this kind a scene of its own
    // name and index 0.
    case SceneState::Timeline6:
      return std::make_shared<TimelineProcessItem>(CurSceneRes, "Timeline5", 1);
    default:
      break;
  }
  if (IsTimeline(scene)) return std::make_shared<TimelineProcessItem>(CurSceneRes, ToText(scene), 0);
  return nullptr;
}

void SceneManager::ChangeScene(SceneState newScene, int sceneIndex) { ChangeScene(newScene, sceneIndex, {}); }

void SceneManager::ChangeScene(SceneState newScene, int sceneIndex, CommonSceneLoadingParams params) {
  TimeManager::Instance().ResetTimeScale();
  // Must look at currentScene before the end of this method replaces it.
  params.ExitSceneItem = exitSceneProcessItems[currentScene];
  params.EnterSceneItem = MakeStep(newScene, sceneIndex);
  // Thrown before the current scene and index change, so they still fit the scene that is there.
  // The level editor, for instance, has no step here.
  if (!params.EnterSceneItem)
    throw std::invalid_argument(Format("Change scene from '{0}' to '{1}' is not valid. Please check.",
                                       ToText(currentScene), ToText(newScene)));
  // These cut-scenes go without the loading panel; for the rest the caller's choice stands.
  if (newScene == SceneState::FirstEnterScene || newScene == SceneState::EndingScene || IsTimeline(newScene))
    params.UseLoadingPanel = false;
  currentLevelIndex = IndexOf(newScene, sceneIndex);
  EnterScene<CommonSceneLoadingProcess>(std::move(params));
  currentScene = newScene;
}

// A negative index changes nothing. Indexes from Tutorial up are lessons: with a LevelCount() of 3
// the offsets 0 to 2 are valid, and offset 3 leads to the level selection.
void SceneManager::TryEnterLevelScene(int sceneIndex) {
  if (sceneIndex < 0) return;
  if (sceneIndex < SceneIndex::Tutorial)
    ChangeScene(SceneState::NormalLevelScene, sceneIndex);
  else if (sceneIndex - SceneIndex::Tutorial < TutorialLevelRegistry::Instance().LevelCount())
    ChangeScene(SceneState::TutorialLevelScene, sceneIndex);
  else
    ChangeScene(SceneState::LevelSelectingScene);
}

void SceneManager::EnterDareLevelScene(int sceneIndex) {
  ChangeScene(SceneState::DareLevelScene, sceneIndex);
}

// A level's own cut-scene goes first. If the ending is due as well, it waits for a later call.
void SceneManager::TryEnterLevelSelectingSecen() {
  const bool hasSeenEnding = GlobalInfos::Get<bool>(GameDataAttribute::IsViewEndTimeline);
  const bool hasPassedAll = GameDataTool::IsLevelPassed(GlobalSetting::Get().LastLevelID, false);
  if (ShowEndTimeline()) return;
  ChangeScene(hasPassedAll && !hasSeenEnding ? SceneState::EndingScene : SceneState::LevelSelectingScene);
}

// The cut-scene after the first pass of some levels.
bool SceneManager::ShowEndTimeline() {
  // Level numbers count from 1: index 6 is level 7.
  const int level = currentLevelIndex + 1;
  auto& levels = LevelManager::Instance();
  if (!GameDataTool::IsLevelPassed(level, false) || GameDataTool::IsViewedLevelEndTimeline(level) ||
      levels.CurrentLevelMode != LevelMode::Easy)
    return false;
  std::string name;
  // The loop runs to its end, so the last matching record wins.
  for (const TimelineCutConfig& cut : CfgManager::GetTable<TimelineCutConfigTable>())
    if (cut.LevelID == levels.CurrentLevelIndex()) name = cut.Name;
  // The null pointer only carries the type of the enum. A name that is no SceneState becomes 0 and
  // has to pass the range test like any other value.
  const auto scene =
      static_cast<SceneState>(EnumInfoOf(static_cast<SceneState*>(nullptr)).ValueOf(name).value_or(0));
  if (!IsTimeline(scene)) return false;
  ChangeScene(scene);
  // This mark keeps the cut-scene from being shown again for the same level.
  GameDataTool::ViewLevelEndTimeline(level);
  return true;
}

void SceneManager::OnApplicationPause(bool paused) {
  if (!paused) return;
  // Saved at the pause, since a mobile system may end a paused program without another call.
  GameDataTool::SaveSettingData();
  GameDataTool::SaveProfilerData();
  GameDataTool::Save(false);
}

}  // namespace game
