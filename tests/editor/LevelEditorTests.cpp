// The editor's scene as a designer uses it. tests/scripts/editor.txt and editor-tools.txt go through all
// tools.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/EditInfo.h"
#include "editor/TerrainEditManager.h"
#include "editor/terrain/LevelCheck.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Scene.h"
#include "engine/assets/WrittenAssets.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "engine/script/PlayScript.h"
#include "tests/startup/GameStage.h"

namespace game {

namespace {

// Fixture that starts the editor scene on its own disk and server and works it through script
// lines. Hand supplies the steps that move time on while a script is waiting.
struct LevelEditor : testing::Test, Hand {
  // The disk, the tables and the server's address are in place before the scene is activated. The
  // wait for the New button keeps a test from clicking before the panel is there.
  LevelEditor() {
    SaveFiles::Use(&disk);
    UseGameTables();
    server = std::make_unique<GameServer>(Application::DataFolder() + "/server");
    ServerManager::Instance().UseAddress(server->Address());
    Await(Scene::Load("LevelEditor"))->Activate();
    Play("wait-for widget LevelPanel/Buttons/New 30\nwait 3");
  }
  ~LevelEditor() override {
    // The world goes first, while the disk it may still use is in place. SaveFiles holds a pointer
    // to a member, so it has to be released before the members are destroyed.
    World::Get().Reset();
    SaveFiles::Use(nullptr);
  }
  void Play(const std::string& lines) {
    const Task<> script = PlayScript::Play(lines, "test");
    while (!script.IsDone()) Step();
    // The result is taken only once the script is done, as the loop above is what drives it.
    script.Result();
  }
  // Rows go into WidthInputText and columns into HeightInputText: MakeMap(7, 9) has cells from (0,
  // 0) to (6, 8). New is clicked once, so with unsaved work on the map this merely raises the
  // question and a second click has to follow. The level number is left at 900.
  void MakeMap(int rows, int columns) {
    Play(
        Format("click LevelPanel/Level/LevelInputText\ntype 900\nclick WidthInputText\ntype {0}\n"
               "click HeightInputText\ntype {1}\nclick LevelPanel/Buttons/New\nwait 1",
               rows, columns));
  }
  void ExpectToCloseWhenAskedTwice() {
    // In the first round two immediate requests must leave the count at 0. After half a second the
    // next pair is the answer, and the count must be exactly 1, so its second request adds
    // nothing.
    for (const bool ends : {false, true}) {
      for (int click = 0; click < 2; ++click) Device::Quit();  // a double click is no answer
      EXPECT_EQ(Device::Requests().quits, ends);
      Play("wait 0.5");
    }
  }
  static Vec3 View() { return Camera::Main()->GetTransform().Position(); }

  GameStage::Disk disk;
  std::unique_ptr<GameServer> server;
};

}  // namespace

// Cell (2, 3) gets a road and a decorative wall, and cell (2, 5) only a road. That is why LocalID
// is shown for the first and gone after marking the second.
TEST_F(LevelEditor, SavesWhatWasAppliedAndShowsTheFieldsOfTheMarkedTile) {
  MakeMap(7, 9);
  Play(
      "click Palette/Road_0\nedit-cell 2 3\nedit-cell 2 5\nclick ModeBar/DecorativeWall\n"
      "click Palette/DecorativeWall_1\nedit-cell 2 3\nclick ToolBar/Select\nedit-cell 2 3\nwait 0.3");
  EXPECT_TRUE(FindObject("LocalID"));
  Play("click OperationBar/Rotate\nclick LevelPanel/Buttons/Save\nedit-cell 2 5\nwait 0.3");
  EXPECT_FALSE(FindObject("LocalID"));
  // The last number of a tile is its turn. Rotate was clicked without being applied, so the wall
  // is saved as 1_1_0 and not with a new angle.
  EXPECT_THAT(Assets::Load<TextAsset>("TerrainData/Level900.csv")->text, testing::HasSubstr("3_0_0 1_1_0_("));
}

TEST_F(LevelEditor, SavesUnderTheTypedNumberAndReplacesAnotherMapOnlyWhenAskedTwice) {
  MakeMap(1, 1);
  Play("click Palette/Road_0\nedit-cell 0 0\nclick LevelPanel/Level/LevelInputText\ntype 201");
  // A new map that is refused for its size doesn't make this one that of the level.
  Play("click WidthInputText\ntype 999\nclick LevelPanel/Buttons/New\nclick LevelPanel/Buttons/New\nwait 1");
  // The game has a map for 201 already, so the first click on Save only asks and no written file
  // appears. The second click writes it.
  for (const bool isReplaced : {false, true}) {
    Play("click LevelPanel/Buttons/Save\nwait 1");
    EXPECT_EQ(WrittenAssets::Exists("TerrainData/Level201.csv"), isReplaced);
  }
  // The map was made as level 900, but the number typed at the time of saving decides the file.
  EXPECT_FALSE(Assets::Exists("TerrainData/Level900.csv"));
  EXPECT_EQ(Assets::Load<TextAsset>("TerrainData/Level201.csv")->text, "3_0_0");

  Assets::WriteBuiltIn("Editor/TerrainEditDare/DareLevel201.csv", "3_1_0");
  // The same question guards the dare map: after the first click the old 3_1_0 is still read,
  // after the second the drawn 3_0_0.
  for (const char* map : {"3_1_0", "3_0_0"}) {
    Play("click LevelPanel/Buttons/SaveDare\nwait 1");
    EXPECT_EQ(TerrainDataSaver::ReadDare(201), map);
  }
}

TEST_F(LevelEditor, AMapThatCantBeWrittenStaysUnsaved) {
  MakeMap(1, 1);
  // A directory with the file's name stands in the way of the write, and the entry inside keeps it
  // from being replaced as an empty one could be.
  std::filesystem::create_directories(Application::DataFolder() + "/assets/TerrainData/Level901.csv/taken");
  Play(
      "click Palette/Road_0\nedit-cell 0 0\nclick LevelPanel/Level/LevelInputText\ntype 901\n"
      "click LevelPanel/Buttons/Save\nexpect text TipView \"Map 901 couldn't be saved\"");
  const auto& editor = TerrainEditManager::Instance();
  EXPECT_TRUE(editor.HasUnsavedWork());
  // A failed save must not adopt the typed number either, or the editor would count as showing
  // level 901.
  EXPECT_EQ(editor.Level, 900);
}

TEST_F(LevelEditor, AQuickStrokeOfTheBrushLeavesNoGaps) {
  MakeMap(7, 9);
  Play("click ToolBar/Brush\nclick Palette/Road_0");
  auto& editor = TerrainEditManager::Instance();
  // The pointer is seen at just two cells with the button held throughout, so the brush has to
  // fill in what lies between.
  for (const Int2 cell : {Int2{2, 1}, Int2{5, 7}}) {
    Input::MovePointer(
        Camera::Main()->WorldToScreen(editor.Tiles[cell]->TilePosition + Vec3::Up() * 0.5f).XY());
    Input::SetButton(0, true);
    Step();
  }
  Input::SetButton(0, false);
  Step();
  int drawn = 0;
  for (const Int2 cell : editor.Tiles.Cells()) drawn += editor.TopTile(cell) != nullptr;
  // From (2, 1) to (5, 7) are 3 steps along rows and 6 along columns. With steps over edges only,
  // that is 9 steps and so 10 cells.
  EXPECT_EQ(drawn, 10) << "each has an edge in common with the next";
}

TEST_F(LevelEditor, AStrokeAlongTheRoadBuildsOneRowOfWalls) {
  Play(
      "click LevelPanel/Level/LevelInputText\ntype 201\nclick LevelPanel/Buttons/Load\nwait 1\n"
      "click ToolBar/Brush\nclick ModeBar/NormalWall\nclick Palette/NormalWall_0");
  auto& editor = TerrainEditManager::Instance();
  const auto walls = [&] {
    std::vector<Int2> found;
    for (const Int2 cell : editor.Tiles.Cells())
      if (editor.HasWall(cell)) found.push_back(cell);
    return found;
  };
  // The loaded map has walls of its own, so the new ones are counted on top of these.
  const size_t before = walls().size();
  const auto stroke = [&](float side, const std::vector<float>& columns) {
    for (const float column : columns) {
      // Points are measured from cell (9, 0): column runs along x, side along z, and 0.5 up is the
      // top of the floor. Fractions such as 2.4 give several pointer positions within one cell.
      const Vec3 floor = editor.Tiles[{9, 0}]->TilePosition + Vec3(column, 0.5f, side);
      Input::MovePointer(Camera::Main()->WorldToScreen(floor).XY());
      Input::SetButton(0, true);
      Step();
    }
    Input::SetButton(0, false);
    Step();
  };
  const auto expectOneRow = [&](const char* what) {
    // Columns 2 to 5 make four walls. More would mean that the stroke strayed into another row
    // after hitting a hill or a fresh wall.
    EXPECT_EQ(walls().size(), before + 4) << what;
    for (int column = 2; column <= 5; ++column) {
      EXPECT_TRUE(editor.HasWall({9, column})) << what << column;
      // Taking the walls away brings the count back to what the next stroke starts from.
      editor.DeleteTile({9, column}, TileLayer::Upper);
    }
  };
  // The hill before the road doesn't hide its near side, nor do the new walls hide the rest of it.
  for (const float side : {-0.3f, 0.3f}) {
    stroke(side, {2, 2.4f, 2.8f, 3.2f, 3.6f, 4, 4.4f, 4.8f, 5});
    expectOneRow("slowly ");
  }
  // A single wall at column 3 is built first. The quick stroke then passes over it and jumps from
  // 3 to 5, so column 4 must be filled in and the existing wall must not divert the row.
  stroke(0, {3});
  stroke(0, {2, 3, 5});
  expectOneRow("quickly over a wall ");
}

TEST_F(LevelEditor, TheSandboxTakesTheCellThatIsSeenBehindAHill) {
  Play(
      "click LevelPanel/Level/LevelInputText\ntype 201\nclick LevelPanel/Buttons/Load\nwait 1\n"
      "click LevelPanel/Buttons/TrapTest\nclick Info_EnemyBornPoint/Button");
  const Vec3 floor = TerrainEditManager::Instance().Tiles[{3, 0}]->TilePosition + Vec3::Up() * 0.5f;
  Input::MovePointer(Camera::Main()->WorldToScreen(floor).XY());
  // Pressing and releasing take a step each, which makes a whole click of them.
  for (const bool isDown : {true, false}) {
    Input::SetButton(0, isDown);
    Step();
  }
  Play("expect text Info_EnemyBornPoint/Button 3,0");
}

TEST_F(LevelEditor, ThePanelsLieBelowTheLoadingScreen) {
  // FromTop lists the canvases from the uppermost down, so the last one is the lowest.
  EXPECT_EQ(Canvas::FromTop().back(), FindObject("Canvas")->Get<Canvas>());
}

TEST_F(LevelEditor, StaysAsItWasBehindTheSandbox) {
  MakeMap(7, 9);
  Play(
      "click ToolBar/Brush\nclick Palette/Road_0\npaint 1 0 4 7\nclick LevelPanel/Buttons/TrapTest\n"
      "click Info_EnemyBornPoint/Button\nedit-cell 4 8\nexpect text Info_EnemyBornPoint/Button 4,8\n"
      "click FunctionPanel/Button_Back\nwait 1");
  // Taken after coming back from the sandbox, so that a brush stroke made from here on must leave
  // the camera where it is.
  const Vec3 before = View();
  Play("paint 5 3 5 7\nwait 1");
  EXPECT_LT(Distance(View(), before), 0.01f) << "the brush drags the view";
  // The painted map is unsaved, so the click on New in here only asks. The click that opens the
  // next script confirms it, and the sandbox must then have forgotten cell 4,8.
  MakeMap(4, 4);
  Play(
      "click LevelPanel/Buttons/New\nwait 1\nclick LevelPanel/Buttons/TrapTest\nwait 0.3\nexpect text "
      "Info_EnemyBornPoint/Button choose");
}

TEST_F(LevelEditor, GivesTheGamesOwnMapBack) {
  // Loads the text anew at each call, so it follows whether the written map or the game's own is
  // in force.
  const auto text = [] { return Assets::Load<TextAsset>("TerrainData/Level201.csv")->text; };
  const std::string original = text();
  // A map of one cell makes it easy to tell by its size which of the two is loaded.
  Assets::Write("TerrainData/Level201.csv", "3_0_0");
  Play("click LevelPanel/Level/LevelInputText\ntype 201\nclick LevelPanel/Buttons/Load\nwait 1");
  EXPECT_EQ(TerrainEditManager::Instance().currentSize(), (Int2{1, 1}));
  // The first click on Original asks, and the save cancels that. The next two clicks come too
  // close together to be question and answer, so the size is still 1 by 1.
  Play("click LevelPanel/Buttons/Original\nwait 1\nclick LevelPanel/Buttons/Save\nwait 1");
  Play("click LevelPanel/Buttons/Original\nclick LevelPanel/Buttons/Original\nwait 1");
  EXPECT_EQ(TerrainEditManager::Instance().currentSize(), (Int2{1, 1}))
      << "a save takes the question back, and a double click is no answer";
  // After a second's wait this click counts as the answer to the question still open.
  Play("click LevelPanel/Buttons/Original\nwait 1");
  EXPECT_GT(TerrainEditManager::Instance().currentSize().x, 1);
  EXPECT_EQ(text(), original);

  // That of another level leaves what is being drawn.
  Assets::Write("TerrainData/Level104.csv", "3_0_0");
  // Deleting a tile leaves unsaved work on level 201, which giving back the map of level 104 must
  // not touch.
  TerrainEditManager::Instance().DeleteTile({3, 0}, TileLayer::Base);
  Play("click LevelPanel/Level/LevelInputText\ntype 104");
  // The first click leaves the written file in place, the second removes it.
  for (const bool exists : {true, false}) {
    Play("click LevelPanel/Buttons/Original\nwait 1");
    EXPECT_EQ(WrittenAssets::Exists("TerrainData/Level104.csv"), exists);
  }
  EXPECT_TRUE(TerrainEditManager::Instance().HasUnsavedWork());
}

TEST_F(LevelEditor, DiscardsUnsavedWorkOnlyWhenAskedTwice) {
  MakeMap(2, 2);
  Play("click Palette/Road_0\nedit-cell 0 0");
  Play("click LevelPanel/Level/LevelInputText\ntype 201");
  // A question is answered only by the same button: Load after New asks afresh, and so does New
  // after Load. The drawn road must outlast all three clicks.
  for (const char* button : {"New", "Load", "New"})
    Play(Format("click LevelPanel/Buttons/{0}\nwait 0.5\nexpect cell 0 0 3_0_0", button));
  // This New follows another New, so it confirms and clears the cell.
  Play("click LevelPanel/Buttons/New\nwait 0.5\nexpect cell 0 0 \"\"");
  Play("click LevelPanel/Buttons/Load\nwait 1");
  EXPECT_GT(TerrainEditManager::Instance().currentSize().x, 2) << "an empty map needs no question";
}

TEST_F(LevelEditor, ClosesWithUnsavedWorkOnlyWhenAskedTwice) {
  MakeMap(2, 2);
  Play("click Palette/Road_0\nedit-cell 0 0\nclick LevelPanel/Buttons/TrapTest\nwait 0.5");
  ExpectToCloseWhenAskedTwice();
}

TEST_F(LevelEditor, ClosesATestPlayWithUnsavedWorkOnlyWhenAskedTwice) {
  MakeMap(2, 2);
  Play(
      "click Palette/Road_0\nedit-cell 0 0\nclick LevelPanel/Level/LevelInputText\ntype 201\n"
      "click LevelPanel/Buttons/Test\nwait 0.5\nclick LevelPanel/Buttons/Test\nwait-for view GamingPanel 60");
  ExpectToCloseWhenAskedTwice();
}

TEST_F(LevelEditor, ToolsActOnTheWallThatIsSeen) {
  MakeMap(7, 9);
  Play(
      "click Palette/Road_0\nclick ToolBar/Brush\npaint 2 2 4 5\nclick ModeBar/NormalWall\n"
      "click Palette/NormalWall_0\npaint 3 3 3 3\nclick ToolBar/Eraser");
  // The top of the floor is at 0.5 and that of the wall at 1.5. An offset of 0.4 stays within the
  // half cell of 0.5, so near the wall's corner the same cell must be found.
  const Vec3 top = TerrainEditManager::Instance().Tiles[{3, 3}]->TilePosition + Vec3::Up() * 1.5f;
  for (const Vec3 side : {Vec3(), Vec3(0.4f, 0, 0.4f)}) {
    Input::MovePointer(Camera::Main()->WorldToScreen(top + side).XY());
    Step();
    EXPECT_EQ(TerrainEditManager::Instance().getClickIndex(), (Int2{3, 3}));
  }
}

TEST_F(LevelEditor, TellsWhatALevelLacksBeforeItIsPlayed) {
  // A null map leaves the level's file as it is, while an empty string writes an empty one. Both
  // count as no map for level 900.
  const auto expect = [&](int level, const char* map, const char* told, bool isFinal) {
    if (map) Assets::Write(Format("TerrainData/Level{0}.csv", level), map);
    const LevelCheck::Obstacle obstacle = LevelCheck::FindObstacle(level, LevelMode::Easy);
    EXPECT_EQ(obstacle.told, told) << level;
    EXPECT_EQ(obstacle.isFinal, isFinal) << told;
  };
  expect(900, nullptr, "Level 900 has no map yet", true);
  expect(900, "", "Level 900 has no map yet", true);
  expect(900, "3_0_0", "Level 900 lacks its row in LevelInfo", true);
  // Has to come before the next two cases, which write over the map of level 201.
  expect(201, nullptr, "", false);
  expect(201, "3_0_0 Item_TerminalItemData_()", "There is no way from (3, 0) to (8, 13)", false);
  expect(201, "3_0_0", "The map of level 201 has no candy", false);
}

TEST_F(LevelEditor, PlaysAChallengeOnlyWithAnEntranceAndCandy) {
  Play("click LevelPanel/Level/LevelInputText\ntype 900");
  // The first text has no spawn item; the second has one and is turned down all the same.
  for (const char* map : {"3_7_0 T_TerminalItemData_()", "3_0_0 T_SpawnItemData_()"}) {
    Assets::WriteBuiltIn("Editor/TerrainEditDare/DareLevel900.csv", map);
    Play("click LevelPanel/Buttons/TestDare\nexpect text TipView \"The map lacks a Spawn or Candy\"\nwait 5");
  }
  // What has been drawn since then counts only once it is saved.
  MakeMap(2, 2);
  Play(
      "click Palette/Road_0\nedit-cell 0 0\nclick LevelPanel/Buttons/TestDare\n"
      "expect text TipView \"This map isn't saved. Click again to play the saved one\"");
}

TEST_F(LevelEditor, PlaysAMapWithoutCandyOnlyWhenAskedTwice) {
  Assets::Write("TerrainData/Level201.csv", "3_0_0");
  Play("click LevelPanel/Level/LevelInputText\ntype 201\nclick LevelPanel/Buttons/Test\nwait 1");
  // Still false after one click, as that only brought up the question about the missing candy.
  EXPECT_FALSE(EditInfo::Instance().isTerrainEditMode);
  Play("click LevelPanel/Buttons/Test\nwait-for view GamingPanel 60");
}

TEST_F(LevelEditor, TheViewComesBackFromAnyZoom) {
  MakeMap(7, 9);
  const Vec3 home = View();
  // The second scroll starts from where the first has left the view, so it has to bring it back
  // from one extreme to the other.
  for (const float notches : {50.0f, -50.0f}) {
    Input::Scroll({0, notches});
    // The class must be named because testing::Test has a private Run too, and the bare name would
    // be ambiguous between the two bases.
    Hand::Run(3);
    EXPECT_GT(View().y, 1);
    EXPECT_LT(View().Length(), 3 * home.Length());
  }
}

}  // namespace game
