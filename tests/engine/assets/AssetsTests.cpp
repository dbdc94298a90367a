/*
 * Runs the asset system against small folders of files that each test writes itself. WriteAll puts
 * the files under the data folder's assets directory, then the tests ask Assets for them by
 * address, label or type and compare what comes back. Tree, AppleTree and Noise are registered
 * here, so the class names in the files lead to these types. Files have to be written after the
 * TestHost is made and before the first load that needs them. The last test leaves files aside and
 * makes, copies and edits assets by class and field name.
 */
#include "engine/assets/Assets.h"

#include <gtest/gtest.h>

#include "engine/assets/WrittenAssets.h"
#include "engine/base/Files.h"
#include "engine/device/Application.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

class Tree : public DataAsset {
 public:
  int height = 1;
  std::shared_ptr<Tree> neighbour;
  std::vector<std::shared_ptr<TextAsset>> notes;
  FIELDS(Tree, height, neighbour, notes)
  void OnLoad() override { seenHeight = neighbour ? neighbour->height : 0; }
  // Three states can be told apart: -1 means OnLoad has not run, 0 means it ran without a
  // neighbour, and another value is the height the neighbour had at that moment.
  int seenHeight = -1;
};
REGISTER_ASSET(Tree)

struct Fruit {
  float weight = 1;
  FIELDS(Fruit, weight)
};
// Has a record within a record, which gives the tests a dotted field path, "apple.weight", and a
// class below Tree that a copy must preserve.
class AppleTree : public Tree {
 public:
  Fruit apple;
  FIELDS_EXTENDING(AppleTree, Tree, apple)
};
REGISTER_ASSET(AppleTree)

// Can only be made from its description.
class Noise : public Asset {
 public:
  explicit Noise(int pitch) : pitch(pitch) {}
  const int pitch;
};
struct NoiseDescription {
  int pitch = 440;
  FIELDS(NoiseDescription, pitch)
};
// Without a description the pitch is the length of the asset's name. "Sounds/dong.ogg" gives 4,
// the length of "dong", so the name has neither folder nor extension.
REGISTER_ASSET_MAKER(Noise, [](AssetSource& source) -> std::shared_ptr<Asset> {
  const int pitch = source.As<NoiseDescription>().pitch;
  return std::make_shared<Noise>(source.IsDescribed() ? pitch : static_cast<int>(source.Name().size()));
})

std::string Written(const std::string& path) { return Application::DataFolder() + "/assets/" + path; }

// ASSERT_TRUE leaves only this helper when a write fails: the files after it are not written, and
// the calling test is marked as failed but runs on.
void WriteAll(std::initializer_list<std::pair<std::string, std::string>> files) {
  for (const auto& [path, text] : files) ASSERT_TRUE(WriteFile(Written(path), text));
}

// Keeps the order of the locations, because the tests check the order as well as the content.
std::vector<std::string> AddressesOf(const std::vector<AssetLocation>& locations) {
  std::vector<std::string> addresses;
  for (const AssetLocation& location : locations) addresses.push_back(location.address);
  return addresses;
}
using Texts = std::vector<std::string>;

}  // namespace

TEST(Assets, AddressesAndLabelsFollowTheFolders) {
  TestHost host;
  // Singletons is listed under shortNames, so its asset is addressed as "Oak", while files in Maps
  // keep their folder and .csv extension. The bells list describes two sounds for which there are
  // no files of their own. What lies under Resources is reached through the built-in calls.
  WriteAll(
      {{"catalogue.yaml", "shortNames: [Singletons]\nlabels: {All: [Singletons, Maps], Big: [Maps/b.csv]}"},
       {"Singletons/Oak.yaml", "# the big one\nclass: Tree\nheight: 9"},
       {"Maps/a.csv", "1,2"},
       {"Maps/b.csv", "class\n3"},
       {"Maps/README.md", "no asset"},
       {"Sounds/bells.list.yaml", "class: Noise\nding.ogg: {pitch: 880}\ndong.ogg:"},
       {"Resources/Codes/Code.yaml", "class: Tree\nheight: 4"}});
  EXPECT_EQ(Assets::Load<Tree>("Oak")->height, 9);
  // Compares pointers, not contents: a second load must return the object that the first one made.
  EXPECT_EQ(Assets::Load<Tree>("Oak"), Assets::Load<Tree>("Oak"));
  EXPECT_EQ(Assets::Load<TextAsset>("Maps/b.csv")->text, "class\n3");
  // An asset that exists but has another type gives null, just as a missing one does.
  EXPECT_EQ(Assets::Load<TextAsset>("Oak"), nullptr);
  EXPECT_EQ(Assets::Load<Noise>("Sounds/ding.ogg")->pitch, 880);
  EXPECT_EQ(Assets::Load<Noise>("Sounds/dong.ogg")->pitch, 4);
  EXPECT_EQ(Assets::LoadBuiltIn<Tree>("Codes/Code")->height, 4);
  EXPECT_FALSE(Assets::Exists("Codes/Code"));
  EXPECT_EQ(Assets::BuiltInsIn("Codes"), Texts{"Codes/Code"});

  std::vector<AssetLocation> found;
  // The keys are answered in the order given, and an asset found twice is listed once. Big gives
  // Maps/b.csv, then All adds Maps/a.csv and Oak, though it names Singletons before Maps. The
  // README is not among them.
  EXPECT_TRUE(Assets::Locate<Asset>({"Big", "All", "Oak"}, found));
  EXPECT_EQ(AddressesOf(found), (Texts{"Maps/b.csv", "Maps/a.csv", "Oak"}));
  found.clear();
  EXPECT_TRUE(Assets::Locate<DataAsset>({"All"}, found));
  EXPECT_EQ(AddressesOf(found), Texts{"Oak"});
  found.clear();
  // A known label under which nothing has the wanted type still counts as found, with no
  // locations. The unknown key in the next check returns false.
  EXPECT_TRUE(Assets::Locate<Noise>({"All"}, found));
  EXPECT_FALSE(Assets::Locate<Asset>({"Nothing"}, found));
  EXPECT_TRUE(found.empty());
}

TEST(Assets, TheMarkThatSpreadsheetsBeginWithIsNoPartOfATextOrAClass) {
  TestHost host;
  // The UTF-8 byte order mark. Left in place, it would become part of the first key, so "class"
  // and "labels" would not be recognised, and it would show up in the text of the table.
  const std::string mark = "\xEF\xBB\xBF";
  WriteAll({{"catalogue.yaml", mark + "labels: {All: [oak.yaml, table.csv]}"},
            {"table.csv", mark + "ID,Name"},
            {"oak.yaml", mark + "class: Tree\nheight: 9"},
            {"bells.list.yaml", mark + "class: Noise\nding.ogg: {pitch: 880}"}});
  // The label names files with their extension, yet the address found is "oak". The table has the
  // same label but is no Tree, so it is left out.
  std::vector<AssetLocation> found;
  EXPECT_TRUE(Assets::Locate<Tree>({"All"}, found));
  EXPECT_EQ(AddressesOf(found), Texts{"oak"});
  EXPECT_EQ(Assets::Load<TextAsset>("table.csv")->text, "ID,Name");
  EXPECT_EQ(Assets::Load<Tree>("oak")->height, 9);
  EXPECT_EQ(Assets::Load<Noise>("ding.ogg")->pitch, 880);
}

TEST(Assets, TheGameWritesItsOwnWhichTheNextLoadSees) {
  TestHost host;
  // Asks before the file exists, so a miss that was remembered here would make the load after the
  // write fail.
  EXPECT_EQ(Assets::Load<TextAsset>("Maps/new.csv"), nullptr);
  EXPECT_TRUE(Assets::Write("Maps/new.csv", "1"));
  const auto old = Assets::Load<TextAsset>("Maps/new.csv");
  // Writing replaces what the next load returns but doesn't touch objects already handed out: old
  // still reads "1".
  EXPECT_TRUE(Assets::Write("Maps/new.csv", "2"));
  EXPECT_EQ(Assets::Load<TextAsset>("Maps/new.csv")->text, "2");
  EXPECT_EQ(old->text, "1");
  EXPECT_TRUE(Assets::WriteBuiltIn("Temp/map.csv", "3"));
  const auto map = Assets::LoadBuiltIn<TextAsset>("Temp/map");
  EXPECT_EQ(map->text, "3");
  // Writing one built-in must not drop the others: the pointer to map stays the same.
  EXPECT_TRUE(Assets::WriteBuiltIn("Temp/other.csv", "4"));
  EXPECT_EQ(Assets::LoadBuiltIn<TextAsset>("Temp/map"), map);
  // The first pass finds the file and removes it, the second finds nothing and Remove returns
  // false. Remove has to come last in the pass, since the other two checks need the file.
  for (const bool isWritten : {true, false}) {
    EXPECT_EQ(WrittenAssets::Exists("Maps/new.csv"), isWritten);
    EXPECT_EQ(Assets::Exists("Maps/new.csv"), isWritten);
    EXPECT_EQ(WrittenAssets::Remove("Maps/new.csv"), isWritten);
  }
  // Refused are an empty path, an absolute one, one that climbs out at the start or halfway, and
  // one that ends in a slash and so names no file.
  for (const char* outside : {"", "/etc/x", "../x", "a/../../x", "a/"})
    EXPECT_FALSE(Assets::Write(outside, "x"));
}

TEST(Assets, TheyMayReferToEachOtherInACircle) {
  TestHost host;
  WriteAll({{"a.yaml", "class: Tree\nheight: 1\nneighbour: b\nnotes: [n.txt]"},
            {"b.yaml", "class: Tree\nheight: 2\nneighbour: a"},
            {"n.txt", "note"}});
  const auto a = Assets::Load<Tree>("a");
  // a sees 2 and not the default height of 1, so the fields of b were filled before OnLoad of a.
  // The 1 that b sees, where 0 would mean no neighbour, shows that its reference was set as well.
  EXPECT_EQ(a->seenHeight, 2);
  EXPECT_EQ(a->neighbour->seenHeight, 1);
  EXPECT_EQ(a->notes[0]->text, "note");
}

TEST(Assets, MistakesAreToldOnceWithTheirPlace) {
  TestHost host;
  WriteAll({{"class.yaml", "class: Bush"},
            {"text.yaml", "class: Tree\nheight: [1"},
            {"none.yaml", "height: 1"},
            {"reference.yaml", "class: Tree\nneighbour: n.txt\nnotes: [gone]\nheight: 3"},
            {"n.txt", ""}});
  // Everything is loaded twice but the log below holds each message once, so a failed load must be
  // remembered along with its error.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Assets::LoadAny("class"), nullptr);
    EXPECT_EQ(Assets::LoadAny("text"), nullptr);
    EXPECT_EQ(Assets::LoadAny("none"), nullptr);
    // Bad references don't make the asset fail; its other fields are still read.
    EXPECT_EQ(Assets::Load<Tree>("reference")->height, 3);
  }
  // Messages come in the order of the loads, with line and column counted from 1. In "notes:
  // [gone]" the item starts at column 9.
  EXPECT_EQ(
      host.TakeLog(LogLevel::Error),
      (Texts{Written("class.yaml:1:1: there is no asset class 'Bush'"),
             Written("text.yaml:2:11: end of sequence flow not found"),
             Written("none.yaml:1:1: the file must begin with its class, as in \"class: ObjectTemplate\""),
             Written("reference.yaml:2:1: 'n.txt' is no Tree"),
             Written("reference.yaml:3:9: there is no asset 'gone'")}));
}

namespace {
// The address is taken by value because the coroutine goes on after the caller's string is gone.
// The answers are only pointed to, so they must outlive the last step.
Task<> LoadInto(std::string address, Texts* answers) {
  const auto asset = co_await Assets::LoadAsync<TextAsset>(address);
  answers->push_back(asset ? asset->text : "none");
  // Asks again while answers are being given out, which puts this request behind those already
  // waiting.
  if (address == "a") {
    const auto next = co_await Assets::LoadAsync<TextAsset>("b");
    answers->push_back("then " + next->text);
  }
}
}  // namespace

TEST(Assets, LaterLoadsAreAnsweredInOrder) {
  TestHost host;
  WriteAll({{"a", "A"}, {"b", "B"}});
  Texts answers;
  for (const char* address : {"b", "a", "gone", "b"}) LoadInto(address, &answers);
  // A direct load of the same asset in between must not answer the waiting ones early; they wait
  // for the step.
  Assets::Load<TextAsset>("b");
  EXPECT_EQ(answers, Texts());
  host.Step();
  // One step answers the four requests in order, including the missing one, and then the one that
  // "a" added on the way.
  EXPECT_EQ(answers, (Texts{"B", "A", "none", "B", "then B"}));
}

TEST(Assets, AreMadeCopiedAndChangedByName) {
  const std::shared_ptr<Tree> tree = Asset::Make<Tree>("AppleTree");
  ASSERT_TRUE(tree);
  *tree->FindField<float>("apple.weight") = 3;
  // Copied through a reference to Tree, yet the copy is a whole AppleTree; otherwise the cast
  // below would throw. It has its own values, so the later change to 4 leaves its 3 alone.
  const std::shared_ptr<Tree> copy = Asset::Copy(*tree);
  *tree->FindField<float>("apple.weight") = 4;
  EXPECT_EQ(dynamic_cast<AppleTree&>(*copy).apple.weight, 3);
  EXPECT_TRUE(copy->FindField<int>("height"));
  // No float is found for an int, for a whole record, for an unknown part, for a part of a number,
  // or for an empty name.
  for (const char* name : {"height", "apple", "apple.taste", "height.weight", ""})
    EXPECT_FALSE(copy->FindField<float>(name)) << name;
  // Noise is registered but is no Tree, and PearTree isn't registered at all; both give null.
  EXPECT_FALSE(Asset::Make<Tree>("Noise"));
  EXPECT_FALSE(Asset::Make<Tree>("PearTree"));
}
