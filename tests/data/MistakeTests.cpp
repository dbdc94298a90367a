// What people mistype in the files of data/, and what it may cost them.
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/TextTables.h"
#include "config/TrapTables.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/device/Application.h"
#include "engine/interface/Sprite.h"
#include "engine/testing/TestHost.h"
#include "levelmap/files/TerrainText.h"
#include "tests/data/GameTables.h"

using namespace game;

namespace {

const std::string kLimits = "LevelID,TrapID,Limitation\nint,int,int\n,,\n,,\n,,\n";
// One column has no comma to mark its three filler lines, so each holds a space.
const std::string kFlags = "Name\nstring\n \n \n \n";
const std::string kTexts =
    "Code,Content_Chinese,Content_English,Content_Russian,Content_Spanish,Content_TraditionalChinese,"
    "Content_Japanese,FontAssetID_Chinese,FontAssetID_English,FontAssetID_Russian,FontAssetID_Spanish,"
    "FontAssetID_TraditionalChinese,FontAssetID_Japanese\n"
    "string,string,string,string,string,string,string,string,string,string,string,string,string\n"
    ",,,,,,,,,,,,\n,,,,,,,,,,,,\n,,,,,,,,,,,,\n";

// Gives the number of rows that are left after reading, or 0 when the table is refused as a whole.
template <class T>
int Rows(const std::string& name, const std::string& text) {
  // Empties the manager, so that nothing of an earlier case or of the game's own tables is
  // counted.
  CfgManager::Instance().Use({});
  try {
    CfgManager::Instance().Store(name, text, name + ".csv");
  } catch (const std::exception& error) {
    // A refused table throws, while lesser mistakes are logged. Writing the exception to the log
    // lets the test look for both in one place.
    Log::Write(LogLevel::Error, error.what());
    return 0;
  }
  return static_cast<int>(CfgManager::GetTable<T>().Count());
}
// The first two take the whole text, since their cases also spoil the heading. Texts puts the
// heading in front by itself, as its cases spoil rows alone.
int Limits(const std::string& rows) { return Rows<TrapLimitationInfoTable>("TrapLimitationInfo", rows); }
int Flags(const std::string& rows) { return Rows<FlagsConfigTable>("FlagsConfig", rows); }
int Texts(const std::string& rows) { return Rows<I18NTable>("I18N", kTexts + rows); }

int Tiles(const std::string& map) {
  // Rows leaves the manager with one table or none, so the game's tables have to be put back
  // before a map is read.
  UseGameTables();
  const auto cells = TerrainText::Read(map, TerrainText::Form::LevelFile, "Map.csv");
  // Counts tiles, not cells: a map of four cells with one unreadable tile gives 3.
  int count = 0;
  for (const Int2 cell : cells.Cells()) count += static_cast<int>(cells[cell].tiles.size());
  return count;
}

int Icons(const std::string& entries) {
  Assets::Write("Icons.yaml", "class: SpriteAtlas\nsprites:\n" + entries);
  const auto atlas = Assets::Load<SpriteAtlas>("Icons");
  return atlas ? static_cast<int>(atlas->sprites.size()) : 0;
}

int Sounds(const std::string& entries) {
  WriteFile(Application::DataFolder() + "/assets/Sounds.list.yaml", "class: AudioClip\n" + entries);
  int count = 0;
  // Looks for the three names that the cases use; a bool adds 1 when the asset is known.
  for (const char* name : {"one.ogg", "two.ogg", "three.ogg"}) count += Assets::Exists(name);
  return count;
}

}  // namespace

TEST(Mistakes, AreToldOnceWithTheirPlaceAndCostOnlyWhatTheyMust) {
  // Each case has one mistake, or none when told is null. left shows its cost: a letter for a
  // digit keeps the row, so 2 remain, while a wrong type loses the table, so 0 remain. A row that
  // is too long costs the whole table of limits, but just its own row among the texts. told is a
  // piece of the message, with the place where a person has to look.
  const struct {
    const char* what;
    int (*read)(const std::string&);
    std::string text;
    int left;  // rows, tiles or entries
    const char* told;
  } cases[] = {
      {"columns that changed places", Limits, "TrapID,LevelID,Limitation" + kLimits.substr(25) + "1,2,3\n", 1,
       "line 1, column 1: 'TrapID' stands where LevelID is read"},
      {"a wrong type", Limits, "LevelID,TrapID,Limitation\nint,int,bool\n,,\n,,\n,,\n1,2,3\n", 0,
       "line 2, column Limitation: the type can't be 'bool'"},
      {"a missing column", Limits, "LevelID,TrapID\nint,int\n,\n,\n,\n1,2\n", 0,
       "line 1, column Limitation: 2 columns instead of 3"},
      {"a letter for a digit", Limits, kLimits + "1,2,3\n1,3,5O\n", 2,
       "line 7, column Limitation: '5O' is no int"},
      {"a short row", Limits, kLimits + "1,2,3\n1,3\n", 2, "line 7, column Limitation: 2 cells instead of 3"},
      {"a comma too many", Limits, kLimits + "1,2,3\n1,3,1,5\n", 0,
       "line 7, column Limitation: more than 3 cells"},
      {"a row twice", Limits, kLimits + "1,2,3\n1,2,4\n", 1,
       "line 7, column LevelID: the key of line 6 again"},
      {"a comment with commas", Limits, kLimits + "# 1, 2, 3, and 4\n1,2,3\n", 1, nullptr},
      {"a list in a table of one column", Flags, kFlags + "fr,en\n", 0,
       "line 6, column Name: more than 1 cells"},
      {"a text with a comma and no quotes", Texts,
       "A,1,2,3,4,5,6,7,8,9,10,11,12\nB,1,Oh, no,3,4,5,6,7,8,9,10,11,12\n", 1,
       "line 7, column FontAssetID_Japanese: more than 13 cells"},
      {"a quote that doesn't close", Texts, "A,1,2,3,4,5,6,7,8,9,10,11,12\nB,1,\"Oh,3,4,5,6,7,8,9,10,11,12\n",
       2, "line 7, column Content_English: 2 cells instead of 13"},
      {"an unknown tile", Tiles, "3_0_0,3_0_0\n3_9_0,3_0_0", 3,
       "Map.csv, row 1, column 0: there is no tile '3_9'"},
      {"a tile without its turn", Tiles, "3_0_0,3_0\n3_0_0,3_0_0", 3,
       "Map.csv, row 0, column 1: '3_0' can't be read"},
      {"a short line of a map", Tiles, "3_0_0,3_0_0\n3_0_0", 3,
       "Map.csv, row 1, column 1: 1 cells instead of 2"},
      {"an unknown item", Tiles, "3_0_0 Item_Candy_()", 1, "Map.csv, row 0, column 0: Candy isn't found"},
      {"a parameter that is no number", Tiles, "3_0_0 Item_SpawnItemData_(Angle:x)", 1,
       "Map.csv, row 0, column 0: Angle:x, parse error"},
      {"a missing brace", Icons, "  a: {size: 1}\n  b: {size: 1\n  c: {size: 1}\n", 2, "Icons.yaml:4:14: "},
      {"a tab", Icons, "  a: {size: 1}\n\tb: {size: 1}\n  c: {size: 1}\n", 2, "Icons.yaml:4:2: "},
      {"an unknown field", Icons, "  a: {size: 1}\n  b: {seize: 1}\n", 2,
       "Icons.yaml:4:7: SpriteLook has no field 'seize'"},
      {"a letter for a digit in a list", Icons, "  a: {size: 1}\n  b: {size: 5O}\n", 2, "Icons.yaml:4:7: "},
      {"a missing bracket in a list of assets", Sounds, "one.ogg:\ntwo.ogg: {tones: [1}\nthree.ogg:\n", 2,
       "Sounds.list.yaml:3:20: "},
  };
  for (const auto& [what, read, text, left, told] : cases) {
    // A new host for each case, so that the errors of one aren't counted in the next.
    TestHost host;
    EXPECT_EQ(read(text), left) << what;
    const std::vector<std::string> errors = host.TakeLog(LogLevel::Error);
    // One mistake must give one error, not a string of them that follow from it. If there are
    // more, the second is printed, as it is the first one too many.
    EXPECT_EQ(errors.size(), told ? 1u : 0u) << what << (errors.size() > 1 ? "\n" + errors[1] : "");
    if (told && !errors.empty())
      EXPECT_NE(errors[0].find(told), std::string::npos) << what << "\n" << errors[0];
  }
}
