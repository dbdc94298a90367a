// One installed font file, or one face of a collection: which letters it has, and what they look like. For
// the sources of this folder only.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct FT_FaceRec_;

namespace engine {

// How a glyph is to be drawn.
struct GlyphLook {
  float pixels = 32;  // height of an em
  float outline = 0;  // pixels that the edge is moved outwards
  float shift = 0;    // share of a pixel to the right
  bool isBold = false;
  bool isSlanted = false;
};

// How much of each pixel a glyph covers.
struct GlyphPixels {
  int left = 0, top = 0;  // of the upper left pixel, from the point on the baseline that the glyph starts at
  int width = 0, height = 0;
  std::vector<uint8_t> cover;  // row by row from the top
};

class Typeface {
 public:
  // By name, as in Font; none when it isn't installed, which is logged once.
  static Typeface* Find(const std::string& name);
  ~Typeface();

  uint32_t GlyphOf(char32_t letter) const;  // 0: it has none
  float Advance(uint32_t glyph) const;      // in ems
  GlyphPixels Draw(uint32_t glyph, const GlyphLook& look) const;

 private:
  explicit Typeface(FT_FaceRec_* face) : m_face(face) {}
  FT_FaceRec_* m_face;
};

}  // namespace engine
