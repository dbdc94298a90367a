/*
 * Decides whether a trap may stand where it is held, and books the places it takes or gives back.
 * Check and placing through Occupy both turn the trap's position into an anchor cell, fasten it to
 * its parent with SetTrapToRoot and spread its occupancies with CoveredCell. Check then tests each
 * cell and the footprint as a whole, and lowers walls that a replacing trap would stand in for;
 * Occupy writes the holds into cells or moving walls. m_footprint is scratch space that both share
 * with FindRoom, so each fills it anew.
 */
#include "levelmap/TrapPlacement.h"

#include "core/GameFunction.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/tiles/MoveWallBase.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

namespace {

// The kinds are flags, and one of these is enough to rule a trap out. Container isn't among them,
// so CheckFree has to ask for it before it asks here.
bool IsGroundTrap(TrapType types) {
  using enum TrapType;
  return std::ranges::none_of(std::array{Replace, OnWall, Sky, Humanoid, IceWall, Slingshot, Consume, Water},
                              [&](TrapType kind) { return EnumExt::Contains(types, kind); });
}

// He may set out from there, but the cell stays that trap's.
bool IsSoldierOnAnotherTrap(const TerrainEvent::SetTileInfoByTrap& trap, Int2 cell) {
  if (!EnumExt::Contains(trap.trapTypes, TrapType::Humanoid)) return false;
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
  return traps && traps->GroundTrap && &traps->GroundTrap->GetTransform() != trap.trapTransfrom;
}

std::vector<Int2> CellsOf(const std::vector<TrapSlot>& slots) {
  std::vector<Int2> cells;
  for (const TrapSlot& slot : slots) cells.push_back(slot.cell);
  return cells;
}

// Both records count, as a trap in the place of a moving wall is noted with that wall, not with
// the cell. A state of None is as good as taken.
bool IsWallsPlaceTaken(const Tile& tile) {
  return tile.isHold != HoldType::Empty ||
         (tile.moveTile && tile.moveTile->ReplaceHoldState() != HoldType::Empty);
}

PlaceValidType CheckWallsPlace(const Tile& tile, Int2 cell) {
  using enum PlaceValidType;
  if (tile.type == TileType::DecorativeWall) return InvalidWall;
  if (!tile.IsReplaceWall()) return NotOnWall;
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
  const bool hasTrap =
      traps && std::ranges::any_of(traps->WallTrap, [](const auto& trap) { return static_cast<bool>(trap); });
  return IsWallsPlaceTaken(tile) || hasTrap ? TrapHoldWall : Success;
}

}  // namespace

// The x of an occupancy runs to the trap's right and y forward. (0, 1) is the row before the
// anchor for a trap that faces forward, and the row after it once the trap is turned half round.
Int2 CoveredCell(Int2 anchor, const Transform& trap, Int2 occupancy) {
  return anchor + CellStep(trap.TransformDirection(
                      {static_cast<float>(occupancy.x), 0, static_cast<float>(occupancy.y)}));
}

void TrapPlacement::Reset() {
  m_wallStates = Grid<WallState>(m_map.Tiles.Size());
  m_movingWallStates.clear();
}

TerrainEvent::CheckTrapPlacementValid::Result TrapPlacement::Check(
    const TerrainEvent::CheckTrapPlacementValid& trap) {
  const Int2 anchor = m_map.Position2GridIndex(trap.trapTransfrom->Position());
  if (!m_map.VerifyGridIndex(anchor)) return {PlaceValidType::OutOfMap};
  // Has to precede the test: it may turn and shift the trap, and the footprint and the wall's side
  // are read from its transform.
  SetTrapToRoot(*trap.trapTransfrom, trap.trapTypes, anchor);
  PlaceValidType result = CheckFootprint(trap, anchor);
  if (result != PlaceValidType::Success && std::ranges::any_of(m_footprint, &Tile::isReserved))
    result = PlaceValidType::NotAtArrow;

  // Walls that it still covers stay down.
  ChangeWallStates(WallState::Lowered, WallState::Kept);
  // Say a replacing trap goes from walls A and B to B and C. A and B have just become Kept; here B
  // is Lowered again without a call to the map, C is really lowered, and the last step raises A.
  if (result == PlaceValidType::Success && EnumExt::Contains(trap.trapTypes, TrapType::Replace))
    for (const Int2 offset : trap.occupancies)
      if (const Tile* tile = m_map.GetTile(anchor + offset))
        SetWallState({anchor + offset, tile->moveTile ? tile->moveTile->ID() : 0}, WallState::Lowered);
  ChangeWallStates(WallState::Kept, WallState::Shown);
  return {result};
}

PlaceValidType TrapPlacement::CheckFootprint(const TerrainEvent::CheckTrapPlacementValid& trap, Int2 anchor) {
  using enum PlaceValidType;
  m_footprint.clear();
  for (const Int2 occupancy : trap.occupancies) {
    const Int2 cell = CoveredCell(anchor, *trap.trapTransfrom, occupancy);
    if (!m_map.VerifyGridIndex(cell)) return OutOfMap;
    m_footprint.push_back(m_map.Tiles[cell]);
    if (const PlaceValidType result = CheckCell(cell, trap); result != Success) return result;
  }
  return CheckFree(trap.trapTypes);
}

std::set<Int2> TrapPlacement::FindRoom(TrapType types, const std::vector<Int2>& occupancies) {
  std::set<Int2> room;
  // Turns the shape to each of the four sides at every anchor. The positions that fit may overlap,
  // and the set keeps a cell once.
  for (const Int2 anchor : m_map.Tiles.Cells())
    for (const Vec3 forward : Tile::wallDiractions) {
      std::vector<Int2> cells;
      // The cross product of up and forward is the right: (0, 1, 0) with (0, 0, 1) gives (1, 0,
      // 0). So the offsets turn as in CoveredCell, without needing a trap.
      for (const Int2 offset : occupancies)
        cells.push_back(anchor + CellStep(Cross(Vec3::Up(), forward) * static_cast<float>(offset.x) +
                                          forward * static_cast<float>(offset.y)));
      if (HasRoom(cells, types)) room.insert(cells.begin(), cells.end());
    }
  return room;
}

bool TrapPlacement::HasRoom(const std::vector<Int2>& cells, TrapType types) {
  m_footprint.clear();
  for (const Int2 cell : cells) {
    // The bounds come first, since CheckFloor indexes the grid. The sides and places of walls
    // aren't asked about here, so the answer holds for traps that go on the cell itself.
    if (!m_map.VerifyGridIndex(cell) || CheckFloor(cell, types) != PlaceValidType::Success) return false;
    m_footprint.push_back(m_map.Tiles[cell]);
  }
  return CheckFree(types) == PlaceValidType::Success;
}

PlaceValidType TrapPlacement::CheckCell(Int2 cell, const TerrainEvent::CheckTrapPlacementValid& trap) const {
  const Tile& tile = *m_map.Tiles[cell];
  if (EnumExt::Contains(trap.trapTypes, TrapType::Replace)) return CheckWallsPlace(tile, cell);
  if (EnumExt::Contains(trap.trapTypes, TrapType::OnWall)) return CheckWallSide(tile, trap);
  return CheckFloor(cell, trap.trapTypes);
}

PlaceValidType TrapPlacement::CheckFloor(Int2 cell, TrapType types) const {
  using enum PlaceValidType;
  const Tile& tile = *m_map.Tiles[cell];
  const auto is = [&](TrapType kind) { return EnumExt::Contains(types, kind); };
  const bool fitsOnIce =
      is(TrapType::IceWall) && m_map.TerrainTiles[cell]->IsContainsTag("IceWall", TileLayer::Upper);
  if (is(TrapType::Sky)) return tile.SkyLayerHoldState == HoldType::Empty ? Success : SkyHold;
  if (is(TrapType::Humanoid)) return tile.IsRoad() || fitsOnIce ? Success : NotOnRoad;
  if (is(TrapType::IceWall)) return fitsOnIce ? Success : NotOnIceWall;
  if (is(TrapType::Slingshot))
    return !tile.IsRoad() ? NotOnRoad : tile.isHold_Grid == HoldType::Hold ? RoadHold : Success;
  if (is(TrapType::Consume)) return Success;
  // Water traps are checked for a taken cell here, since CheckFree lets them pass; for ground
  // traps that is left to CheckGround.
  if (is(TrapType::Water))
    return !tile.IsWater() ? NotOnWater : tile.isHold == HoldType::Hold ? WaterHold : Success;
  return !tile.IsRoad() ? NotOnRoad : tile.IsBroken ? BrokenRoad : Success;
}

PlaceValidType TrapPlacement::CheckWallSide(const Tile& tile,
                                            const TerrainEvent::CheckTrapPlacementValid& trap) const {
  using enum PlaceValidType;
  if (!tile.IsTrapWall()) return tile.IsWall() ? InvalidWall : NotOnWall;
  // The trap looks out from the wall, so its forward names the side it hangs on.
  const HoldType side = tile.IsHold_Wall(trap.trapTransfrom->Forward());
  if (side == HoldType::None) return WallDirectionNotCorrect;
  if (side == HoldType::Hold || tile.isHold != HoldType::Empty) return TrapHoldWall;
  const Tile& first = *m_footprint.front();
  if (tile.type != first.type) return NotOnWall;
  if (IsWallsPlaceTaken(tile)) return TrapHoldWall;
  if (trap.occupancies.size() < 2 || !tile.moveTile) return Success;

  // A wide trap would be torn apart in a corner, or between two trains.
  const MoveWallBase& wall = *tile.moveTile->MoveWallComponent;
  const bool isSameTrain = !first.moveTile || first.moveTile->MoveWallComponent->ID() == wall.ID();
  return wall.IsLineDirection() && isSameTrain ? Success : InvalidWall;
}

PlaceValidType TrapPlacement::CheckFree(TrapType types) const {
  const auto is = [&](TrapType kind) { return EnumExt::Contains(types, kind); };
  if (is(TrapType::OnWall) || is(TrapType::Sky)) return PlaceValidType::Success;
  if (is(TrapType::Container)) return CheckContainer();
  return IsGroundTrap(types) ? CheckGround() : PlaceValidType::Success;
}

PlaceValidType TrapPlacement::CheckContainer() const {
  for (const Tile* tile : m_footprint) {
    if (tile->isContainer) return PlaceValidType::ContainerIntersect;
    // A trap on cells A and B lists B in A's connectedTiles. A container over A alone finds B
    // outside the footprint and is refused, while one over both cells is not cut off.
    for (const Tile* other : tile->connectedTiles)
      if (std::ranges::count(m_footprint, other) == 0) return PlaceValidType::ContainerCutoff;
  }
  return PlaceValidType::Success;
}

PlaceValidType TrapPlacement::CheckGround() const {
  // The comparison with the first cell refuses a trap that would stand half on a container and
  // half beside it.
  for (const Tile* tile : m_footprint)
    if (tile->isHold != HoldType::Empty || tile->isContainer != m_footprint.front()->isContainer)
      return PlaceValidType::RoadHold;
  return PlaceValidType::Success;
}

TerrainEvent::SetTileInfoByTrap::Result TrapPlacement::Occupy(const TerrainEvent::SetTileInfoByTrap& trap) {
  if (!trap.isPlace) {
    // Removal goes by the slots that were handed out on placing, not by where the trap is now, for
    // its transform may have moved since.
    for (const TrapSlot& slot : trap.slots) SetSlot(slot, trap.trapTypes, false);
    m_map.SwitchFloorSigns();
    return {CellsOf(trap.slots), trap.slots};
  }
  const Int2 anchor = m_map.Position2GridIndex(trap.trapTransfrom->Position());
  if (!m_map.VerifyGridIndex(anchor)) return {{Vector2IntExt::Null}, {}};
  SetTrapToRoot(*trap.trapTransfrom, trap.trapTypes, anchor);
  std::vector<TrapSlot> slots;
  m_footprint.clear();
  for (const Int2 occupancy : trap.occupancies) {
    const Int2 cell = CoveredCell(anchor, *trap.trapTransfrom, occupancy);
    if (!m_map.VerifyGridIndex(cell)) continue;
    m_footprint.push_back(m_map.Tiles[cell]);
    slots.push_back(SlotOn(cell, trap));
  }
  std::vector<Int2> cells = CellsOf(slots);
  // The cells are reported but no slots, so a later removal with these has nothing to free and the
  // other trap keeps its hold.
  if (IsSoldierOnAnotherTrap(trap, anchor)) return {std::move(cells), {}};
  // The footprint has to be complete by now, because SetCell copies it whole into the
  // connectedTiles of a cell; hence the second loop.
  for (const TrapSlot& slot : slots) SetSlot(slot, trap.trapTypes, true);
  m_map.SwitchFloorSigns();
  return {std::move(cells), std::move(slots)};
}

TrapSlot TrapPlacement::SlotOn(Int2 cell, const TerrainEvent::SetTileInfoByTrap& trap) const {
  const Tile& tile = *m_map.Tiles[cell];
  const bool isOnWall = EnumExt::Contains(trap.trapTypes, TrapType::OnWall);
  // What hovers above a moving wall, or is thrown onto it, doesn't go along.
  const bool goesAlong = tile.moveTile && (isOnWall || EnumExt::Contains(trap.trapTypes, TrapType::Replace));
  return {cell, goesAlong ? tile.moveTile->ID() : 0,
          isOnWall ? tile.NearestSide(trap.trapTransfrom->Forward()) : -1};
}

void TrapPlacement::SetSlot(const TrapSlot& slot, TrapType types, bool isPlace) {
  const auto is = [&](TrapType kind) { return EnumExt::Contains(types, kind); };
  const HoldType state = isPlace ? HoldType::Hold : HoldType::Empty;
  if (is(TrapType::Replace)) SetWallState(slot, isPlace ? WallState::Replaced : WallState::Shown);
  if (!slot.movingWall) {
    if (Tile* tile = m_map.GetTile(slot.cell)) SetCell(*tile, slot.side, types, isPlace);
    return;
  }
  const auto wall = m_map.MoveTileComponentList.find(slot.movingWall);
  // The wall may have gone since the trap was placed; then there is nothing left to mark.
  if (wall == m_map.MoveTileComponentList.end()) return;
  if (is(TrapType::Replace)) return wall->second->SetReplaceState(state);
  wall->second->SetIsHold_Wall(slot.side, state);
  m_map.ShowMoveTileSign(slot.movingWall, !isPlace);
}

void TrapPlacement::SetCell(Tile& tile, int side, TrapType types, bool isPlace) const {
  const auto is = [&](TrapType kind) { return EnumExt::Contains(types, kind); };
  const HoldType state = isPlace ? HoldType::Hold : HoldType::Empty;
  if (is(TrapType::Container)) {
    tile.isContainer = isPlace;
  } else if (is(TrapType::OnWall)) {
    // Written to the cell's own record directly, as Tile::SetIsHold_Wall would pass it on to a
    // moving wall that stands there now.
    tile.isHold_Wall[static_cast<size_t>(side)] = state;
    isPlace ? m_map.HideReplaceSign(tile) : m_map.ShowReplaceSign(tile);
  } else if (is(TrapType::Replace)) {
    tile.isHold = state;
  } else if (is(TrapType::Sky)) {
    // A wall that has come below it meanwhile leaves no place there.
    tile.SkyLayerHoldState = isPlace || !tile.IsWall() ? state : HoldType::None;
  } else if (is(TrapType::Consume)) {
    // It is gone at once.
  } else if (is(TrapType::Slingshot)) {
    tile.isHold_Grid = state;
  } else {
    // Below a cushion wall the place is the wall's, until that goes.
    tile.isHold = tile.type == TileType::ArtificialWall ? HoldType::Empty : state;
    tile.connectedTiles = isPlace ? m_footprint : std::vector<Tile*>();
    std::erase(tile.connectedTiles, &tile);
  }
}

// A moving wall carries all that is held over it; a cushion wall only what hangs on it, not what stands
// below.
void TrapPlacement::SetTrapToRoot(Transform& trap, TrapType types, Int2 anchor) const {
  const bool isOnWall =
      EnumExt::Contains(types, TrapType::OnWall) || EnumExt::Contains(types, TrapType::Replace);
  const Tile& tile = *m_map.Tiles[anchor];
  Transform* carrier = isOnWall || tile.moveTile ? tile.TrapRoot() : nullptr;
  Transform* parent = carrier ? carrier : &TrapManager::Instance().GetTrapRoot();
  // The trap is squared to the nearest side just when its parent changes; while that stays the
  // same, its rotation is left as it is.
  if (trap.Parent() != parent) {
    trap.SetParent(parent);
    const Quat square = Quat::LookRotation(GameFunction::NearestDir(trap.Forward(), carrier));
    carrier ? trap.SetLocalRotation(square) : trap.SetRotation(square);
  }
  if (carrier) trap.SetPosition({carrier->Position().x, trap.Position().y, carrier->Position().z});
}

void TrapPlacement::SetWallState(const TrapSlot& slot, WallState state) {
  if (!slot.movingWall && !m_wallStates.Contains(slot.cell)) return;
  WallState& current = slot.movingWall ? m_movingWallStates[slot.movingWall] : m_wallStates[slot.cell];
  // Replaced outranks Lowered: otherwise a trap held over an occupied place would turn it to
  // Lowered, and ChangeWallStates would raise the wall once that trap moved on.
  if (state == current || (current == WallState::Replaced && state == WallState::Lowered)) return;
  const WallState before = std::exchange(current, state);
  // Kept is bookkeeping: the wall is down already, and neither the step into it nor the one back
  // to Lowered needs the map to move anything.
  if (state == WallState::Kept || (state == WallState::Lowered && before == WallState::Kept)) return;
  if (slot.movingWall)
    m_map.ControlMoveTile(slot.movingWall, state == WallState::Shown);
  else
    m_map.ControlWall(slot.cell, state == WallState::Shown);
}

void TrapPlacement::ChangeWallStates(WallState from, WallState to) {
  for (const Int2 cell : m_wallStates.Cells())
    if (m_wallStates[cell] == from) SetWallState({cell}, to);
  // Runs over a copy, so nothing that SetWallState sets off can change the states under the loop.
  for (const auto [id, state] : std::map(m_movingWallStates))
    if (state == from) SetWallState({.movingWall = id}, to);
}

}  // namespace game
