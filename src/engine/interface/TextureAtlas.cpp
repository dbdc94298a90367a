/*
 * Packs pictures into large textures, row by row on shelves. Add tries the pages in order;
 * FindPlace reserves a spot on a fitting shelf or opens a new one, and if no page has room, Add
 * appends another. Then the pixels are copied and the texture is returned with the piece's
 * coordinates. Space isn't given back piece by piece; Clear drops all pages at once.
 */
#include "engine/interface/TextureAtlas.h"

namespace engine {

namespace {
constexpr int kPageSize = 1024;
constexpr int kEdge = 1;  // around each piece, so that neighbours don't bleed into it

// The outermost pixels once more around the piece: smoothing at its edge finds the right colour there.
std::vector<uint8_t> Frame(int width, int height, const uint8_t* pixels) {
  // Clamping repeats the nearest pixel, so 2 by 2 pixels become 4 by 4. Both measures must be at
  // least 1, and pixels must have four bytes each.
  std::vector<uint8_t> framed;
  framed.reserve(static_cast<size_t>((width + 2) * (height + 2) * 4));
  for (int y = -1; y <= height; ++y)
    for (int x = -1; x <= width; ++x) {
      const int column = std::clamp(x, 0, width - 1), row = std::clamp(y, 0, height - 1);
      const uint8_t* pixel = pixels + (row * width + column) * 4;
      framed.insert(framed.end(), pixel, pixel + 4);
    }
  return framed;
}

}  // namespace

bool TextureAtlas::FindPlace(Page& page, int width, int height, int& x, int& y) {
  const int pageWidth = page.texture->Width(), pageHeight = page.texture->Height();
  Shelf* best = nullptr;
  for (Shelf& shelf : page.shelves) {
    const bool fits = shelf.height >= height && shelf.used + width <= pageWidth;
    // A shelf may be somewhat too tall, but not wastefully: a piece 20 high goes on shelves up to
    // 20 + 5 + 4 = 29. The lowest of them wins.
    if (fits && shelf.height <= height + height / 4 + 4 && (!best || shelf.height < best->height))
      best = &shelf;
  }
  if (!best) {
    if (page.used + height > pageHeight || width > pageWidth) return false;
    best = &page.shelves.emplace_back(Shelf{page.used, height, 0});
    page.used += height;
  }
  x = best->used;
  y = best->top;
  best->used += width;
  return true;
}

TextureAtlas::Piece TextureAtlas::Add(int width, int height, const uint8_t* pixels) {
  int x = 0, y = 0;
  const int wide = width + 2 * kEdge, high = height + 2 * kEdge;
  const auto hasPlace = [&](Page& page) { return FindPlace(page, wide, high, x, y); };
  auto page = std::find_if(m_pages.begin(), m_pages.end(), hasPlace);
  if (page == m_pages.end()) {
    // A piece larger than a usual page gets a page of its own size, so the search that follows
    // finds room on the empty page.
    const int size = std::max({kPageSize, wide, high});
    page = m_pages.insert(page, {std::make_shared<Texture>(size, size, m_format), {}, 0});
    page->texture->shrinks = false;  // in smaller copies neighbours would run into each other
    hasPlace(*page);
  }
  Texture& texture = *page->texture;
  if (m_format == TextureFormat::Color) {
    const auto framed = Frame(width, height, pixels);
    texture.Update(x, y, wide, high, framed.data());
  } else {
    // Here the edge is left unwritten, as Frame only handles four bytes a pixel.
    texture.Update(x + kEdge, y + kEdge, width, height, pixels);
  }
  x += kEdge;
  y += kEdge;
  // Pages are square, so the width serves for both directions.
  const float size = static_cast<float>(texture.Width());
  // Texture coordinates count from the lower left corner.
  return {page->texture,
          {static_cast<float>(x) / size, 1 - static_cast<float>(y + height) / size,
           static_cast<float>(width) / size, static_cast<float>(height) / size}};
}

}  // namespace engine
