/*
 * Finds the typeface and glyph for a letter by going through the font's lists in order, and
 * remembers each answer. A letter that was asked for once keeps its answer, even if the lists
 * change later.
 */
#include "engine/interface/Font.h"

#include "engine/interface/Typeface.h"

namespace engine {

REGISTER_ASSET(Font)

const std::shared_ptr<Font>& Font::Default() {
  static const auto font = [] {
    auto made = std::make_shared<Font>();
    made->faces = {"Quicksand-Medium", "NotoSans-Regular", "NotoSansCJK-Regular:2",
                   "NotoSansSymbols2-Regular", "Symbola_hint"};
    made->boldFaces = {"Quicksand-Bold", "NotoSans-Bold", "NotoSansCJK-Bold:2"};
    return made;
  }();
  return font;
}

const FontGlyph& Font::GlyphOf(char32_t letter, bool bold) const {
  // The lowest bit tells bold from plain: 'A', which is 65, has the key 130, or 131 in bold.
  const uint32_t key = static_cast<uint32_t>(letter) << 1 | (bold ? 1 : 0);
  const auto known = m_glyphs.find(key);
  if (known != m_glyphs.end()) return known->second;
  return m_glyphs[key] = Look(letter, bold);
}

FontGlyph Font::Look(char32_t letter, bool bold) const {
  const auto find = [&](const std::vector<std::string>& names, bool thickens) {
    FontGlyph found;
    for (const std::string& name : names) {
      Typeface* face = Typeface::Find(name);
      const uint32_t number = face ? face->GlyphOf(letter) : 0;
      // Number 0 means that the typeface is missing or lacks the letter, so the next name gets its
      // turn.
      if (number == 0) continue;
      found = {face, number, face->Advance(number), thickens};
      break;
    }
    return found;
  };
  FontGlyph found;
  if (bold) found = find(boldFaces, false);
  // Bold letters without a bold typeface fall back to the plain ones, marked to be thickened. If
  // that fails too, the box 0x25A1 stands in, but not for itself, which would never end, nor for
  // spaces and control characters.
  if (!found.face) found = find(faces, bold);
  // The sign for letters that no typeface has.
  if (!found.face && letter != 0x25A1 && letter > ' ') return GlyphOf(0x25A1, bold);
  return found;
}

}  // namespace engine
