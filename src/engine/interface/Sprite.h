// Small pictures for the interface, drawn from short descriptions at the size they are needed in.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace engine {

class Texture;

enum class SpriteShape {
  None,  // only the symbol
  Tile,  // a rectangle with round corners
  Pill,
  Circle,
  Hexagon,
  Triangle,
  Star,
  Badge,  // a disc with a wavy edge
  Shield,
  Heart,
  Drop,
  Arrow,  // points to the right
};
ENUM_NAMES(SpriteShape, None, Tile, Pill, Circle, Hexagon, Triangle, Star, Badge, Shield, Heart, Drop, Arrow)

// What a sprite looks like. Lengths are in units of the interface.
struct SpriteLook {
  SpriteShape shape = SpriteShape::Tile;
  Vec2 size{128, 128};
  Color color{1, 1, 1, 1};
  Color lowColor{0, 0, 0, 0};  // at the lower edge; without alpha a little darker than the other
  float radius = 20;           // of corners
  float line = 0;              // width of the outline
  Color lineColor{1, 1, 1, 1};
  float lip = 0;       // a darker edge below, as of a thick button
  float shadow = 0;    // how far a soft shadow reaches beyond the sprite
  std::string symbol;  // a few letters or signs in the middle
  Color symbolColor{1, 1, 1, 1};
  float symbolSize = 0.6f;  // as a share of the height
  FIELDS(SpriteLook, shape, size, color, lowColor, radius, line, lineColor, lip, shadow, symbol, symbolColor,
         symbolSize)
};

class Sprite : public DataAsset {
 public:
  Sprite() = default;
  explicit Sprite(SpriteLook look) : look(std::move(look)) {}
  // Shows a whole texture.
  explicit Sprite(std::shared_ptr<Texture> texture);

  SpriteLook look;
  FIELDS(Sprite, look)

  // What it measures when nobody stretches it.
  Vec2 Size() const { return look.size; }
  // How much at each edge keeps its size when a picture stretches the rest.
  float Border() const;
  // How far its pixels reach beyond its size.
  float Margin() const;

  struct Piece {
    std::shared_ptr<Texture> texture;
    Rect uv;
    Vec2 size;  // in units, with the margins
  };
  // Its pixels, drawn for this many pixels a unit.
  Piece Pixels(float pixelsPerUnit) const;
  // A texture of its own, for shapes in the world.
  std::shared_ptr<Texture> WholeTexture() const;
  // Of its rectangle all that its shape leaves out, in white.
  Piece Surroundings(float pixelsPerUnit) const;

 private:
  std::shared_ptr<Texture> m_texture;
  Piece Paint(float pixelsPerUnit, bool inverse) const;
  mutable std::shared_ptr<Texture> m_whole;
  mutable std::map<int, Piece> m_pieces;  // by pixels for 100 units; the surroundings below 0
};

// Sprites by name. One that is listed without a description becomes a tile with its initials; a name that
// isn't listed gives none.
class SpriteAtlas : public DataAsset {
 public:
  std::shared_ptr<Sprite> Find(std::string_view name) const;
  std::shared_ptr<Sprite> At(size_t index) const;

  OrderedMap<std::string, std::optional<SpriteLook>> sprites;
  FIELDS(SpriteAtlas, sprites)

  std::shared_ptr<Asset> FindPart(std::string_view name) override { return Find(name); }

 private:
  mutable std::map<std::string, std::shared_ptr<Sprite>, std::less<>> m_made;
};

}  // namespace engine
