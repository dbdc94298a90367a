// Where traps may stand, and which places they take. While a trap that replaces a wall is dragged, the wall
// below it sinks.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "core/GameTypes.h"
#include "core/events/TerrainEvent.h"
#include "levelmap/Tile.h"

namespace game {

class TerrainManager;

// The cell of one of a trap's occupancies, which count along its right and its forward.
Int2 CoveredCell(Int2 anchor, const Transform& trap, Int2 occupancy);

class TrapPlacement {
 public:
  explicit TrapPlacement(TerrainManager& map) : m_map(map) {}
  // For the map as it is now, with all walls up.
  void Reset();

  // Also puts the trap below what carries it there, turned squarely.
  TerrainEvent::CheckTrapPlacementValid::Result Check(const TerrainEvent::CheckTrapPlacementValid& trap);
  // The cells that a trap of these kinds can cover, in one turn or another. Not for those on walls.
  std::set<Int2> FindRoom(TrapType types, const std::vector<Int2>& occupancies);
  // Takes or frees its places.
  TerrainEvent::SetTileInfoByTrap::Result Occupy(const TerrainEvent::SetTileInfoByTrap& trap);
  // Those that had sunk for a dragged trap.
  void RaiseLoweredWalls() { ChangeWallStates(WallState::Lowered, WallState::Shown); }

 private:
  // Kept: lowered by the last check, while the next one runs.
  enum class WallState { Shown, Replaced, Lowered, Kept };

  PlaceValidType CheckFootprint(const TerrainEvent::CheckTrapPlacementValid& trap, Int2 anchor);
  PlaceValidType CheckCell(Int2 cell, const TerrainEvent::CheckTrapPlacementValid& trap) const;
  bool HasRoom(const std::vector<Int2>& cells, TrapType types);
  PlaceValidType CheckFloor(Int2 cell, TrapType types) const;
  PlaceValidType CheckWallSide(const Tile& tile, const TerrainEvent::CheckTrapPlacementValid& trap) const;
  PlaceValidType CheckFree(TrapType types) const;
  PlaceValidType CheckContainer() const;
  PlaceValidType CheckGround() const;
  TrapSlot SlotOn(Int2 cell, const TerrainEvent::SetTileInfoByTrap& trap) const;
  void SetSlot(const TrapSlot& slot, TrapType types, bool isPlace);
  void SetCell(Tile& tile, int side, TrapType types, bool isPlace) const;
  void SetTrapToRoot(Transform& trap, TrapType types, Int2 anchor) const;
  void SetWallState(const TrapSlot& slot, WallState state);
  void ChangeWallStates(WallState from, WallState to);

  TerrainManager& m_map;
  Grid<WallState> m_wallStates;
  std::map<int, WallState> m_movingWallStates;  // by the walls' ids
  std::vector<Tile*> m_footprint;               // of the trap in question
};

}  // namespace game
