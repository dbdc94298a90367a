/*
 * Drives the tools of the prototype's level editor as its user would, by simulated mouse input and
 * by the events through which the tools talk to each other. ToolStage sets up camera, views and
 * editor, paves a small map and puts the enemy tool in hand. DispatchEvent hands back the answer
 * of a tool, or nothing where no active tool replies. Input and removals take effect in a step of
 * the stage, so the tests step before they look.
 */
#include "core/assets/AssetsManager.h"
#include "editor/prototype/LevelEditor.h"
#include "editor/prototype/tools/CursorTool.h"
#include "editor/prototype/tools/EnemyTool.h"
#include "editor/prototype/tools/MapTool.h"
#include "editor/prototype/tools/TileBrushTool.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "story/cameras/CameraController.h"
#include "tests/editor/prototype/PrototypeStage.h"
#include "ui/UIManager.h"

namespace game::prototype {

namespace {

constexpr Int2 kStartCell{1, 0}, kGoalCell{1, 3};

// A road from a start tile to a goal, and the enemy tool in hand.
struct ToolStage : PrototypeStage {
  LevelEditor& editor = LevelEditor::Instance();
  ToolStage() {
    // Click looks up the main camera to turn cells into screen points, so a camera with this tag
    // must exist.
    SceneObject& camera = SceneObject::Create("Main Camera");
    camera.SetTag("MainCamera");
    camera.Add<Camera>();
    AssetsManager::Instance().GetAsset<DataAsset>("UIViewRegistry");
    UIManager::Init();
    CameraController::Instance().Init();
    editor.Init(3, 4);
    for (const Int2 cell : Map().Grids.Cells()) Map().AddTileToMap(kRoad, cell, 0, true);
    Map().AddTileToMap(kStart, kStartCell, 0, true);
    Map().AddTileToMap(kGoal, kGoalCell, 0, true);
    editor.SetToolActive<EnemyTool>(true);
    Step();
  }
  // Looks the map up afresh on each call, because another size replaces the object; a reference
  // must not be kept across that. The type is qualified, as the stage's own Terrain() would hide
  // it.
  prototype::Terrain& Map() { return *editor.Tool<MapTool>().terrain; }
  void Click(Int2 cell) {
    Input::MovePointer(Camera::Main()->WorldToScreen(Map().GridIndex2Position(cell)).XY());
    // Press, release, and one more step in which the mouse state falls back to Null, so that the
    // next click starts clean.
    for (const bool isDown : {true, false, false}) {
      Input::SetButton(0, isDown);
      Step();
    }
  }
  // Takes the outer answer for granted, so the enemy tool must be active. What is returned may
  // itself be empty, when the start tile has no entry in the current round.
  static auto StartInfo() { return *ATool::DispatchEvent(ToolEvent::EnemyTool_GetEnemyGenInfo, kStartCell); }
};

}  // namespace

TEST(PrototypeTools, OnlyAShortAndStillPressIsAClick) {
  ToolStage stage;
  // Seconds held, way moved as a share of the screen's width, and the state on release. The bounds
  // lie between 0.2 and 0.5 seconds and between 4 and 6 percent of the width; passing either one
  // is enough to lose the click.
  const std::tuple<float, float, MouseState> cases[] = {
      {0.2f, 0.04f, MouseState::Click}, {0.2f, 0.06f, MouseState::ButtonUp}, {0.5f, 0, MouseState::ButtonUp}};
  const auto state = [] { return ATool::DispatchEvent(ToolEvent::CursorTool_GetMouseState, 0); };
  for (const auto& [seconds, way, end] : cases) {
    Input::MovePointer({});
    Input::SetButton(0, true);
    stage.Step();
    EXPECT_EQ(state(), MouseState::ButtonDown);
    stage.Run(seconds);
    EXPECT_EQ(state(), MouseState::Drag);
    Input::MovePointer({way * static_cast<float>(Screen::Size().x), 0});
    Input::SetButton(0, false);
    stage.Step();
    EXPECT_EQ(state(), end) << seconds << " " << way;
    stage.Step();
    // The state of the release lasts for one step only.
    EXPECT_EQ(state(), MouseState::Null);
  }
}

TEST(PrototypeTools, ATestSilencesThemAndEditingBringsTheSameBack) {
  ToolStage stage;
  stage.editor.SwitchEditorMode(EditorMode::Test);
  // No tool answers during a test, so the result is empty rather than a size.
  EXPECT_FALSE(ATool::DispatchEvent(ToolEvent::MapTool_GetMapSize));
  EXPECT_FALSE(stage.Map().MapRoot->IsActive());
  stage.editor.SwitchEditorMode(EditorMode::Edit);
  EXPECT_EQ(ATool::DispatchEvent(ToolEvent::MapTool_GetMapSize), (Int2{3, 4}));
  // The tool that was in hand before the test comes back, and no other is switched on in its
  // place.
  EXPECT_TRUE(stage.editor.Tool<EnemyTool>().IsActive());
  EXPECT_FALSE(stage.editor.Tool<TileBrushTool>().IsActive());
}

TEST(PrototypeTools, SavingTellsTheMapBeforeTheRounds) {
  ToolStage stage;
  // Drops what the setup has logged, so that only the two entries of saving remain to compare.
  stage.TakeLog();
  EventManager::Instance().DispatchEvent(ToolEvent::SaveData);
  EXPECT_THAT(
      stage.TakeLog(LogLevel::Info),
      testing::ElementsAre(stage.Map().ToString(), stage.editor.Tool<EnemyTool>().GetRoundData().ToString()));
}

TEST(PrototypeTools, AnotherSizeReplacesTheMap) {
  ToolStage stage;
  // The Ref becomes empty once its object is destroyed, which shows that the old map is really
  // gone and not just replaced.
  const Ref<SceneObject> old = stage.Map().MapRoot;
  // The size it already has changes nothing and answers false.
  EXPECT_EQ(ATool::DispatchEvent(ToolEvent::MapTool_SetMapSize, 3, 4), false);
  EXPECT_EQ(ATool::DispatchEvent(ToolEvent::MapTool_SetMapSize, 2, 2), true);
  stage.Step();
  EXPECT_FALSE(old);
}

TEST(PrototypeTools, RoundsComeAndGoAroundTheCurrentOne) {
  using namespace ToolEvent;
  ToolStage stage;
  const auto intervals = [&] { return stage.editor.Tool<EnemyTool>().GetRoundData().roundIntervals; };
  // The only round cannot be removed: with the two inserted below there are three.
  ATool::DispatchEvent(EnemyTool_RemoveRound);
  ATool::DispatchEvent(EnemyTool_SetCurrRoundInterval, 1);
  // False inserts behind the current round and true before it, and the new round becomes the
  // current one. So 1 grows to 1, 2 and then to 1, 3, 2.
  ATool::DispatchEvent(EnemyTool_InsertRound, false);
  ATool::DispatchEvent(EnemyTool_SetCurrRoundInterval, 2);
  ATool::DispatchEvent(EnemyTool_InsertRound, true);
  ATool::DispatchEvent(EnemyTool_SetCurrRoundInterval, 3);
  EXPECT_EQ(intervals(), (std::vector<float>{1, 3, 2}));
  // Removing the 3 makes the round that moves up current. Removing the 2, the last in line, falls
  // back to the one before it, and rounds are numbered from 1.
  ATool::DispatchEvent(EnemyTool_RemoveRound);
  EXPECT_EQ(ATool::DispatchEvent(EnemyTool_GetCurrRoundInterval), 2);
  ATool::DispatchEvent(EnemyTool_RemoveRound);
  EXPECT_EQ(ATool::DispatchEvent(EnemyTool_GetCurrRound), 1);
}

TEST(PrototypeTools, AGoalIsPickedAndGoesWithItsTile) {
  using namespace ToolEvent;
  ToolStage stage;
  // The goal is meant for the start tile that was clicked last, so a start must be selected
  // beforehand.
  const auto pick = [&](Int2 cell) {
    ATool::DispatchEvent(EnemyTool_SelectingTargetPoint);
    stage.Click(cell);
  };
  stage.Click(kStartCell);
  pick(kGoalCell);
  EXPECT_FALSE(stage.StartInfo()) << "nobody leaves that tile in this round";
  ATool::DispatchEvent(EnemyTool_AddEnemyGenInfo, kStartCell);
  // A plain road is no goal, and the target stays unset.
  pick({0, 0});
  EXPECT_EQ(stage.StartInfo()->Target, Vector2IntExt::Null);
  pick(kGoalCell);
  EXPECT_EQ(stage.StartInfo()->Target, kGoalCell);

  // Clearing the goal's tile unsets the target but keeps the entry; clearing the start tile below
  // removes the entry and the selection as well.
  ATool::DispatchEvent(MapTool_ClearTile, stage.Map().GridIndex2Position(kGoalCell));
  EXPECT_EQ(stage.StartInfo()->Target, Vector2IntExt::Null);
  ATool::DispatchEvent(MapTool_ClearTile, stage.Map().GridIndex2Position(kStartCell));
  stage.Step();
  EXPECT_FALSE(stage.StartInfo());
  EXPECT_EQ(ATool::DispatchEvent(EnemyTool_GetCurrentStartPointIndex), Vector2IntExt::Null);
}

}  // namespace game::prototype
