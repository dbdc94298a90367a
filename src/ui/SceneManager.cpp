/*
 * Chooses the scene to go to and hands the change to the registered loader. Changes pass through
 * Prepare, which makes the step for the new scene, turns the previous step into the one to leave,
 * and records the new scene and index before the loader is called. The way back from a level first
 * looks for a cut-scene, then for the ending, and otherwise leads to the level selection. The
 * loader must be registered before OnStart runs.
 */
#include "ui/SceneManager.h"

#include <stdexcept>

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/EditInfo.h"
#include "core/GlobalInfos.h"
#include "core/LevelRegistry.h"
#include "core/TimeManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/RunningLevel.h"

namespace game {

REGISTER_CLASS(SceneManager)

namespace {

// Relies on the timelines standing next to each other in the enum.
bool IsTimeline(SceneState scene) { return scene >= SceneState::Timeline1 && scene <= SceneState::Timeline6; }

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
      // Only levels keep the index they were given; the other scenes get a fixed negative one,
      // whatever was passed.
      return sceneIndex;
    default:
      return SceneIndex::Other;
  }
}

}  // namespace

void SceneManager::OnStart() { TryEnterFirstScene(); }

void SceneManager::TryEnterFirstScene() {
  const SceneState scene = isEditorMode ? SceneState::LevelEditorScene : SceneState::MainScene;
  s_loader.StartGame(isEditorMode, Prepare(scene, 0, {.LoadNewScene = !isEditorMode}));
}

void SceneManager::ChangeScene(SceneState newScene, int sceneIndex) { ChangeScene(newScene, sceneIndex, {}); }

void SceneManager::ChangeScene(SceneState newScene, int sceneIndex, CommonSceneLoadingParams params) {
  // Comes before the check, so the time scale is reset even if the change is then refused.
  TimeManager::Instance().ResetTimeScale();
  if (newScene == SceneState::None || newScene == SceneState::LevelEditorScene)
    throw std::invalid_argument(Format("Change scene from '{0}' to '{1}' is not valid. Please check.",
                                       ToText(currentScene), ToText(newScene)));
  // This overrides what the caller asked for.
  if (newScene == SceneState::FirstEnterScene || newScene == SceneState::EndingScene || IsTimeline(newScene))
    params.UseLoadingPanel = false;
  s_loader.ChangeScene(Prepare(newScene, sceneIndex, std::move(params)));
}

// From here on the game is on its way there.
CommonSceneLoadingParams SceneManager::Prepare(SceneState newScene, int sceneIndex,
                                               CommonSceneLoadingParams params) {
  // Goes first because it throws for a bad index: the step, index and scene then still describe
  // the old place.
  params.EnterSceneItem = s_loader.MakeStep(newScene, sceneIndex, CurSceneRes);
  // The old step is handed over to be left, and is empty on the first call.
  params.ExitSceneItem = std::exchange(m_step, params.EnterSceneItem);
  currentLevelIndex = IndexOf(newScene, sceneIndex);
  currentScene = newScene;
  return params;
}

void SceneManager::TryEnterLevelScene(int sceneIndex) {
  if (sceneIndex < 0) return;
  // Index 4 is a story level, and 20002 is the lesson at place 2. Past the last lesson it falls
  // back to the level selection, and a negative index does nothing.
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

void SceneManager::TryEnterLevelSelectingSecen() {
  if (EditInfo::Instance().isTerrainEditMode) {
    TimeManager::Instance().ResetTimeScale();
    // Goes to the loader directly because ChangeScene refuses the editor's scene; hence the time
    // scale is reset here as well.
    return s_loader.ChangeScene(Prepare(SceneState::LevelEditorScene, 0, {}));
  }
  const bool hasSeenEnding = GlobalInfos::Get(GameDataAttribute::IsViewEndTimeline);
  const bool hasPassedAll = GameDataTool::IsLevelPassed(GlobalSetting::Get().LastLevelID, false);
  // The cut-scene has already started a change, so a second one must not follow.
  if (ShowEndTimeline()) return;
  ChangeScene(hasPassedAll && !hasSeenEnding ? SceneState::EndingScene : SceneState::LevelSelectingScene);
}

// The cut-scene after the first pass of some levels.
bool SceneManager::ShowEndTimeline() {
  // Index 4 means level 5. It is worked out before ChangeScene, which replaces the current index.
  const int level = currentLevelIndex + 1;
  const RunningLevel& running = RunningLevel::Get();
  if (!GameDataTool::IsLevelPassed(level, false) || GameDataTool::IsViewedLevelEndTimeline(level) ||
      running.CurrentLevelMode != LevelMode::Easy)
    return false;
  std::string name;
  // If several rows name the level, the last one counts.
  for (const TimelineCutConfig& cut : CfgManager::GetTable<TimelineCutConfigTable>())
    if (cut.LevelID == running.StageID) name = cut.Name;
  const auto scene =
      static_cast<SceneState>(EnumInfoOf(static_cast<SceneState*>(nullptr)).ValueOf(name).value_or(0));
  // A name that is no SceneState has become None, so it ends here without a change.
  if (!IsTimeline(scene)) return false;
  ChangeScene(scene);
  // Marked only after the change was accepted; if ChangeScene throws, the cut-scene still counts
  // as unseen.
  GameDataTool::ViewLevelEndTimeline(level);
  return true;
}

void SceneManager::OnApplicationPause(bool paused) {
  if (!paused) return;
  GameDataTool::SaveSettingData();
  GameDataTool::SaveProfilerData();
  GameDataTool::Save(false);
}

}  // namespace game
