/*
 * Gives a level its picture: the loaded tile itself if it has a symbol or no map text is found,
 * otherwise a plan of the map painted onto the tile's look. Of loads both and calls DrawPlan when
 * its cache holds no picture for this text. DrawPlan reads the text into a grid, and each cell
 * becomes one rounded spot, some with a smaller mark on top. The painting changes plain pixels in
 * a Bitmap, which becomes a texture at the end.
 */
#include "ui/screens/levels/MiniMaps.h"

#include "config/TileTables.h"
#include "engine/assets/Assets.h"
#include "engine/interface/Sprite.h"
#include "engine/interface/SpritePainter.h"
#include "engine/picture/Bitmap.h"
#include "engine/picture/Texture.h"
#include "levelmap/files/TerrainText.h"
#include "ui/UISpriteResources.h"

namespace game {

namespace {

constexpr float kPlanMargin = 10;
constexpr Color kPlanRoad{1, 0.97f, 0.9f}, kPlanWall{0.55f, 0.47f, 0.7f},
    kPlanScenery{0.15f, 0.3f, 0.3f, 0.16f};
constexpr Color kPlanWater{0.3f, 0.66f, 0.93f}, kPlanIce{0.72f, 0.93f, 1}, kPlanDanger{1, 0.72f, 0.3f};
constexpr Color kPlanPortal{0.75f, 0.4f, 0.95f}, kPlanInk{0.27f, 0.21f, 0.35f},
    kPlanCandy{0.95f, 0.3f, 0.48f};

// None for a tile that leaves its cell as the one below has made it.
std::optional<Color> PlanColorOf(const TerrainText::TileToken& tile) {
  // The key is asked before the mode, so these tiles get their own colour whatever mode they have.
  const std::string& kind = tile.info->SceneTileKey;
  if (kind == "IceWall") return kPlanIce;
  if (kind == "PortalWall") return kPlanPortal;
  if (kind == "Fence" || kind == "DamageRoad") return kPlanDanger;
  switch (tile.kind.mode) {
    case TileMode::Road:
      return kPlanRoad;
    case TileMode::Water:
      return kPlanWater;
    case TileMode::NormalWall:
    case TileMode::MoveWall:
      return kPlanWall;
    case TileMode::DecorativeWall:
      return kPlanScenery;
    default:
      return std::nullopt;
  }
}

// A square with round corners; a disc when their radius is half its side.
void PaintPlanSpot(Bitmap& picture, Vec2 middle, float side, float radius, Color color) {
  // The edge fades out half a pixel outside the side, so a reach of one pixel more than half the
  // side is enough to catch it.
  const float reach = side / 2 + 1, straight = side / 2 - radius;
  const auto first = [reach](float at) { return std::max(0, static_cast<int>(at - reach)); };
  const auto end = [reach](float at, int size) { return std::min(size, static_cast<int>(at + reach) + 1); };
  // How far the pixel's centre lies past the straight part of the side. It is 0 along that part,
  // so there the other axis alone decides and the edge stays straight.
  const auto beyond = [straight](int pixel, float at) {
    return std::max(0.0f, std::abs(static_cast<float>(pixel) + 0.5f - at) - straight);
  };
  for (int y = first(middle.y); y < end(middle.y, picture.height); ++y)
    for (int x = first(middle.x); x < end(middle.x, picture.width); ++x) {
      // Falls from 1 to 0 within one pixel at the edge. With side 10 and radius 2, straight is 3:
      // on one axis, a centre 4.5 from the middle is 1.5 beyond and gets 1, at 5 it gets 0.5, at
      // 5.5 nothing.
      const float cover =
          color.a * Clamp01(radius + 0.5f - std::hypot(beyond(x, middle.x), beyond(y, middle.y)));
      // Four bytes a pixel, of which the loop blends three: the fourth stays as the tile has it.
      uint8_t* pixel = &picture.pixels[4 * static_cast<size_t>(y * picture.width + x)];
      for (const float part : {color.r, color.g, color.b}) {
        *pixel = static_cast<uint8_t>(Lerp(*pixel, 255 * part, cover));
        ++pixel;
      }
    }
}

void PaintPlanCell(Bitmap& picture, const TerrainText::Cell& cell, Vec2 middle, float side) {
  Color color = kPlanInk.WithAlpha(0.7f);  // an abyss
  std::optional<Color> mark;
  for (const TerrainText::TileToken& tile : cell.tiles) {
    color = PlanColorOf(tile).value_or(color);
    if (tile.info->SceneTileKey == "Burrow") mark = kPlanInk;
  }
  // Items come after the tiles, so a terminal's mark replaces that of a burrow in the same cell.
  for (const auto& item : cell.items)
    if (dynamic_cast<const TerminalItemData*>(item.get())) mark = kPlanCandy;
  // A little less than the full side leaves a gap between neighbours.
  PaintPlanSpot(picture, middle, side * 0.94f, side * 0.2f, color);
  if (mark) PaintPlanSpot(picture, middle, side * 0.8f, side * 0.4f, *mark);
}

std::shared_ptr<Sprite> DrawPlan(const SpriteLook& tile, std::string_view map) {
  Bitmap picture = PaintSprite(tile, 0, 1);
  const Grid<TerrainText::Cell> cells = TerrainText::Read(map, TerrainText::Form::LevelFile);
  // A cell's y runs across the picture and its x down, so the two change places here.
  const auto across = [](Int2 cell) { return Vec2{static_cast<float>(cell.y), static_cast<float>(cell.x)}; };
  const Vec2 count = across(cells.Size());
  // The smaller quotient keeps the cells square and the whole map inside the margins. A tile of
  // 200 by 120 with 10 columns and 5 rows gives min(18, 20) = 18. The floor of 1 avoids a division
  // by zero for an empty map.
  const float side = std::min((tile.size.x - 2 * kPlanMargin) / std::max(1.0f, count.x),
                              (tile.size.y - 2 * kPlanMargin) / std::max(1.0f, count.y));
  // Centres the plan: in that example the first middle is at (200 - 9 * 18) / 2 = 19 across and
  // (120 - 4 * 18) / 2 = 24 down.
  const Vec2 firstMiddle = (tile.size - (count - Vec2{1, 1}) * side) * 0.5f;
  for (const Int2 cell : cells.Cells())
    PaintPlanCell(picture, cells[cell], firstMiddle + across(cell) * side, side);
  return std::make_shared<Sprite>(std::make_shared<Texture>(picture));
}

}  // namespace

std::shared_ptr<Sprite> MiniMaps::Of(int levelID) {
  const auto tile = UISpriteResources::LoadSprite("Level_MiniMap", Format("Level_MiniMap_{0}", levelID));
  if (!tile || !tile->look.symbol.empty()) return tile;
  const auto map = Assets::Load<TextAsset>(Format("TerrainData/Level{0}.csv", levelID));
  if (!map) return tile;
  Drawn& drawn = m_drawn[levelID];
  // The stored text is compared on each call, so a changed map is drawn anew and an unchanged one
  // gives back the same sprite.
  if (!drawn.picture || drawn.map != map->text) drawn = {map->text, DrawPlan(tile->look, map->text)};
  return drawn.picture;
}

}  // namespace game
