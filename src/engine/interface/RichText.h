// Texts with tags, taken apart into letters and the styles they have. For the sources of this folder only.
//
//   <b> <i> <s>                      bold, italic, struck through
//   <color=#ff8800> <#ff8800>        also by name: red, green, white, ...; with alpha: #ff880080
//   <size=32> <size=120%> <size=+4>  units may be written: 32px
//   <indent=20>                      for whole lines
//   <sprite=3>                       a picture from the texts' atlas
//   <br>                             a line's end
//
// Each ends with its closing tag, as in </b>. What is no tag stays as it is.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct LetterStyle {
  float size = 36;
  Color color{1, 1, 1, 1};  // replaces the text's own when hasColor
  bool hasColor = false;
  bool isBold = false, isItalic = false, isStruck = false;
  float indent = 0;  // units
  int sprite = 0;    // of a kSpriteLetter: its number in the atlas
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
};

}  // namespace engine
