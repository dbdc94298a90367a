/*
 * Draws each glyph once per look and keeps its pixels in a shared atlas. Get rounds the look,
 * searches by typeface, number and look, and draws only what isn't there yet.
 */
#include "engine/interface/GlyphAtlas.h"

namespace engine {

namespace {

constexpr size_t kMostPages = 12;

struct GlyphKey {
  const Typeface* face;
  uint64_t look;
  bool operator==(const GlyphKey&) const = default;
};
struct GlyphKeyHash {
  size_t operator()(const GlyphKey& key) const {
    // The lowest bits of an address hardly differ between objects, so they are dropped.
    return (reinterpret_cast<uintptr_t>(key.face) >> 4) * 31 + key.look * 0x9E3779B97F4A7C15ull;
  }
};
struct State {
  TextureAtlas atlas{TextureFormat::Alpha};
  std::unordered_map<GlyphKey, GlyphAtlas::Glyph, GlyphKeyHash> glyphs;
};
State& TheState() {
  static State state;
  return state;
}

}  // namespace

// Both go together, as the glyphs point to pieces of the atlas. References that Get gave out
// before end here.
void GlyphAtlas::Clear() {
  TheState().atlas.Clear();
  TheState().glyphs.clear();
}

const GlyphAtlas::Glyph& GlyphAtlas::Get(const Typeface& face, uint32_t number, GlyphLook look) {
  // Quarters of a pixel are close enough. Glyphs are drawn in them too, whichever text needs them first:
  // otherwise the letters of one word would differ in height.
  const auto inQuarters = [](float& value) {
    // Changes the look itself as well, so 13.1 pixels count as 52 quarters and are drawn as 13.
    const long count = std::lround(value * 4);
    value = static_cast<float>(count) / 4;
    return static_cast<uint64_t>(count);
  };
  const GlyphKey key{&face, number | inQuarters(look.pixels) << 20 | inQuarters(look.outline) << 36 |
                                inQuarters(look.shift) << 52 | uint64_t{look.isBold} << 56 |
                                uint64_t{look.isSlanted} << 57};
  State& state = TheState();
  const auto known = state.glyphs.find(key);
  if (known != state.glyphs.end()) return known->second;
  // Has to come before the new entry is made, which would otherwise be cleared along with the
  // rest.
  if (state.atlas.PageCount() > kMostPages) Clear();
  const GlyphPixels pixels = face.Draw(number, look);
  Glyph& glyph = state.glyphs[key];
  glyph = {{}, pixels.left, pixels.top, pixels.width, pixels.height};
  // A glyph without pixels gets no piece, but is remembered all the same.
  if (pixels.width > 0) glyph.piece = state.atlas.Add(pixels.width, pixels.height, pixels.cover.data());
  return glyph;
}

}  // namespace engine
