// The cells on which moving walls run. Each leads on to the cell that its object faces.
#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "levelmap/TileTypes.h"

namespace game {

class Track {
 public:
  struct Corner {
    Vec3 start, end;  // the directions into it and out of it
  };

  // The layer of the objects that give the directions.
  explicit Track(TileLayer layer = TileLayer::Base) : m_layer(layer) {}

  // All are none for a cell that is no track.
  std::optional<Vec3> Direction(Int2 cell) const;
  // The track cell that it leads to, and the first that leads to it.
  std::optional<Int2> Ahead(Int2 cell) const;
  std::optional<Int2> Behind(Int2 cell, bool skipWalls = false) const;
  std::optional<Corner> CornerAt(Int2 cell) const;
  // No corner lies ahead of the cell or behind it.
  bool IsStraight(Int2 cell) const;

 private:
  TileLayer m_layer;
};

}  // namespace game
