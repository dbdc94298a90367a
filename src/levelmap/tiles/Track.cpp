/*
 * Reads a track from the map's objects: each faces the way the track goes on, and the neighbours,
 * corners and straightness are worked out from that.
 */
#include "levelmap/tiles/Track.h"

#include "levelmap/TerrainManager.h"

namespace game {

std::optional<Vec3> Track::Direction(Int2 cell) const {
  const auto& map = TerrainManager::Instance();
  if (!map.VerifyGridIndex(cell) || !map.Tiles[cell]->IsTrack) return std::nullopt;
  const SceneObject* object = map.TerrainTiles[cell]->ObjectOf(m_layer);
  return object ? std::optional(object->GetTransform().Forward()) : std::nullopt;
}

std::optional<Int2> Track::Ahead(Int2 cell) const {
  const auto direction = Direction(cell);
  if (!direction || !Direction(cell + CellStep(*direction))) return std::nullopt;
  return cell + CellStep(*direction);
}

std::optional<Int2> Track::Behind(Int2 cell, bool skipWalls) const {
  // Neighbours whose Ahead is this cell qualify; where several tracks join, the first in this
  // order wins.
  for (const Int2 step : {Int2{0, 1}, Int2{1, 0}, Int2{0, -1}, Int2{-1, 0}})
    if (Ahead(cell + step) == cell && !(skipWalls && TerrainManager::Instance().Tiles[cell + step]->IsWall()))
      return cell + step;
  return std::nullopt;
}

std::optional<Track::Corner> Track::CornerAt(Int2 cell) const {
  const auto ahead = Ahead(cell), behind = Behind(cell);
  if (!ahead || !behind || Ahead(*ahead) == cell) return std::nullopt;
  const Corner corner{*Direction(*behind), *Direction(cell)};
  // Directions that agree give a dot product of 1 and no corner, a right angle gives 0.
  return Dot(corner.start, corner.end) > 0.01f ? std::nullopt : std::optional(corner);
}

bool Track::IsStraight(Int2 cell) const {
  for (const bool isForward : {true, false}) {
    std::set<Int2> visited;  // a track may be closed
    for (Int2 at = cell; visited.insert(at).second;) {
      const auto next = isForward ? Ahead(at) : Behind(at);
      if (!next) break;
      // The absolute value lets opposite directions pass as straight; a right angle doesn't.
      if (std::abs(Dot(*Direction(at), *Direction(*next))) < 0.001f) return false;
      at = *next;
    }
  }
  return true;
}

}  // namespace game
