/*
 * Gives out the pixels of sprites, either from a finished texture or painted from a look when they
 * are first asked for. Painted pieces go into one atlas that all sprites share, and each sprite
 * remembers its own by scale. Since they are kept, a look has to be complete before the first
 * painting.
 */
#include "engine/interface/Sprite.h"

#include "engine/interface/SpritePainter.h"
#include "engine/interface/TextureAtlas.h"

namespace engine {

REGISTER_ASSET(Sprite)
REGISTER_ASSET(SpriteAtlas)
// Textures for shapes and materials are described like sprites.
REGISTER_ASSET_MAKER(Texture, [](AssetSource& source) -> std::shared_ptr<Asset> {
  return std::make_shared<Texture>(PaintSprite(source.As<SpriteLook>(), 0, 1));
})

namespace {
bool IsPlainGradient(const SpriteLook& look) {
  return look.shape == SpriteShape::Tile && look.radius <= 0 && look.line <= 0 && look.lip <= 0 &&
         look.shadow <= 0 && look.symbol.empty();
}
}  // namespace

// The texture must not be null: its measures are read at once and become the size, one unit for a
// pixel.
Sprite::Sprite(std::shared_ptr<Texture> texture) : m_texture(std::move(texture)) {
  look.shape = SpriteShape::None;
  look.size = {static_cast<float>(m_texture->Width()), static_cast<float>(m_texture->Height())};
}

float Sprite::Border() const {
  const float half = std::min(look.size.x, look.size.y) / 2;
  switch (look.shape) {
    case SpriteShape::Tile:
      return std::min(std::max(look.radius, look.line) + look.lip, half);
    case SpriteShape::None:
      return 0;
    default:
      return half;
  }
}

// A disc touches its rectangle, where half of its soft edge would be cut off.
float Sprite::Margin() const {
  // The shadow is painted 0.3 of its length lower and fades out over 1.4 of it, 1.7 in all: a
  // shadow of 10 needs 17.
  return look.shadow > 0 ? std::ceil(look.shadow * 1.7f) : look.shape == SpriteShape::Circle ? 2 : 0;
}

Sprite::Piece Sprite::Pixels(float pixelsPerUnit) const {
  if (m_texture) return {m_texture, {0, 0, 1, 1}, look.size};
  // Without an edge in it, it looks the same when it is stretched, be it over the whole screen.
  return Paint(IsPlainGradient(look) ? 1 : pixelsPerUnit, false);
}

std::shared_ptr<Texture> Sprite::WholeTexture() const {
  if (m_texture) return m_texture;
  if (!m_whole) m_whole = std::make_shared<Texture>(PaintSprite(look, 0, 1));
  return m_whole;
}

Sprite::Piece Sprite::Surroundings(float pixelsPerUnit) const {
  return m_texture ? Piece{} : Paint(pixelsPerUnit, true);
}

Sprite::Piece Sprite::Paint(float pixelsPerUnit, bool inverse) const {
  // Never larger than a large screen, however close a camera comes.
  const float limit = 1024 / std::max(look.size.x, look.size.y);
  // Scales are rounded to hundredths so that nearly equal ones share a piece. For a size of 128
  // the limit is 8, and 1.504 becomes the key 150 and the scale 1.5. Dividing by that same rounded
  // scale below gives the size back in units.
  const int hundred = static_cast<int>(std::lround(Clamp(pixelsPerUnit, 0.05f, limit) * 100));
  const int key = inverse ? -hundred : hundred;
  const auto known = m_pieces.find(key);
  if (known != m_pieces.end()) return known->second;
  static TextureAtlas& atlas = *new TextureAtlas(TextureFormat::Color);
  const float scale = static_cast<float>(hundred) / 100;
  const Bitmap image = inverse ? PaintSurroundings(look, scale) : PaintSprite(look, Margin(), scale);
  const auto piece = atlas.Add(image.width, image.height, image.pixels.data());
  const Vec2 size{static_cast<float>(image.width), static_cast<float>(image.height)};
  return m_pieces[key] = {piece.texture, piece.uv, size / scale};
}

std::shared_ptr<Sprite> SpriteAtlas::Find(std::string_view name) const {
  const auto made = m_made.find(name);
  if (made != m_made.end()) return made->second;
  const std::string key(name);
  const auto* listed = sprites.Find(key);
  if (!listed) return nullptr;
  // Kept, so that asking again gives the same sprite. A name that isn't listed leaves nothing
  // behind.
  return m_made[key] = std::make_shared<Sprite>(*listed ? **listed : StandIn(name));
}

std::shared_ptr<Sprite> SpriteAtlas::At(size_t index) const {
  return index < sprites.size() ? Find((sprites.begin() + static_cast<ptrdiff_t>(index))->first) : nullptr;
}

}  // namespace engine
