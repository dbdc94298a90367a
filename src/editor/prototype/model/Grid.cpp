/*
 * Keeps the stack of tiles in one cell twice: as references by layer and as a single number with a
 * byte for each layer. Setting and removing a tile change both together, so that they agree. The
 * functions on the number decide which layer a kind belongs to and whether it may be placed.
 */
#include "editor/prototype/model/Grid.h"

#include "engine/base/Log.h"
#include "levelmap/Tile.h"

namespace game::prototype {

namespace {

unsigned BitsOf(TileType_ type) { return static_cast<unsigned>(type); }
// Layer 1 gives 0xFF00. A layer out of range gives 0, so reading it finds nothing and clearing it
// changes nothing.
unsigned LayerMask(int layer) { return layer >= 0 && layer < TileTypeExt_::kLayers ? 0xFFu << 8 * layer : 0; }

// Null means that the layer below must be empty, as it is for a kind of the lowest layer.
TileType_ RequiredBelow(TileType_ type) {
  switch (type) {
    case TileType_::NormalWall:
    case TileType_::DecorativeWall:
    case TileType_::StartPoint:
    case TileType_::GoalPoint:
    case TileType_::Track:
      return TileType_::Road;
    case TileType_::MoveWall:
      return TileType_::Track;
    default:
      return TileType_::Null;
  }
}

}  // namespace

TileType_ TileTypeExt_::GetTypeInLayer(TileType_ all, int layer) {
  return static_cast<TileType_>(BitsOf(all) & LayerMask(layer));
}

int TileTypeExt_::GetLayer(TileType_ type) {
  for (int layer = 0; layer < kLayers; ++layer)
    if (GetTypeInLayer(type, layer) != TileType_::Null) return layer;
  return -1;
}

// The layer is cleared first, or old and new bits would mix. Putting 0x500 into 0x201 gives 0x501,
// where a plain OR would give 0x701.
TileType_ TileTypeExt_::SetType(TileType_ all, TileType_ type) {
  return static_cast<TileType_>(BitsOf(ClearTypeInLayer(all, GetLayer(type))) | BitsOf(type));
}

TileType_ TileTypeExt_::ClearTypeInLayer(TileType_ all, int layer) {
  return static_cast<TileType_>(BitsOf(all) & ~LayerMask(layer));
}

bool Grid::VerifyPlacement(TileType_ current, TileType_ type) {
  const int layer = TileTypeExt_::GetLayer(type);
  return TileTypeExt_::GetTypeInLayer(current, layer) == TileType_::Null &&
         TileTypeExt_::GetTypeInLayer(current, layer - 1) == RequiredBelow(type);
}

// Doesn't ask VerifyPlacement itself, and replaces what was in the layer.
bool Grid::SetTile(Tile_& tile) {
  const int layer = TileTypeExt_::GetLayer(tile.Type());
  if (layer < 0) return false;
  tiles[static_cast<size_t>(layer)] = &tile;
  TileTypes = TileTypeExt_::SetType(TileTypes, tile.Type());
  return true;
}

// The layer is found from the tile's kind, so that must still be the one with which it was set.
bool Grid::RemoveTile(const Tile_& tile) {
  const int layer = TileTypeExt_::GetLayer(tile.Type());
  if (layer < 0) {
    Log::Info("remove tile fail. type = {0}", tile.Type());
    return false;
  }
  tiles[static_cast<size_t>(layer)] = nullptr;
  TileTypes = TileTypeExt_::ClearTypeInLayer(TileTypes, layer);
  return true;
}

Tile_* Grid::GetUpperTile() const {
  for (size_t layer = tiles.size(); layer-- > 0;)
    if (tiles[layer]) return tiles[layer];
  return nullptr;
}

float Grid::MaxWeight() const {
  if (!GetUpperTile()) return kImpassable;
  // Starts below all usual weights, so the first tile counts. A weight of -1 stands for
  // impassable: tiles of 1 and -1 make the cell impassable.
  float most = -kImpassable;
  for (const Tile_* tile : tiles)
    if (tile) most = std::max(most, tile->Info().Weight == -1 ? kImpassable : tile->Info().Weight);
  return most;
}

std::string Grid::ToString() const {
  std::string text;
  for (const Tile_* tile : tiles)
    if (tile) text += (text.empty() ? "" : "|") + ToText(BitsOf(tile->Type()));
  return text.empty() ? "0" : text;
}

}  // namespace game::prototype
