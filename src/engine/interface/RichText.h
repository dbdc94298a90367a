// Texts with tags, taken apart into letters and the styles they have. For the sources of this folder only.
//
//   <b> <i> <u> <s>                     bold, italic, underlined, struck through
//   <color=#ff8800> <#ff8800>           also by name: red, green, white, ...; with alpha: #ff880080
//   <alpha=#80>                         transparency alone
//   <size=32> <size=120%> <size=+4>     units may be written: 32px
//   <sprite=3> <sprite name="coin">     a picture from the texts' atlas
//   <br> <nobr>                         a line's end; no line ends inside
//   <align=center> <indent=20>          for whole lines
//   <sup> <sub> <voffset=5> <cspace=2>  raised, lowered, letters further apart
//   <style=Name>                        the tags that Text::SetNamedStyle gave the name
//   <noparse>                           tags inside are text
//
// Each ends with its closing tag, as in </b>. What is no tag stays as it is.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct LetterStyle {
  float size = 36;
  Color color{1, 1, 1, 1};  // replaces the text's own when hasColor
  bool hasColor = false;
  float alpha = 1;
  bool isBold = false, isItalic = false, isUnderlined = false, isStruck = false;
  bool keepsLine = false;
  float rise = 0, spacing = 0;  // units
  int align = -1;               // 0 left, 1 middle, 2 right; below 0 as the text says
  float indent = 0;
  // In place of the letter: its number or its name in the atlas.
  int sprite = -1;
  std::string spriteName;
};

struct Letter {
  char32_t code;
  uint32_t style;  // its place in the styles
};
constexpr char32_t kSpriteLetter = 0xFFFC;

struct RichText {
  std::vector<Letter> letters;
  std::vector<LetterStyle> styles;

  // first: the style of what stands outside of all tags.
  static RichText Parse(std::string_view text, const LetterStyle& first);
  static RichText Plain(std::string_view text, const LetterStyle& first);
  static void NameStyle(std::string name, std::string openingTags);
};

}  // namespace engine
