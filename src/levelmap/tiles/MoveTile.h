// What the map and the traps know of a wall that moves along its track.
#pragma once

#include <array>

#include "engine/scene/Transform.h"
#include "levelmap/TileTypes.h"

namespace game {

class MoveWallBase;

class MoveTile {
 public:
  explicit MoveTile(Transform& wall) : tile(&wall), m_id(wall.InstanceId()) {}

  Ref<Transform> tile;
  Ref<MoveWallBase> MoveWallComponent;
  // Its sides as Tile counts them, turning with the wall; the last one is the wall's own place.
  std::array<HoldType, 5> isHold_Wall{HoldType::Empty, HoldType::Empty, HoldType::Empty, HoldType::Empty,
                                      HoldType::Empty};

  int ID() const { return m_id; }
  // The cell of its position; Vector2IntExt::Null outside the map.
  Int2 GetIndex() const;

  HoldType IsHold_Wall(int side) const { return isHold_Wall[static_cast<size_t>(side)]; }
  void SetIsHold_Wall(int side, HoldType state) { isHold_Wall[static_cast<size_t>(side)] = state; }
  HoldType ReplaceHoldState() const { return isHold_Wall.back(); }
  void SetReplaceState(HoldType state) { isHold_Wall.back() = state; }
  // No side is free; one is taken.
  bool IsHoldAllWall() const;
  bool IsHoldOneWall() const;

 private:
  int m_id;
};

}  // namespace game
