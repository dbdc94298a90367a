/*
 * Checks the conversion between numbers and text, the filling of format strings, and the handling
 * of UTF-8. Input that can't be used never throws here: parsing returns false, unknown places in a
 * format stay as written, and broken bytes turn into replacement characters.
 */
#include "engine/base/Text.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

TEST(Text, NumbersAreShortAndReadBack) {
  // Floats are shown with up to seven significant digits, so 1234567.5 becomes 1234568, and
  // negative zero loses its sign.
  const std::pair<float, const char*> floats[] = {{0.1f, "0.1"},       {3, "3"},
                                                  {-0.0f, "0"},        {1234567.5f, "1234568"},
                                                  {1e10f, "1E+10"},    {0.00001234f, "1.234E-05"},
                                                  {0.0001f, "0.0001"}, {INFINITY, "Infinity"},
                                                  {NAN, "NaN"},        {1 / 3.0f, "0.3333333"}};
  for (const auto& [value, text] : floats) EXPECT_EQ(ToText(value), text);
  EXPECT_EQ(ToText(0.1 + 0.2), "0.30000000000000004");
  EXPECT_EQ(ToText(true), "True");
  int number = 7;
  for (const char* none : {"", "x", "1.5", "99999999999", "1 2"})
    EXPECT_FALSE(ParseInt(none, number)) << none;
  EXPECT_TRUE(ParseInt(" +12 ", number));
  EXPECT_EQ(number, 12);
}

TEST(Text, FormatsFillTheirPlaces) {
  EXPECT_EQ(Format("{1}-{0}-{1}", "a", 2), "2-a-2");
  // Doubled braces stand for single ones. A place without an argument and an unclosed brace are
  // copied unchanged.
  EXPECT_EQ(Format("{{0}} {2} {", 1), "{0} {2} {");
  const std::pair<const char*, const char*> places[] = {
      {"{0:00}", "08"},  {"{0:0.0}", "7.5"}, {"{0:0.00}", "7.50"},  {"{0:0.##}", "7.5"},
      {"{0:F1}", "7.5"}, {"{0:P0}", "750%"}, {"{0:000.0}", "007.5"}};
  for (const auto& [format, text] : places) EXPECT_EQ(Format(format, 7.5f), text) << format;
  EXPECT_EQ(Format("{0:X2} {0:D3}", 10), "0A 010");
  // 1234567.25 lies exactly between two results and goes to the even digit, .2.
  EXPECT_EQ(Format("{0:N0} {1:N0} {2:N1}", 123, -123456, 1234567.25), "123 -123,456 1,234,567.2");
}

TEST(Text, BrokenUtf8NeverEscapes) {
  EXPECT_EQ(ToUtf8(ToCodePoints("aé糖🍬")), "aé糖🍬");
  // The sweet lies beyond U+FFFF and takes two UTF-16 units, the other three characters one each.
  EXPECT_EQ(Utf16Length("aé糖🍬"), 5);
  // A stray byte, a sequence cut short, an overlong zero, a surrogate, and a value above U+10FFFF.
  for (const char* broken : {"\xff", "\xe7\xb3", "\xc0\x80", "\xed\xa0\x80", "\xf5\x80\x80\x80"})
    EXPECT_EQ(ToCodePoints(broken)[0], 0xFFFDu);
}
