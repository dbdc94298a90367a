// What a tile does in test play. Its row in the table says which abilities it has.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/TileTables.h"

namespace game::prototype {

class Tile_;

namespace TileAbilityTypeExt {
// The single flags, lowest first.
std::vector<TileAbilityType> GetTypeList(TileAbilityType all);
}  // namespace TileAbilityTypeExt

class ATileAbility {
 public:
  using Arguments = OrderedMap<std::string, std::string>;

  // None for a flag that has no class.
  static std::unique_ptr<ATileAbility> Create(TileAbilityType type, Tile_& tile);
  explicit ATileAbility(Tile_& tile) : tile(tile) {}
  virtual ~ATileAbility() = default;

  // With what the row has for it, or none.
  virtual void Init(const Arguments*) {}
  virtual void Reset() {}
  virtual void Destroy() {}

 protected:
  Tile_& tile;
};

}  // namespace game::prototype
