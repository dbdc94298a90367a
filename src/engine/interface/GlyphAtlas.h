// The glyphs that have been drawn, at the sizes they were needed in. For the sources of this folder only.
#pragma once

#include "engine/interface/TextureAtlas.h"
#include "engine/interface/Typeface.h"

namespace engine {

class GlyphAtlas {
 public:
  struct Glyph {
    TextureAtlas::Piece piece;                     // without a texture when there is nothing to see
    int left = 0, top = 0, width = 0, height = 0;  // as in GlyphPixels
  };
  static const Glyph& Get(const Typeface& face, uint32_t number, GlyphLook look);
  static void Clear();
};

}  // namespace engine
