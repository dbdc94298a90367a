// Text in the interface, in all languages and with tags:
//
//   <b>bold</b> <color=#ff8800>colour</color> <size=32>size</size> <sprite=3>
//
// RichText.h lists all tags.
#pragma once

#include "engine/base/Math.h"
#include "engine/interface/Font.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Sprite.h"

namespace engine {

class TextBlock;

// What letters have around them and how they are coloured. Widths are shares of the letters' size.
class TextStyle : public DataAsset {
 public:
  float outline = 0;
  Color outlineColor{0, 0, 0, 1};
  Vec2 shadow;
  Color shadowColor{0, 0, 0, 0.5f};
  // On top of the text's own colour, at the upper and the lower edge of the letters.
  Color topColor, bottomColor;
  FIELDS(TextStyle, outline, outlineColor, shadow, shadowColor, topColor, bottomColor)
};

// Beyond what the font says, in hundredths of the letters' size.
struct TextSpacing {
  float character = 0, word = 0, line = 0, paragraph = 0;
  FIELDS(TextSpacing, character, word, line, paragraph)
};

class Text : public Graphic, public LayoutItem {
 public:
  Text();
  ~Text() override;

  const std::string& GetText() const { return m_text; }
  void SetText(std::string text);
  // None for the default font.
  const std::shared_ptr<Font>& GetFont() const { return m_font; }
  void SetFont(std::shared_ptr<Font> font);
  float FontSize() const { return m_fontSize; }
  void SetFontSize(float size);
  void SetStyle(std::shared_ptr<TextStyle> style);
  void SetAlignment(Alignment alignment);
  const TextSpacing& Spacing() const { return m_spacing; }
  void SetSpacing(TextSpacing spacing);
  // Whether tags are followed; otherwise they are text.
  void SetRich(bool rich);
  // Lines end at the rectangle's edge.
  void SetWraps(bool wraps);
  // Letters become smaller, down to this size, until the text fits; 0 keeps their size.
  void SetSmallestSize(float size);
  // Colours from the top to the bottom of each line, on top of the text's colour.
  void SetHasGradient(bool has) { m_hasGradient = has; }
  void SetGradient(Color top, Color bottom);

  // Those that can be seen, without tags.
  int CharacterCount() const;

  // The size the text takes when lines end at this width; 0 for no limit.
  Vec2 PreferredSize(float width = 0) const;
  LayoutWish Wish(int axis) override;

  // Where a letter begins and where a line lies, for carets; and the letter next to a point.
  Rect CaretPlace(int letter) const;
  int LetterAt(Vec2 point) const;

  void Draw(Painter& painter) override;
  void OnFieldsWritten() override { Changed(); }

  FIELDS_EXTENDING(Text, Graphic, m_text, m_font, m_fontSize, m_style, m_alignment, m_spacing, m_isBold,
                   m_wraps, m_smallestSize, m_isRich, m_hasGradient, m_gradientTop, m_gradientBottom)

 private:
  void Changed();
  // Set in lines for the rectangle as it is now.
  const TextBlock& Block() const;
  void Measure(float size) const;
  // Where the block's upper edge lies, and the beginning of a line.
  float TopOf(const TextBlock& block) const;
  float LeftOf(const TextBlock& block, size_t line) const;
  struct Layer;
  void DrawLayer(Painter& painter, const TextBlock& block, const Layer& layer) const;
  void DrawLine(Painter& painter, const TextBlock& block, size_t line, const Layer& layer) const;

  std::string m_text;
  std::shared_ptr<Font> m_font;
  std::shared_ptr<TextStyle> m_style;
  float m_fontSize = 36, m_smallestSize = 0;
  Alignment m_alignment = Alignment::UpperLeft;
  TextSpacing m_spacing;
  bool m_isBold = false, m_wraps = true, m_isRich = true;
  bool m_hasGradient = false;
  Color m_gradientTop, m_gradientBottom;
  std::unique_ptr<TextBlock> m_block;
  mutable float m_measuredSize = -1;  // of the letters in the block; below 0 the text has changed
  mutable float m_fittedSize = -1;    // the largest that fits into the room
  mutable Vec2 m_fittedRoom;
};

}  // namespace engine
