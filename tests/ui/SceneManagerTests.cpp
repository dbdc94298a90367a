/*
 * Runs the game on a GameStage and checks how SceneManager accepts, refuses or drops a change of
 * scene, and how the editor starts in its place. A change goes on over several frames, so the
 * tests wait for a view or a log line before they look at its end. Saved levels and flags are set
 * through GameDataTool before the change that reads them is asked for.
 */
#include "ui/SceneManager.h"

#include "core/EventManager_.h"
#include "core/TimeManager.h"
#include "core/events/ui/Loading.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "startup/CommonSceneLoadingProcess.h"
#include "tests/startup/GameStage.h"
#include "ui/screens/globe/LevelSelector.h"

using namespace game;
using Tool = GameDataTool;

TEST(SceneManager, KnowsTheWays) {
  GameStage stage;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  auto& scenes = SceneManager::Instance();
  EXPECT_EQ(scenes.SceneIndex(), SceneIndex::MainScene);

  // With 4 set here, the later check for 1 shows that a refused change still puts the time scale
  // back, though it leaves the scene index alone.
  TimeManager::Instance().SetTimeScaleFactor(4);
  for (const SceneState scene : {SceneState::None, SceneState::LevelEditorScene})
    EXPECT_THROW(scenes.ChangeScene(scene), std::invalid_argument);
  EXPECT_THROW(scenes.ChangeScene(SceneState::DareLevelScene, 30005), std::invalid_argument);
  EXPECT_EQ(scenes.SceneIndex(), SceneIndex::MainScene);
  EXPECT_EQ(TimeManager::Instance().ScaleFactor(), 1);
  scenes.TryEnterLevelScene(-5);
  EXPECT_EQ(scenes.SceneIndex(), SceneIndex::MainScene);

  scenes.TryEnterLevelScene(107);
  ASSERT_TRUE(stage.WaitFor("LevelTitleView"));
  // In a level the scene index is the level's own number.
  EXPECT_EQ(scenes.SceneIndex(), 107);
  EXPECT_EQ(LevelManager::Instance().RealLevelIndex(), 107);

  // The way back leads past a story, once.
  Tool::UnlockLevel(108);
  Tool::SetLevelScore(108, LevelMode::Easy, 1000, 10, false);
  scenes.TryEnterLevelSelectingSecen();
  // The index stays Other until the menu is up, while the story of 108 is marked as viewed at
  // once.
  EXPECT_EQ(scenes.SceneIndex(), SceneIndex::Other);
  EXPECT_TRUE(Tool::IsViewedLevelEndTimeline(108));
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));
  EXPECT_EQ(scenes.SceneIndex(), SceneIndex::LevelSelecting);
  scenes.TryEnterLevelScene(20777);  // no such lesson
  EXPECT_EQ(scenes.SceneIndex(), SceneIndex::LevelSelecting);
}

TEST(SceneManager, AChangeMayBeOvertakenByTheNext) {
  GameStage stage;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  auto& scenes = SceneManager::Instance();
  Tool::SetSmashState(1, 1);  // the globe shows that, and flies to a level
  scenes.ChangeScene(SceneState::EndingScene);
  stage.Run(0.1);
  scenes.ChangeScene(SceneState::LevelSelectingScene);
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));
  stage.Run(0.5);
  LevelSelector::Instance().SelectLevel(200, nullptr);
  EXPECT_FALSE(UIManager::CheckIsUIInputActive());
  // The selector has switched input off when the scene is left, so the change has to give it back.
  scenes.ChangeScene(SceneState::MainScene);
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  stage.Run(0.5);
  EXPECT_TRUE(UIManager::CheckIsUIInputActive());
  EXPECT_FALSE(FindComponent<CommonSceneLoadingProcess>());
}

TEST(SceneManager, StartsTheEditorInPlaceOfTheGame) {
  GameStage stage;
  SceneManager::Instance().isEditorMode = true;
  std::string last;
  EventManager_::Instance().AddEventListener<UIEvent::LoadingContents>(
      [&](const UIEvent::LoadingContents& event) {
        last = Format("{0} of {1}", event.currentIndex, event.totalCount);
      });
  EXPECT_TRUE(stage.RunUntil([&] { return stage.Logged("The editor is ready"); }, 30));
  // Each event overwrites the text, so this compares the last step reported.
  EXPECT_EQ(last, "7 of 7");
  EXPECT_EQ(SceneManager::Instance().SceneIndex(), SceneIndex::Other);
}
