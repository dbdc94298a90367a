/*
 * Parses YAML into a tree of nodes and reads such trees into records. The two stages fail
 * differently: Yaml::Parse throws a YamlError at the first problem, while YamlReader logs each
 * mistake, leaves that field at its default and goes on. ReadTrap runs both for a record with many
 * kinds of fields. The remaining tests look at the tree itself, with its aliases, merged maps and
 * error places.
 */
#include "engine/base/Yaml.h"

#include <gtest/gtest.h>

#include "engine/base/Curve.h"
#include "engine/base/Math.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

// The values are single bits, so a list of names can be combined into one value.
enum class Reach { Near = 1, Far = 2, Sky = 4 };
ENUM_NAMES(Reach, Near, Far, Sky)
struct Bolt {
  int count = 1;
  float speed = 2;
  FIELDS(Bolt, count, speed)
};
struct Trap {
  std::string name = "none";
  uint8_t level = 1;
  bool armed = false;
  Reach reach = Reach::Near;
  Vec3 place, size;
  Quat turn;
  Color tint;
  Curve path;
  std::vector<Bolt> bolts;
  std::map<Reach, std::string> notes;
  std::set<int> marks;
  std::optional<Bolt> spare;
  FIELDS(Trap, name, level, armed, reach, place, size, turn, tint, path, bolts, notes, marks, spare)
};

// The name is passed twice because both stages put it in front of their messages.
Trap ReadTrap(const std::string& text) {
  Trap trap;
  YamlReader("trap.yaml").Read(Yaml::Parse(text, "trap.yaml"), trap);
  return trap;
}

}  // namespace

TEST(Yaml, RecordsAreReadInTheirShortForms) {
  TestHost host;
  const Trap trap = ReadTrap(R"(
name: "10: hot"
level: 200
armed: true
reach: [Near, Sky]
place: [1, 2.5, -3]
size: 2
turn: [0, 90, 0]
tint: "#FF000080"
path: [[0, 0], [2, 10]]
bolts:
  - {speed: 1.5}
  - [4, 5]
notes: {Near: close, 2: away}
marks: [5, 3, 5]
spare: {count: 9}
)");
  EXPECT_EQ(trap.name, "10: hot");
  EXPECT_EQ(trap.level, 200);
  EXPECT_TRUE(trap.armed);
  // Near and Sky together: 1 | 4 = 5.
  EXPECT_EQ(static_cast<int>(trap.reach), 5);
  EXPECT_EQ(trap.place, Vec3(1, 2.5f, -3));
  // A single number fills all three axes.
  EXPECT_EQ(trap.size, Vec3(2, 2, 2));
  EXPECT_EQ(trap.turn, Quat::Euler(0, 90, 0));
  // The last two digits are the opacity: hex 80 is 128 of 255.
  EXPECT_EQ(trap.tint, (Color{1, 0, 0, 128 / 255.0f}));
  EXPECT_EQ(trap.path.Evaluate(1), 5);
  ASSERT_EQ(trap.bolts.size(), 2u);
  // The map form leaves out count, which keeps its default of 1. The list form [4, 5] fills the
  // fields in the order of FIELDS, so speed is 5.
  EXPECT_EQ(trap.bolts[0].count, 1);
  EXPECT_EQ(trap.bolts[1].speed, 5);
  // The key was written as the number 2, which is accepted in place of the name Far.
  EXPECT_EQ(trap.notes.at(Reach::Far), "away");
  EXPECT_EQ(trap.marks, (std::set<int>{3, 5}));
  EXPECT_EQ(trap.spare->count, 9);
}

TEST(Yaml, EachMistakeIsNamedWithItsPlaceAndTheRestIsRead) {
  TestHost host;
  const Trap trap = ReadTrap(R"(name: [1]
level: 300
armed: yes
reach: Away
place: [1, x]
colour: red
bolts: {a: 1}
size: 3)");
  EXPECT_EQ(host.TakeLog(LogLevel::Error),
            (std::vector<std::string>{
                "trap.yaml:1:1: expected a text, found a list", "trap.yaml:2:1: 300 is out of range",
                "trap.yaml:3:1: expected true or false, found 'yes'",
                "trap.yaml:4:1: expected one of Near, Far, Sky, found 'Away'",
                "trap.yaml:5:12: expected a number, found 'x'", "trap.yaml:6:1: Trap has no field 'colour'",
                "trap.yaml:7:1: expected a list, found a map"}));
  EXPECT_EQ(trap.name, "none");
  // 300 is too large for a uint8_t and is refused, not cut down to its low bits.
  EXPECT_EQ(trap.level, 1);
  EXPECT_EQ(trap.size, Vec3(3, 3, 3));
}

TEST(Yaml, AMapTakesWhatItLacksFromAnother) {
  const Yaml file = Yaml::Parse("first: &first {a: 1, b: 2}\nsecond: {<<: *first, b: 3}", "file");
  const Yaml& second = *file.Find("second");
  // "<<" takes over the entries of the other map and doesn't remain as a key itself; b is already
  // present and keeps its own 3.
  ASSERT_EQ(second.keys.size(), 2u);
  EXPECT_EQ(second.Find("a")->text, "1");
  EXPECT_EQ(second.Find("b")->text, "3");
}

TEST(Yaml, AliasesRepeatWhatTheyName) {
  const Yaml root = Yaml::Parse("a: &x {b: [1, &y two]}\nc: *x\nd: *y", "a.yaml");
  EXPECT_EQ(root.Find("c")->Find("b")->items[1].text, "two");
  EXPECT_EQ(root.Find("d")->text, "two");

  // Each list names the one before it ten times, so the twelfth would hold 10^12 items if written
  // out. The parser has to give up before it has spent the memory.
  std::string bomb = "a0: &a0 [1, 1, 1, 1, 1, 1, 1, 1, 1, 1]\n";
  for (int i = 1; i < 12; ++i) {
    const std::string before = "*a" + std::to_string(i - 1), name = "a" + std::to_string(i);
    bomb += name + ": &" + name + " [" + before;
    for (int times = 1; times < 10; ++times) bomb += ", " + before;
    bomb += "]\n";
  }
  EXPECT_THROW(Yaml::Parse(bomb, "a.yaml"), YamlError);
}

TEST(Yaml, TextsThatAreNoYamlAreErrorsWithTheirPlace) {
  const auto problem = [](const std::string& text) -> std::string {
    try {
      Yaml::Parse(text, "a.yaml");
    } catch (const YamlError& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(problem("a: 1\na: 2"), "a.yaml:2:1: 'a' stands here twice");
  EXPECT_EQ(problem("a: &x [1, *x]"), "a.yaml:1:11: an alias can't stand within what it names");
  // An alias is refused as a key even though it names a plain text.
  EXPECT_EQ(problem("a: &x 1\n*x : 2"), "a.yaml:2:1: a key must be a text");
  EXPECT_TRUE(problem("a: 1\n  b: 2").starts_with("a.yaml:2:4: "));
  EXPECT_TRUE(problem("a: 1\nb: {c: [").starts_with("a.yaml:2:9: "));
  // Deep nesting must end in an error and not in an exhausted stack. An empty text, by contrast,
  // is valid.
  EXPECT_NE(problem(std::string(100'000, '[')), "");
  EXPECT_EQ(problem(""), "");
}
