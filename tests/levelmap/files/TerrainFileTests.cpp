/*
 * Checks the way from map text to a built level: tokens become cells, cells become objects and
 * water, and tile names come from layered tables. Several tests use a ParserStage, which loads the
 * tables before Open passes a map to the parser. That parser is one shared instance, so a test
 * reads what its latest Parse left in Tiles and EditorTiles. Challenge maps come in through
 * InitDare instead, with '#' between the rows. Log lines are checked as results too.
 */
#include <random>

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/TileTables.h"
#include "engine/assets/Assets.h"
#include "engine/picture/Mesh.h"
#include "levelmap/files/SecenTileInfoRegistry.h"
#include "levelmap/files/TerrainDataParser.h"
#include "levelmap/files/WaterMesh.h"
#include "tests/data/GameTables.h"
#include "tests/levelmap/MapStage.h"

using namespace game;
using TerrainText::Form;

namespace {

struct ParserStage : TestHost {
  ParserStage() { UseGameTables(); }
  // As the editor opens it.
  bool Open(const std::string& text) {
    // Parse is given no text, so the map has to lie under this name before the call; -1 stands for
    // it in place of a level's number.
    Assets::WriteBuiltIn("TerrainEditTemp/TerrainTemp", text);
    return parser.Parse(root, 0, -1, true, false);
  }
  TerrainDataParser& parser = TerrainDataParser::Instance();
  Transform& root = SceneObject::Create("Root").GetTransform();
};

// Puts short names and values into one string, such as "Tp1 Ag-2 ", so a comparison covers the
// defaults left alone as well as the values read.
std::string ParametersOf(const ATileDataBase& record) {
  std::string text;
  for (const auto& [name, value] : record.GetParams())
    text += record.GetLightweightFieldName(name) + std::visit([](auto v) { return ToText(v); }, value) + " ";
  return text;
}

int CountBelow(const Transform& root, std::string_view name) {
  return static_cast<int>(std::ranges::count_if(
      root.Children(), [&](Transform* child) { return child->Owner().Name() == name; }));
}

}  // namespace

TEST(TerrainDataParser, MakesCellsAndObjectsFromTokens) {
  ParserStage stage;
  stage.root.SetPosition({10, 0, 0});
  ASSERT_TRUE(stage.Open("3_6_0,0_0_0  3_0_90, ,3_0_0 5_1_0 5_1_0\r\n\n,2_0_0,3_4_90 4_1_0,3_0_0 1_99_0\n"));
  // The blank line makes no row, so the last text is row 1; row and column count from zero.
  EXPECT_TRUE(stage.Logged("The editor's map, row 1, column 3: there is no tile '1_99'"));
  std::string types;
  for (const Int2 cell : stage.parser.Tiles.Cells()) types += ToText(stage.parser.Tiles[cell]->type) + " ";
  // A cell with just a space becomes Road, but the empty one that begins row 1 becomes Sky.
  EXPECT_EQ(types, "Road NormalWall Road Road Sky Water Road Road ");
  EXPECT_TRUE((stage.parser.Tiles[{0, 0}]->IsBroken));
  EXPECT_EQ(stage.parser.VirtualWallList, (std::vector<Int2>{{0, 3}}));

  const auto& cells = stage.parser.EditorTiles;
  const EditorTile &wall = *cells[{0, 1}], &moving = *cells[{1, 2}];
  EXPECT_EQ(wall.UpperTile->Name(), "NormalWall_0");
  // With the root at x = 10, column 1 gives 10 + 1 + 0.5 = 11.5. Rows go towards negative z.
  EXPECT_EQ(wall.UpperTile->GetTransform().Position(), Vec3(11.5f, 0.5f, -0.5f));
  EXPECT_EQ(wall.BaseTile->GetTransform().Position(), Vec3(11.5f, -0.5f, -0.5f));
  EXPECT_EQ(wall.BaseTile->GetTransform().Forward(), Vec3::Right());
  EXPECT_TRUE(moving.moveTile && !moving.UpperTile);
  EXPECT_FALSE((cells[{0, 2}]->BaseTile || cells[{1, 3}]->UpperTile));
  // The editor keeps a virtual wall, to save it again. A level has nothing on that cell.
  EXPECT_TRUE((cells[{0, 3}]->UpperTile));
  ASSERT_TRUE(Assets::Write("TerrainData/Level778.csv", "3_0_0 5_1_0"));
  ASSERT_TRUE(stage.parser.Parse(stage.root, 0, 778, true, true));
  // cells refers to the parser's own grid and shows the new level here; wall and moving belong to
  // the map before.
  EXPECT_FALSE((cells[{0, 0}]->UpperTile));
  EXPECT_FALSE(stage.parser.Parse(stage.root, 0, 777, true, false));
}

TEST(TerrainText, ReadsParametersInBothForms) {
  ParserStage stage;
  // Each form has its own spelling: Type and Item_ in a level file, Tp and T_ in the compact one.
  // The other form's name is ignored, so Tp:1 in a level file leaves 0. A value that can't be
  // parsed keeps its default and the reading goes on: Type:abc&Angle:1 gives Tp0 Ag1.
  const struct {
    const char* token;
    Form form;
    const char *read, *logged = nullptr;
  } cases[] = {
      {"Item_TerminalItemData_(Angle:-2&Type:1&Other:3)", Form::LevelFile, "Tp1 Ag-2 "},
      {"Item_TerminalItemData_(Tp:1)", Form::LevelFile, "Tp0 Ag0 "},
      {"T_SpawnItemData_(Tp:1&Angle:3)", Form::Compact, "Tp1 Ag3 "},
      {"T_SceneTrapItemData_(ID:101&SE:false&AA:TRUE)", Form::Compact,
       "ID101 Ag0 SEFalse METrue UEFalse AEFalse MPEFalse MRETrue MRFalse AATrue "},
      {"1_1_0_(LcID:4)", Form::Compact, "LcID4 LkID-1 "},
      {"5_2_0_(SpeedRate:1.25&HealthRate:NaN)", Form::LevelFile,
       "ID0 CRS1 LW0.5 RW0.5 FW0.5 BW0.5 HR0.1 MHR-1 SR1.25 MSR3 ", "HealthRate:NaN, parse error"},
      {"Item_SpawnItemData_(Type:abc&Angle:1)", Form::LevelFile, "Tp0 Ag1 ", "Type:abc&Angle:1, parse error"},
      {"Item_SpawnItemData_(Type)", Form::LevelFile, "Tp0 Ag0 ", "SpawnItemData & Type, parse error"},
      {"Item_Tile_()", Form::LevelFile, "", "Tile isn't found"},
      {"Item_PortalData_()", Form::LevelFile, ""},
      {"T_SpawnItemData_()", Form::LevelFile, "", "can't be read"},
      {"Item_SpawnItemData", Form::LevelFile, "", "can't be read"},
      {"3_0", Form::Compact, "", "can't be read"},
  };
  for (const auto& [token, form, read, logged] : cases) {
    const TerrainText::Cell cell = TerrainText::Read(token, form)[{0, 0}];
    EXPECT_EQ(!cell.items.empty()   ? ParametersOf(*cell.items[0])
              : !cell.tiles.empty() ? ParametersOf(*cell.tiles[0].data)
                                    : "",
              read)
        << token;
    EXPECT_TRUE(!logged || stage.Logged(logged)) << token;
  }
  SpawnItemData data;
  data.SetValue("Type", 3.0f);
  EXPECT_EQ(data.Type, 0);
}

TEST(TerrainText, MakesRowsAsLongAsTheFirst) {
  ParserStage stage;
  // The first row sets the width of two. The second is one short and gets a hole at {1, 1}, the
  // last loses its third cell, and these two log one error each. Empty rows are left out.
  const auto cells = TerrainText::Read("3_0_0,3_0_0#3_0_0##0_7_0,2_0_0,3_0_0#", Form::Compact);
  EXPECT_EQ(cells.Size(), (Int2{3, 2}));
  EXPECT_TRUE((cells[{1, 1}].isHole));
  EXPECT_EQ((cells[{2, 0}].tiles.at(0).info->Name), "TrapWall");
  EXPECT_EQ(stage.TakeLog(LogLevel::Error).size(), 2u);
  EXPECT_EQ(TerrainText::Read(std::string(5000, ','), Form::Compact).Size().y, TerrainText::kLongestSide);
  EXPECT_TRUE(stage.Logged("too large"));
}

TEST(TerrainDataParser, SetsAChallengeInWaterAndEdges) {
  MapStage stage({"."});
  EXPECT_FALSE(stage.Terrain().InitDare(30001, ""));
  EXPECT_TRUE(stage.Logged("挑战-无地形数据") && stage.Logged("Terrain 30001 Data Parse Failed!"));

  CfgManager::Instance().Store<LevelInfoTable>({{.ID = 30001, .hasSceneResources = false}});
  ASSERT_TRUE(stage.Terrain().InitDare(30001, "3_0_0 T_SpawnItemData_(Ag:1),2_0_0,3_0_0 1_0_0#"));
  Transform& root = *stage.Terrain().Root_Terrain;
  EXPECT_EQ(CountBelow(root, "Edge"), 2 + 3);  // two banks, and three sides of the road
  EXPECT_EQ(CountBelow(root, "WaterEdge"), 2);
  EXPECT_EQ(root.Find("Edge")->Position(), Vec3(1, -0.5f, -0.5f));
  EXPECT_EQ(root.Find("Edge")->Forward(), -Vec3::Forward());
  EXPECT_EQ(root.Find("WaterSurface")->Position(), Vec3(1.5f, -0.75f, -0.5f));
  EXPECT_EQ(stage.Terrain().Water().GetMesh().triangles.size(), 64 * 3u);

  stage.Terrain().InitSceneItemDare(false);
  EXPECT_TRUE(stage.Terrain().GetBornPointController({0, 0}));
  EXPECT_FALSE(stage.Terrain().GetBornPointController({0, 1}));
}

// Damages a sound map at random and expects each result to build and run. One terrain takes all
// 150 maps in turn, so what a map leaves behind meets the next one too.
TEST(TerrainDataParser, SurvivesWhateverAServerSends) {
  MapStage stage({"."});
  std::string sound = MapText({"S>MM v", "PIT~Q<", "#?BDXC"}) + " ";
  std::ranges::replace(sound, '\n', '#');
  // 2147483647 is the largest 32-bit signed number, and a digit landing beside it makes it too
  // large. The byte 0xff never occurs in valid UTF-8.
  constexpr std::string_view kSplinters[] = {",",
                                             "#",
                                             " ",
                                             "_",
                                             "-",
                                             "(",
                                             ":",
                                             "&",
                                             "0",
                                             "1",
                                             "4",
                                             "2147483647",
                                             "45",
                                             " 4_0_0",
                                             " 3_4_270",
                                             " 1_1_0",
                                             " T_TerminalItemData_(Tp:2&Ag:-7)",
                                             "\xff"};
  stage.StartMovingWalls();
  int built = 0;
  for (unsigned seed = 0; seed < 150; ++seed) {
    std::mt19937 dice(seed);
    std::string text = sound;
    // Each of the one to twelve edits removes at most two characters and adds at least one, so the
    // text can't run empty and the modulo by its size stays defined.
    for (unsigned count = 1 + dice() % 12; count-- > 0;)
      text.replace(dice() % text.size(), dice() % 3, kSplinters[dice() % std::size(kSplinters)]);
    built += stage.Terrain().InitDare(30001, text);
    stage.Terrain().InitSceneItemDare(false);
    for (int frame = 0; frame < 5; ++frame) stage.Step(0.3);
    for (const std::string& line : stage.TakeLog()) EXPECT_EQ(line.find(" failed"), line.npos) << line;
  }
  EXPECT_EQ(built, 150);
}

TEST(EditorTile, KnowsItsFootprintAndMovesWithAllThatIsOnIt) {
  ParserStage stage;
  CfgManager::Instance().Store<TileInfoTable>({{.Name = "NormalWall_0", .Points = {{0, 0}, {1, 0}, {9, 0}}}});
  EXPECT_FALSE(stage.parser.ParsePosInfo());
  stage.Open("0_0_90 Item_SpawnItemData_(), \n , ");
  ASSERT_TRUE(stage.parser.ParsePosInfo());
  const auto& cells = stage.parser.EditorTiles;
  // {9, 0} lies beyond the two rows of the map and is dropped. {1, 0} points back to the tile's
  // own cell, which has no parent itself.
  EXPECT_EQ((cells[{0, 0}]->ChildPos[TileLayer::Upper]), (std::vector<Int2>{{0, 0}, {1, 0}}));
  EXPECT_EQ((cells[{1, 0}]->ParentPos[TileLayer::Upper]), Int2());
  EXPECT_EQ((cells[{0, 0}]->ParentPos[TileLayer::Upper]), EditorTile::kNoParent);

  cells[{0, 0}]->TilePosition = EditorTile::Create({}, 0, 0)->TilePosition;
  EXPECT_FALSE(EditorTile::MoveTo(cells, 2, 0, 0, 0));
  // Column 2 is outside the two-column map, yet the tile goes there, and both footprint cells
  // shift by {1, 2}.
  const auto moved = EditorTile::MoveTo(cells, 0, 0, 1, 2);
  stage.Run(0.4);
  EXPECT_EQ(moved->UpperTile->GetTransform().Position(), Vec3(2.5f, 0.5f, -1.5f));
  EXPECT_EQ(moved->ChildPos[TileLayer::Upper], (std::vector<Int2>{{1, 2}, {2, 2}}));
  EXPECT_EQ(moved->AdditionalItem.size(), 1u);
  EXPECT_TRUE((cells[{0, 0}]->AdditionalItem.empty()));

  EditorTile other;
  EditorTile::MoveInfoTo(*moved, other, TileLayer::Base);
  EXPECT_FALSE(other.UpperTile);
  // Moving a layer takes its object and its info together and empties the source, so other is
  // occupied when SetUpperTile is tried below.
  EditorTile::MoveInfoTo(*moved, other, TileLayer::Upper);
  EXPECT_TRUE(other.UpperTile && other.TileInfos[TileLayer::Upper] && !moved->UpperTile);
  EXPECT_FALSE(other.SetUpperTile(&stage.root.Owner(), "NormalWall_0"));
}

TEST(WaterMesh, HasNoFacesBetweenItsCells) {
  ParserStage stage;
  auto& water = SceneObject::Create("Water").Add<WaterMesh>();
  water.Add({0.5f, -0.5f, -0.5f});
  const std::vector<int> alone = water.GetMesh().triangles;
  EXPECT_EQ(alone.size(), 64 * 3u);
  water.Add({0.5f, -0.5f, -0.5f});
  EXPECT_TRUE(stage.Logged("有重复方块"));

  // The parser has to know the mesh before Open, so that the water it reads joins the cell added
  // by hand. Its place, column 1, is next to that cell: 2 * 64 triangles less 16 on the touching
  // sides make 112.
  stage.parser.WaterMesh = &water;
  stage.Open(" ,2_0_0");
  EXPECT_EQ(water.GetMesh().triangles.size(), 112 * 3u);
  stage.parser.EditorTiles[{0, 1}]->ClearTile(TileLayer::Base);
  stage.Step();
  EXPECT_EQ(water.GetMesh().vertices.size(), 90u);
  // The same faces, looking the same way.
  const auto normals = [&](const std::vector<int>& corners) {
    std::vector<Vec3> found;
    const auto at = [&](size_t i) { return water.GetMesh().vertices[static_cast<size_t>(corners[i])]; };
    // The cross product's direction follows the order of the corners and its length is twice the
    // area. Both lists are looked up in the present vertices, so the old indices must still be
    // valid after the rebuild.
    for (size_t i = 0; i < corners.size(); i += 3)
      found.push_back(Cross(at(i + 1) - at(i), at(i + 2) - at(i)));
    return found;
  };
  EXPECT_EQ(normals(water.GetMesh().triangles), normals(alone));
}

TEST(SecenTileInfoRegistry, FallsBackFromLevelToChapterToAll) {
  TestHost host;
  SecenTileInfoRegistry registry;
  registry.GlobalDefaultTileInfo = {{{"Wall", "all"}, {"Ice", "all"}, {"Road", "all"}}};
  // Ice is empty at the level and falls to the chapter; Road is empty in the chapter and falls to
  // the default. The second entry for chapter 1 isn't used, or Road would give "second".
  registry.ChapterInfo = {{1,
                           {{{"Wall", "chapter"}, {"Ice", "chapter"}, {"Road", ""}}},
                           {{5, {{{"Wall", "level"}, {"Ice", ""}}}}}},
                          {1, {{{"Road", "second"}}}, {}}};
  // The later of two entries for Wall counts, so "old" is never drawn. Ice has nothing to draw
  // from and takes the default.
  registry.DareTileInfo.SecenInfo.TilePrefab = {{"Wall", {"old"}}, {"Wall", {"a", "b"}}, {"Ice", {}}};
  std::string found;
  for (const char* key : {"Wall", "Ice", "Road", "Moon"}) found += registry.GetTileReference(1, 5, key) + ",";
  EXPECT_EQ(found, "level,chapter,all,,");
  EXPECT_EQ(registry.GetTileReference(1, 6, "Wall"), "chapter");
  std::set<std::string> drawn;
  for (int i = 0; i < 30; ++i) drawn.insert(registry.GetDareTileReference("Wall"));
  EXPECT_EQ(drawn, (std::set<std::string>{"a", "b"}));
  EXPECT_EQ(registry.GetDareTileReference("Ice"), "all");
}
