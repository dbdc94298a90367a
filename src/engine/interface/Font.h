// The typefaces that texts are written in.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

class Typeface;

// Where a font has a letter.
struct FontGlyph {
  Typeface* face = nullptr;  // none when no typeface has it
  uint32_t number = 0;
  float advance = 0;      // in ems
  bool thickens = false;  // there is no bold form; the plain one is thickened
};

// A font is a list of typefaces: each character comes from the first that has it. A typeface is the name of
// an installed font file without its ending; of a collection, the number after a colon tells which
// ("NotoSansCJK-Regular:2").
class Font : public DataAsset {
 public:
  std::vector<std::string> faces, boldFaces;
  float scale = 1;  // how large letters are beside those of other fonts
  FIELDS(Font, faces, boldFaces, scale)

  const FontGlyph& GlyphOf(char32_t letter, bool bold) const;

  // What texts without a font are written in. It knows all languages.
  static const std::shared_ptr<Font>& Default();

 private:
  FontGlyph Look(char32_t letter, bool bold) const;
  mutable std::unordered_map<uint32_t, FontGlyph> m_glyphs;  // by letter and whether it is bold
};

}  // namespace engine
