// A cell of the prototype's map. It stacks tiles in four layers; each layer has one byte of TileType_.
#pragma once

#include <array>
#include <string>

#include "editor/prototype/model/Tile_.h"

namespace game::prototype {

// Layers that don't exist are empty, and stay so.
namespace TileTypeExt_ {
constexpr int kLayers = 4;
TileType_ GetTypeInLayer(TileType_ all, int layer);
// The lowest that has a kind, or -1.
int GetLayer(TileType_ type);
// In place of what is in its layer.
TileType_ SetType(TileType_ all, TileType_ type);
TileType_ ClearTypeInLayer(TileType_ all, int layer);
}  // namespace TileTypeExt_

class Grid {
 public:
  static constexpr float Size = 1, HalfSize = 0.5f;

  TileType_ TileTypes = TileType_::Null;

  // Whether a kind may be put on top of those.
  static bool VerifyPlacement(TileType_ current, TileType_ type);

  // False for a kind without a layer.
  bool SetTile(Tile_& tile);
  bool RemoveTile(const Tile_& tile);
  Tile_* GetUpperTile() const;
  // What it costs to cross it. Nobody crosses an empty one.
  float MaxWeight() const;
  // "1|1280"
  std::string ToString() const;

 private:
  std::array<Ref<Tile_>, TileTypeExt_::kLayers> tiles;
};

}  // namespace game::prototype
