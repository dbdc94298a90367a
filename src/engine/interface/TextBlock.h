// A text set in lines: where each letter stands. Works without a picture. For the sources of this folder
// only.
//
// Places count in units from the upper left corner, y downwards.
#pragma once

#include "engine/interface/Font.h"
#include "engine/interface/RichText.h"
#include "engine/interface/Text.h"

namespace engine {

class TextBlock {
 public:
  struct Line {
    size_t first, end;  // letters
    float width = 0;    // without blanks at its end
    float top = 0, height = 0, baseline = 0;
    float size = 0;  // of its largest letters
    float indent = 0;
  };

  // Takes the text apart and measures its letters.
  void Set(RichText text, const Font& font, const TextSpacing& spacing, float size);
  // Breaks it into lines of at most this width; 0 for no limit.
  void Wrap(float width);

  Vec2 Size() const { return m_size; }
  const std::vector<Line>& Lines() const { return m_lines; }
  size_t Count() const { return m_text.letters.size(); }
  char32_t CodeOf(size_t letter) const { return m_text.letters[letter].code; }
  const LetterStyle& StyleOf(size_t letter) const { return m_text.styles[m_text.letters[letter].style]; }
  const FontGlyph& GlyphOf(size_t letter) const { return *m_places[letter].glyph; }
  // From the start of its line.
  float XOf(size_t letter) const { return m_places[letter].x; }
  float AdvanceOf(size_t letter) const { return m_places[letter].advance; }
  float FontScale() const { return m_fontScale; }

 private:
  struct Place {
    const FontGlyph* glyph;
    float advance;
    float x = 0;
    bool mayBreakBefore;
  };
  bool MayBreakBetween(size_t letter) const;  // it and the one before
  void AddLine(size_t first, size_t end);

  RichText m_text;
  TextSpacing m_spacing;
  float m_usualSize = 0, m_fontScale = 1;
  std::vector<Place> m_places;
  std::vector<Line> m_lines;
  Vec2 m_size;
  float m_wrappedAt = -1;
};

}  // namespace engine
