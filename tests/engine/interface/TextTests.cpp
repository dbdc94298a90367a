/*
 * Checks how marked-up text is parsed into letters and styles, how text is broken into lines, and
 * which glyphs the fonts deliver. The parser tests look up a letter's style by the index stored
 * with the letter. The layout tests need a stage and measure through PreferredSize, mostly at a
 * given width.
 */
#include "tests/engine/interface/Stage.h"

#include "engine/interface/GlyphAtlas.h"
#include "engine/interface/RichText.h"
#include "engine/interface/Text.h"

using namespace engine;

namespace {
std::string LettersOf(const RichText& text) {
  std::u32string letters;
  for (const Letter& letter : text.letters) letters += letter.code;
  return ToUtf8(letters);
}
RichText Parse(std::string_view text) { return RichText::Parse(text, {}); }
}  // namespace

TEST(RichText, TagsChangeWhatTheyEnclose) {
  // The size is 36 unless told otherwise, so 50% gives 18. The colour is closed while the later
  // size is still open, so c loses the colour but keeps 18.
  const RichText text = Parse("a<color=#ff0000><size=50%>b</color>c</size>d<b>e</b><#00f>f</color><s>g");
  EXPECT_EQ(LettersOf(text), "abcdefg");
  const auto style = [&](size_t letter) { return text.styles[text.letters[letter].style]; };
  EXPECT_FALSE(style(0).hasColor);
  EXPECT_EQ(style(1).color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(style(1).size, 18);
  EXPECT_FALSE(style(2).hasColor);
  EXPECT_EQ(style(2).size, 18);
  EXPECT_EQ(style(3).size, 36);
  EXPECT_TRUE(style(4).isBold);
  EXPECT_EQ(style(5).color, (Color{0, 0, 1, 1}));
  EXPECT_TRUE(style(6).isStruck);
  for (const char* size : {"1e9", "-4000", "nan", "1e9%"}) {
    const RichText odd = Parse("<size=" + std::string(size) + ">a");
    const float letters = odd.styles[odd.letters.back().style].size;
    // A size that is no number fails both comparisons, so "nan" is caught here too.
    EXPECT_TRUE(letters >= 1 && letters <= 500) << size;
  }
}

TEST(RichText, WhatIsNoTagIsText) {
  for (const char* text : {"I <3 candy", "a < b > c", "<unknown=4>x", "<color=soup>x", "1 <", "<>", "<b"})
    EXPECT_EQ(LettersOf(Parse(text)), text);
  EXPECT_EQ(LettersOf(Parse("a<br>b<sprite=2>")), "a\nb\uFFFC");
}

TEST(Text, LinesEndWhereTheirLanguageAllows) {
  Stage stage;
  auto& text = stage.Add<Text>("text", {200, 100});
  text.SetFontSize(20);
  const auto height = [&](const char* words, float width) {
    text.SetText(words);
    // At font size 20 a line is 25 high, so this gives the number of lines.
    return std::lround(text.PreferredSize(width).y / 25);
  };
  EXPECT_EQ(height("", 200), 1);
  // The break at the end opens a third, empty line.
  EXPECT_EQ(height("one\ntwo\n", 200), 3);
  EXPECT_EQ(height("wwwww wwwww", 100), 2);
  EXPECT_EQ(height("wwwwwwwwwwwwwwwwwwww", 100), 4);  // a word longer than the line
  // Each of these letters is 20 wide: five fit into 101, the sixth goes below.
  EXPECT_EQ(height("糖果糖果糖果", 101), 2);
  EXPECT_EQ(height("糖果糖果糖。", 101), 2);
  text.SetText("糖果糖果糖。果");  // the stop can't begin a line: its letter comes along
  // Without the rule five letters would make 100; four stay, which is 80.
  EXPECT_NEAR(text.PreferredSize(101).x, 80, 1);

  text.SetText("-wwwww");  // a minus stays with what follows
  const float signedWord = text.PreferredSize().x;
  text.SetText("www -wwwww");
  // A break after the minus would leave no line as wide as the whole signed word.
  EXPECT_NEAR(text.PreferredSize(signedWord + 5).x, signedWord, 1);

  // A text that fits exactly doesn't break.
  text.SetText("Keep the candy");
  const Vec2 size = text.PreferredSize();
  EXPECT_EQ(text.PreferredSize(size.x).y, size.y);
  text.SetWraps(true);
  text.GetRect().SetSize({size.x / 2, size.y});
  text.SetSmallestSize(4);
  // At half the width the words need more height than the box has, so they must shrink; a caret
  // lower than a full line of 25 shows it.
  EXPECT_LT(text.CaretPlace(0).height, 25);
}

TEST(Text, KnowsAllLettersOfItsLanguages) {
  Stage stage;
  for (const char32_t letter : std::u32string_view(U"糖aЖñ灣ごカ★"))
    for (const bool bold : {false, true}) EXPECT_NE(Font::Default()->GlyphOf(letter, bold).face, nullptr);
  EXPECT_TRUE(stage.TakeLog().empty());
}

// A letter that another text needed a little larger isn't taken as it is.
TEST(Text, LettersOfOneWordAreOfOneHeight) {
  const Typeface* face = Typeface::Find("Quicksand-Bold");
  ASSERT_TRUE(face);
  const auto top = [&](char32_t letter, float pixels) {
    return GlyphAtlas::Get(*face, face->GlyphOf(letter), {.pixels = pixels}).top;
  };
  // The result doesn't matter here: the call only makes the larger letter exist before the smaller
  // one is asked for.
  top(U'a', 22.8f);
  EXPECT_EQ(top(U'a', 22.667f), top(U'n', 22.667f));
}
