// Small pictures for the interface, drawn from short descriptions at the size they are needed in.
#pragma once

#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "engine/base/OrderedMap.h"

namespace engine {

class Texture;

enum class SpriteShape {
  None,  // only the symbol
  Tile,  // a rectangle with round corners
  Circle,
  Ring,
  Pill,
  Heart,
  Star,
  Diamond,
  Hexagon,
  Triangle,
  Shield,
  Drop,
  Bubble,
  Badge,
};
ENUM_NAMES(SpriteShape, None, Tile, Circle, Ring, Pill, Heart, Star, Diamond, Hexagon, Triangle, Shield, Drop,
           Bubble, Badge)

// What a sprite looks like. Lengths are in units of the interface.
struct SpriteLook {
  SpriteShape shape = SpriteShape::Tile;
  Vec2 size{128, 128};
  Color color{1, 1, 1, 1};
  Color lowColor{0, 0, 0, 0};  // at the lower edge; without alpha it is the same
  float radius = 16;           // of a tile's corners
  float line = 0;              // width of the outline
  Color lineColor{1, 1, 1, 1};
  float lip = 0;       // a darker edge below, as of a thick button
  float shadow = 0;    // how far a soft shadow reaches
  std::string symbol;  // a character or two, in the middle
  Color symbolColor{1, 1, 1, 1};
  float symbolSize = 0.6f;  // as a share of the height
  FIELDS(SpriteLook, shape, size, color, lowColor, radius, line, lineColor, lip, shadow, symbol, symbolColor,
         symbolSize)
};

class Sprite : public DataAsset {
 public:
  Sprite() = default;
  explicit Sprite(SpriteLook look, std::string title = "") : look(std::move(look)), title(std::move(title)) {}
  // Shows a texture, or a part of it.
  explicit Sprite(std::shared_ptr<Texture> texture);

  SpriteLook look;
  std::string title;  // its name in its atlas
  FIELDS(Sprite, look)

  // What it measures when nobody stretches it.
  Vec2 Size() const;
  // How much at each edge keeps its size when a picture stretches the rest.
  float Border() const;

  struct Piece {
    std::shared_ptr<Texture> texture;
    Rect uv;
  };
  // Its pixels, sharp when shown at this many pixels for a unit.
  Piece Pixels(float pixelsPerUnit) const;

 private:
  std::shared_ptr<Texture> m_texture;
};

// Sprites by name. One that is listed without a description becomes a tile with its initials; a name that
// isn't listed gives none.
class SpriteAtlas : public DataAsset {
 public:
  std::shared_ptr<Sprite> Find(std::string_view name) const;

  OrderedMap<std::string, std::optional<SpriteLook>> sprites;
  FIELDS(SpriteAtlas, sprites)

 private:
  mutable OrderedMap<std::string, std::shared_ptr<Sprite>> m_made;
};

}  // namespace engine
