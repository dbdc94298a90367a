#include "engine/interface/TextureAtlas.h"

namespace engine {

namespace {
constexpr int kPageSize = 1024;
constexpr int kGap = 1;  // so that neighbours don't bleed into each other
}  // namespace

bool TextureAtlas::FindPlace(Page& page, int width, int height, int& x, int& y) {
  const int pageWidth = page.texture->Width(), pageHeight = page.texture->Height();
  Shelf* best = nullptr;
  for (Shelf& shelf : page.shelves) {
    const bool fits = shelf.height >= height && shelf.used + width <= pageWidth;
    if (fits && shelf.height <= height + height / 4 + 4 && (!best || shelf.height < best->height)) best = &shelf;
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
  const int wide = width + kGap, high = height + kGap;
  const auto hasPlace = [&](Page& page) { return FindPlace(page, wide, high, x, y); };
  auto page = std::find_if(m_pages.begin(), m_pages.end(), hasPlace);
  if (page == m_pages.end()) {
    const int size = std::max({kPageSize, wide, high});
    page = m_pages.insert(page, {std::make_shared<Texture>(size, size, m_format), {}, 0});
    hasPlace(*page);
  }
  Texture& texture = *page->texture;
  texture.Update(x, y, width, height, pixels);
  const float size = static_cast<float>(texture.Width());
  // Texture coordinates count from the lower left corner.
  return {page->texture, {static_cast<float>(x) / size, 1 - static_cast<float>(y + height) / size,
                          static_cast<float>(width) / size, static_cast<float>(height) / size}};
}

}  // namespace engine
