/*
 * Finds installed fonts by name and turns their glyphs into coverage maps with FreeType. Find
 * loads a face at the first request and keeps it under its name; GlyphOf turns a letter into the
 * glyph number that Advance and Draw take. Advance and Draw both load into the face's single glyph
 * slot, so each call replaces what the one before left there.
 */
#include "engine/interface/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <filesystem>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

FT_Library Library() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made) != 0) Log::Error("Texts can't be drawn: FreeType doesn't start.");
    return made;
  }();
  return library;
}

// Where the system keeps its fonts, by their names without endings.
const std::map<std::string, std::string>& InstalledFonts() {
  static const auto fonts = [] {
    std::map<std::string, std::string> found;
    std::error_code error;
    std::filesystem::recursive_directory_iterator file("/usr/share/fonts", error), end;
    // "DejaVuSans.ttf" is entered as "DejaVuSans". Of two files with the same stem emplace keeps
    // the first; without the directory the map stays empty.
    for (; !error && file != end; file.increment(error)) found.emplace(file->path().stem(), file->path());
    return found;
  }();
  return fonts;
}

// FreeType counts such sizes in 64ths of a pixel: 1.5 becomes 96.
FT_Fixed ToFixed(float value) { return static_cast<FT_Fixed>(std::lround(value * 64)); }

}  // namespace

Typeface::~Typeface() { FT_Done_Face(m_face); }

Typeface* Typeface::Find(const std::string& name) {
  // Never freed: texts in static objects may outlive them otherwise.
  static auto& known = *new std::map<std::string, std::unique_ptr<Typeface>>();
  const auto place = known.find(name);
  if (place != known.end()) return place->second.get();
  // The entry is made before the file is looked for, so a failure stays as null and isn't tried or
  // logged again.
  auto& made = known[name];
  // "Name:2" opens face 2 of the file "Name"; without a colon it is face 0.
  const size_t colon = name.find(':');
  int number = 0;
  if (colon != std::string::npos) ParseInt(name.substr(colon + 1), number);
  const auto file = InstalledFonts().find(name.substr(0, colon));
  FT_Face face = nullptr;
  if (file != InstalledFonts().end() && Library())
    FT_New_Face(Library(), file->second.c_str(), number, &face);
  if (face)
    made.reset(new Typeface(face));
  else
    Log::Warning("The font '{0}' isn't installed.", name);
  return made.get();
}

uint32_t Typeface::GlyphOf(char32_t letter) const { return FT_Get_Char_Index(m_face, letter); }

float Typeface::Advance(uint32_t glyph) const {
  FT_Fixed advance = 0;
  if (FT_Load_Glyph(m_face, glyph, FT_LOAD_NO_SCALE | FT_LOAD_NO_BITMAP) == 0)
    advance = m_face->glyph->metrics.horiAdvance;
  // Unscaled metrics are in font units: 1024 of 2048 per em give 0.5.
  return static_cast<float>(advance) / static_cast<float>(std::max<int>(1, m_face->units_per_EM));
}

GlyphPixels Typeface::Draw(uint32_t glyph, const GlyphLook& look) const {
  GlyphPixels pixels;
  // At 72 dots per inch a point is a pixel, so the size is given in pixels.
  FT_Set_Char_Size(m_face, 0, ToFixed(look.pixels), 72, 72);
  // Small letters are fitted to the rows of pixels.
  const bool isFitted = look.pixels < 40 && !look.isSlanted && look.outline == 0;
  const int flags = FT_LOAD_NO_BITMAP | (isFitted ? FT_LOAD_TARGET_LIGHT : FT_LOAD_NO_HINTING);
  if (FT_Load_Glyph(m_face, glyph, flags) != 0) return pixels;
  FT_GlyphSlot slot = m_face->glyph;
  if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return pixels;
  if (look.isBold) FT_Outline_Embolden(&slot->outline, ToFixed(look.pixels * 0.045f));
  if (look.isSlanted) {
    // In 16.16 numbers 0x3800 is 0.21875: a point 32 pixels above the baseline moves 7 to the
    // right.
    const FT_Matrix slant{0x10000, 0x3800, 0, 0x10000};
    FT_Outline_Transform(&slot->outline, &slant);
  }
  FT_Outline_Translate(&slot->outline, ToFixed(look.shift), 0);
  FT_Glyph drawn = nullptr;
  if (FT_Get_Glyph(slot, &drawn) != 0) return pixels;
  if (look.outline > 0) {
    FT_Stroker stroker = nullptr;
    FT_Stroker_New(Library(), &stroker);
    FT_Stroker_Set(stroker, ToFixed(look.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&drawn, stroker, false, true);
    FT_Stroker_Done(stroker);
  }
  // On success the bitmap takes the outline's place in drawn, on failure the outline stays;
  // FT_Done_Glyph frees either.
  if (FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    const auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(drawn);
    pixels.left = bitmap->left;
    pixels.top = bitmap->top;
    pixels.width = static_cast<int>(bitmap->bitmap.width);
    pixels.height = static_cast<int>(bitmap->bitmap.rows);
    pixels.cover.resize(static_cast<size_t>(pixels.width) * static_cast<size_t>(pixels.height));
    // Rows are copied singly, as pitch may be larger than width.
    for (int row = 0; row < pixels.height; ++row)
      std::copy_n(bitmap->bitmap.buffer + row * bitmap->bitmap.pitch, pixels.width,
                  pixels.cover.begin() + static_cast<ptrdiff_t>(row) * pixels.width);
  }
  FT_Done_Glyph(drawn);
  return pixels;
}

}  // namespace engine
