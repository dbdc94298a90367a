// Packs many small pictures into few textures, so that a canvas is drawn in few steps.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/picture/Texture.h"

namespace engine {

class TextureAtlas {
 public:
  explicit TextureAtlas(TextureFormat format) : m_format(format) {}

  struct Piece {
    std::shared_ptr<Texture> texture;
    Rect uv;
  };
  Piece Add(int width, int height, const uint8_t* pixels);
  size_t PageCount() const { return m_pages.size(); }
  // Pieces that are still in use keep their textures.
  void Clear() { m_pages.clear(); }

 private:
  // Pictures of about one height stand side by side on a shelf.
  struct Shelf {
    int top, height, used;
  };
  struct Page {
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int used;  // rows
  };
  static bool FindPlace(Page& page, int width, int height, int& x, int& y);

  TextureFormat m_format;
  std::vector<Page> m_pages;
};

}  // namespace engine
