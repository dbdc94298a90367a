/*
 * Checks how the text of a table cell becomes a typed value, and how CSV text is first cut into
 * rows and cells. Read and Fails wrap the same Parse call, one for cells that must give a value
 * and one for cells that must be refused. The separators are used up from the outermost level
 * inwards, so the nesting of the target type decides how many are needed. A malformed number still
 * counts as parsed and gives zero, whereas some broken structures give no value at all.
 */
#include "config/CfgParamParser.h"

#include <gtest/gtest.h>

#include "config/AudioType.h"
#include "config/CSVFileParser.h"
#include "config/TileTables.h"

using namespace game;

namespace {

// A refused cell is recorded as a failure here, so an expected zero below means a parsed zero and
// not a missing value.
template <class T>
T Read(std::string_view cell, std::string_view separators = "") {
  const auto value = CfgParamParser::Parse<T>(cell, separators);
  EXPECT_TRUE(value) << cell;
  return value.value_or(T());
}
template <class T>
bool Fails(std::string_view cell, std::string_view separators) {
  return !CfgParamParser::Parse<T>(cell, separators);
}

TEST(CfgParamParser, ReadsNumbersAndTexts) {
  EXPECT_EQ(Read<int>(" -12 "), -12);
  EXPECT_EQ(Read<int>("12x"), 0);
  EXPECT_EQ(Read<int>(""), 0);
  EXPECT_EQ(Read<float>("1,234.5"), 1234.5f);
  EXPECT_TRUE(Read<bool>(" TRUE"));
  EXPECT_FALSE(Read<bool>("yes"));
  // Unlike numbers, texts keep their leading blank, and the two characters backslash and n become
  // one line break.
  EXPECT_EQ(Read<std::string>(" one\\ntwo"), " one\ntwo");
}

TEST(CfgParamParser, ReadsNestedCells) {
  using Cells = std::vector<std::vector<Int2>>;
  // The & parts the lists, + the pairs within a list and * the two numbers of a pair, so "1*2+3*4"
  // becomes {1, 2} and {3, 4}.
  EXPECT_EQ(Read<Cells>("1*2+3*4&5*6", "&+*"), (Cells{{{1, 2}, {3, 4}}, {{5, 6}}}));
  // The gap between two separators keeps its place as a zero, so later elements don't move up.
  EXPECT_EQ(Read<std::vector<int>>("1&&3", "&"), (std::vector<int>{1, 0, 3}));
  EXPECT_TRUE(Read<std::vector<int>>(" ", "").empty());
  // One number is too few for a pair; the result is the zero pair, not {7, 0}, and not a refusal.
  EXPECT_EQ(Read<Int2>("7", "*"), (Int2{0, 0}));
  using Buffs = std::vector<OrderedMap<std::string, float>>;
  EXPECT_EQ(Read<Buffs>("Health*1.5+Damage*2&Mass*1", "&+*"),
            (Buffs{{{"Health", 1.5f}, {"Damage", 2.0f}}, {{"Mass", 1.0f}}}));

  EXPECT_TRUE(Fails<Cells>("1*2+3*4", "&+"));   // no separator for the pairs
  EXPECT_TRUE(Fails<Cells>("&1*2", "&+*"));     // nothing to begin with
  EXPECT_TRUE(Fails<Buffs>("A*1+A*2", "&+*"));  // a key twice
  EXPECT_TRUE(Fails<Buffs>("Health", "&+*"));   // a key alone
}

TEST(CfgParamParser, ReadsTheGamesOwnValues) {
  // The percent sign sets the flag and leaves the number as written: 15, not 0.15.
  const auto percent = Read<BuffParam>("15%"), amount = Read<BuffParam>("-0.5");
  EXPECT_TRUE(percent.IsPercentage);
  EXPECT_EQ(percent.Value, 15);
  EXPECT_FALSE(amount.IsPercentage);
  EXPECT_EQ(amount.Value, -0.5f);

  const auto traps = Read<std::vector<TrapPlaceInfo>>("101*3*4*90&7*1", "&*");
  ASSERT_EQ(traps.size(), 2u);
  EXPECT_EQ(traps[0].ID, 101);
  EXPECT_EQ(traps[0].PositionZ, 4);
  EXPECT_EQ(traps[0].RotateY, 90);
  // "7*1" has two of the four parts used above. The entry stays in the list, but its ID is 0 and
  // not 7.
  EXPECT_EQ(traps[1].ID, 0);

  EXPECT_EQ(Read<LevelStage>("TrapSelect|InRound"), LevelStage{9});
  // Names and plain numbers can be mixed, and their bits are joined.
  EXPECT_EQ(Read<LevelStage>("TrapSelect+8", "+"), LevelStage{9});
  // Names are matched with their case; an unknown one gives 0 and is still no refusal.
  EXPECT_EQ(Read<LevelStage>("trapselect"), LevelStage{0});
  EXPECT_EQ(Read<std::vector<AudioType>>("normal_bgm_1&回收", "&"),
            (std::vector{AudioType::normal_bgm_1, AudioType::回收}));
}

// A struct is read in the order given to FIELDS. For "1+2&x" the & parts the two fields and the +
// parts the numbers.
struct Pair {
  std::vector<int> numbers;
  std::string name;
  FIELDS(Pair, numbers, name)
};

TEST(CfgParamParser, KnowsTypeExpressions) {
  // Case and blanks don't matter, and T[] and List<T> mean the same at each depth. An unclosed
  // bracket or a missing struct field must not match.
  const std::tuple<const TypeInfo&, const char*, bool> cases[] = {
      {TypeOf<int>(), "Int", true},
      {TypeOf<int>(), "float", false},
      {TypeOf<std::vector<int>>(), "int[]", true},
      {TypeOf<std::vector<int>>(), "List < int >", true},
      {TypeOf<std::vector<int>>(), "int", false},
      {TypeOf<std::vector<std::vector<Int2>>>(), "LIST<Vector2Int[]>", true},
      {TypeOf<std::vector<std::vector<Int2>>>(), "LIST<VECTOR2INT>[]", true},
      {TypeOf<std::vector<std::vector<Int2>>>(), "LIST<LIST<VECTOR2INT>", false},
      {TypeOf<OrderedMap<std::string, float>>(), "Dictionary<string, float>", true},
      {TypeOf<TileType_>(), "_TileType", true},
      {TypeOf<Pair>(), "(int[],string)", true},
      {TypeOf<Pair>(), "(int[])", false},
  };
  for (const auto& [type, expression, fits] : cases)
    EXPECT_EQ(CfgParamParser::IsNamed(type, expression), fits) << type.name << " " << expression;
  EXPECT_EQ(Read<Pair>("1+2&x", "&+").numbers, (std::vector<int>{1, 2}));
}

TEST(CSVFileParser, SplitsRows) {
  // Each line is split into three cells. A doubled quote inside quotes stands for one, text
  // between a closing quote and the next comma is dropped, an unclosed quote loses its text, and
  // missing cells are filled up as empty.
  const std::tuple<const char*, std::vector<std::string>> cases[] = {
      {"a,\"b,\"\"c\"\"\",d", {"a", "b,\"c\"", "d"}},
      {"\"ab\"cd,e,f", {"ab", "e", "f"}},
      {"a,\"b,c", {"a", "", ""}},
      {",,", {"", "", ""}},
      {"a,", {"a", "", ""}},
      {"a,b,\"c\"", {"a", "b", "c"}},
  };
  for (const auto& [line, cells] : cases) EXPECT_EQ(CSVFileParser::SplitCSVRowData(line, 3), cells) << line;
  // Too many cells throw instead of being cut off.
  EXPECT_THROW(CSVFileParser::SplitCSVRowData("a,b,c,d", 3), std::length_error);
}

TEST(CSVFileParser, CountsLinesButSkipsEmptyOnes) {
  const auto rows = CSVFileParser::Split("a,b\r\n\r\n1,2\r3,4\n ");
  ASSERT_EQ(rows.size(), 4u);
  EXPECT_EQ(rows[1].line, 3);
  EXPECT_EQ(rows[2].cells, (std::vector<std::string>{"3", "4"}));
  EXPECT_EQ(rows[3].line, 5);
  EXPECT_THROW(CSVFileParser::Split("\n\n"), std::invalid_argument);
}

}  // namespace
