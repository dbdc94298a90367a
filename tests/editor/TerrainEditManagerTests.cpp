/*
 * Tests the editor's map operations directly, without clicking through its panels. Tiles are
 * drawn, changed or deleted on the grid, and the result is compared as the text the saver writes
 * for it. Other tests go the opposite way, from a stored text through ReEdit into the grid and out
 * again. In that text a comma parts cells, a space parts what lies in one cell, and a tile reads
 * as kind, number and turn.
 */
#include "editor/TerrainEditManager.h"

#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/TileTables.h"
#include "editor/terrain/Editor_CameraController.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "tests/data/GameTables.h"
#include "tests/levelmap/MapStage.h"
#include "tests/ui/ViewStage.h"

namespace game {

namespace {

using TerrainText::Form;

// The terrain that came with MapStage is cleared, and the player and the views are set up, before
// Init is called on the editor. The editor is a shared instance, so the reference stays the same
// from test to test.
struct EditorStage : MapStage {
  TerrainEditManager& editor = TerrainEditManager::Instance();
  EditorStage() : MapStage({"."}) {
    Terrain().Clear();
    LoadNewPlayer();
    ViewStage::StartViews();
    editor.Init();
  }
  // Returns whether the tile fits; if not, the grid is left alone, but the mode and number stay
  // chosen.
  bool Draw(TileMode mode, int id, Int2 cell) {
    editor.currentTileMode = mode;
    editor.currentTileID = id;
    const bool fits = editor.isValid(cell);
    if (fits) editor.AddTile(cell);
    return fits;
  }
  std::string Saved(Form form = Form::Compact) const { return TerrainDataSaver::Write(editor.Tiles, form); }
};

// All that the reader finds in a map's text.
std::string MeaningOfMap(const std::string& text) {
  // Collects position, hole, tile names, turns and parameters, so that two texts which differ only
  // in spelling give the same string.
  std::string meaning;
  const auto addParams = [&](const ATileDataBase& data) {
    for (const auto& [name, value] : data.GetParams())
      meaning += name + std::visit([](auto typed) { return ToText(typed); }, value);
  };
  const auto grid = TerrainText::Read(text, Form::LevelFile);
  for (const Int2 cell : grid.Cells()) {
    meaning += Format("\n{0} {1} {2}", cell.x, cell.y, grid[cell].isHole);
    for (const auto& tile : grid[cell].tiles) {
      meaning += Format(" {0}/{1}", tile.info->Name, tile.turn);
      if (tile.data) addParams(*tile.data);
    }
    for (const auto& item : grid[cell].items) addParams(*item);
  }
  return meaning;
}

}  // namespace

TEST(TerrainEditor, SavesEveryMapOfTheGameAsItWas) {
  EditorStage stage;
  int count = 0;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    // Levels in the table that have no map are passed over and not counted.
    if (!TerrainDataSaver::IsContainLevel(level.ID)) continue;
    SCOPED_TRACE(level.ID);
    ++count;
    ASSERT_TRUE(stage.editor.ReEdit(level.ID, false));
    const std::string saved = stage.Saved(Form::LevelFile);
    EXPECT_EQ(MeaningOfMap(saved),
              MeaningOfMap(Assets::Load<TextAsset>(Format("TerrainData/Level{0}.csv", level.ID))->text));
    // The first check compares meanings, as the stored text may be spelled differently. A second
    // pass through level 7000 starts from the saver's own text and so must give it back letter for
    // letter.
    ASSERT_TRUE(TerrainDataSaver::Save(stage.editor.Tiles, 7000));
    ASSERT_TRUE(stage.editor.ReEdit(7000, false));
    EXPECT_EQ(stage.Saved(Form::LevelFile), saved);
  }
  // Without this the test would also pass if no map were found at all.
  EXPECT_GT(count, 15);
}

TEST(TerrainEditor, NeverLosesAMapToAnEmptyOne) {
  EditorStage stage;
  stage.editor.Level = 7001;
  stage.editor.SaveTerrainData(7001);
  EXPECT_TRUE(stage.Logged("There is no map yet"));
  EXPECT_FALSE(TerrainDataSaver::IsContainLevel(7001));

  stage.editor.SetSize({1, 2});
  stage.Draw(TileMode::Road, 0, {0, 1});
  Assets::Write("TerrainData/Level7002.csv", "");
  // An empty file is refused before anything is replaced: the level number and the road at (0, 1)
  // stay, with the empty first cell as the bare comma in front.
  EXPECT_FALSE(stage.editor.ReEdit(7002, false));
  stage.Run(0.1);
  EXPECT_EQ(stage.editor.Level, 7001);
  EXPECT_EQ(stage.Saved(), ",3_0_0");
}

TEST(TerrainEditor, StacksAndDeletesByLayers) {
  EditorStage stage;
  stage.editor.SetSize({1, 2});
  stage.Draw(TileMode::Road, 0, {0, 0});
  stage.Draw(TileMode::Road, 4, {0, 1});
  EXPECT_FALSE(stage.Draw(TileMode::Water, 0, {0, 0}));
  // The same wall is refused on Road 0 and accepted on Road 4, so what may stand on a road depends
  // on its number.
  EXPECT_FALSE(stage.Draw(TileMode::MoveWall, 1, {0, 0}));
  EXPECT_TRUE(stage.Draw(TileMode::MoveWall, 1, {0, 1}));
  EXPECT_TRUE(stage.Draw(TileMode::NormalWall, 0, {0, 1}));
  const auto spawn = std::make_shared<SpawnItemData>();
  stage.editor.Tiles[{0, 0}]->AdditionalItem.push_back(spawn);
  stage.editor.AddAdditionalItem(spawn, {0, 0});
  // The normal wall 0_0_0 comes before the moving wall 4_1_0 although it was drawn later: the text
  // follows layers, not the order of drawing.
  EXPECT_EQ(stage.Saved(), "3_0_0 T_SpawnItemData_(Tp:0&Ag:0),3_4_0 0_0_0 4_1_0");

  // Upper takes only the moving wall and leaves the normal one. Deleting the base of the other
  // cell takes its spawn item along, also from the editor's list.
  stage.editor.DeleteTile({0, 1}, TileLayer::Upper);
  stage.editor.DeleteTile({0, 0}, TileLayer::Base);
  EXPECT_EQ(stage.Saved(), ",3_4_0 0_0_0");
  EXPECT_FALSE(stage.editor.GetAdditionalItem(spawn.get()));
}

TEST(TerrainEditor, TheOlderFormHasOnlyTiles) {
  EditorStage stage;
  Assets::Write("TerrainData/Level7003.csv",
                "3_0_0 1_1_90_(LocalID:1&LinkID:2),\n3_4_0 4_1_0,3_0_0 Item_SpawnItemData_()");
  ASSERT_TRUE(stage.editor.ReEdit(7003, false));
  ASSERT_TRUE(TerrainDataManager::Save(stage.editor.Tiles, 7004));
  // Parameters in brackets and the spawn item are dropped, tiles and turns are kept, and every row
  // ends in a carriage return and a line feed.
  EXPECT_EQ(Assets::Load<TextAsset>("TerrainData/Level7004.csv")->text,
            "3_0_0 1_1_90,\r\n3_4_0 4_1_0,3_0_0\r\n");
  EXPECT_TRUE(stage.editor.ReEdit(7004, false));
}

TEST(TerrainEditor, ThePointerSteersTheCameraWithinTheMap) {
  EditorStage stage;
  SceneObject& eye = SceneObject::Create("Camera");
  eye.Add<Camera>();
  auto& camera = eye.Add<Editor_CameraController>();
  const Transform& view = camera.GetTransform();
  stage.editor.SetSize({4, 4});
  const Vec3 home = view.Position(), forward = view.Forward();
  // The press and the movement are seen in separate steps, and the run after the release gives the
  // camera time to come to rest.
  const auto drag = [&](int button, float pixels) {
    Input::MovePointer({});
    Input::SetButton(button, true);
    stage.Step();
    Input::MovePointer({pixels, 0});
    stage.Step();
    Input::SetButton(button, false);
    stage.Run(3);
  };

  camera.isLockTranslate = true;
  drag(0, 1000);
  EXPECT_EQ(view.Position(), home);
  camera.isLockTranslate = false;
  drag(0, 1000);
  // Half of 4 cells is 2, so a drag of 1000 pixels stops there on both axes.
  EXPECT_NEAR(view.Position().x - home.x, -2, 0.001f) << "to the map's corner";
  EXPECT_NEAR(view.Position().z - home.z, 2, 0.001f);
  drag(1, 200);
  EXPECT_GT(Angle(view.Forward(), forward), 10);
  Input::Scroll({0, 5});
  stage.Run(3);
  EXPECT_LT(view.Position().y, home.y - 0.01f);

  stage.editor.SetSize({9, 9});
  stage.Run(1);
  // A new size puts the view back, whatever was dragged, turned or zoomed before. The limit grows
  // with it to 9 / 2 = 4.5.
  EXPECT_EQ(view.Position(), home);
  drag(0, 4000);
  EXPECT_NEAR(view.Position().x - home.x, -4.5f, 0.001f) << "to the larger map's corner";
}

TEST(TerrainEditor, KeepsALongTileTogether) {
  EditorStage stage;
  // No tile of the game covers two cells.
  TableChanges tables;
  // Road_2 gets a second cell beside its own. From (0, 1) this would lie outside the two columns,
  // so only (0, 0) fits.
  tables.Change<TileInfoTable>([](TileInfo& tile) {
    if (tile.Name == "Road_2") tile.Points.push_back({1, 0});
  });
  TerrainEditManager& editor = stage.editor;
  editor.SetSize({2, 2});
  EXPECT_FALSE(stage.Draw(TileMode::Road, 2, {0, 1}));
  EXPECT_TRUE(stage.Draw(TileMode::Road, 2, {0, 0}));
  // Either cell leads to the same tile. After the turn by 90 degrees ModifyTile enters it anew,
  // now over (0, 0) and (1, 0), which frees (0, 1).
  editor.TopTile({0, 1})->GetTransform().Rotate({0, 90, 0});
  editor.ModifyTile({0, 0}, {0, 0}, TileMode::Road);
  EXPECT_FALSE(editor.TopTile({0, 1}));
  editor.AddLine(false, 0, true);
  // Rows are parted by #. The new row 0 has moved the tile to (1, 0), and its other cell (2, 0) is
  // written as empty.
  EXPECT_EQ(stage.Saved(), ",#3_2_90,#,");
  EXPECT_EQ(editor.PivotOf({2, 0}, TileLayer::Base), (Int2{1, 0}));
  // Row 2 holds only the far half of the tile, yet the whole tile must go with it.
  editor.DeleteLine(false, 2);
  EXPECT_EQ(stage.Saved(), ",#,");
  // The first call leaves one column, and the second must not remove the last.
  for (int i = 0; i < 2; ++i) editor.DeleteLine(true, 0);
  EXPECT_EQ(editor.currentSize(), (Int2{2, 1}));
}

}  // namespace game
