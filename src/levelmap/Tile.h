// A cell of the running level's map: what it is, which of its places for traps are free, and what it costs to
// cross it.
#pragma once

#include <array>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "core/GlobalInfos.h"
#include "engine/scene/Transform.h"
#include "levelmap/Grid.h"
#include "levelmap/TileTypes.h"

namespace game {

class MoveTile;
struct TileInfo;

// The obstacle weight of a cell that nobody can enter.
constexpr float kImpassable = std::numeric_limits<float>::infinity();
// That of a wall which thieves can break. They take any way around it; where there is none they still come up
// to it.
constexpr float kBreakable = 1000;
// Of a kind of tile, whose table writes -1 for that.
float ObstacleWeightOf(const TileInfo& info);

class Tile {
 public:
  static inline Ref<Transform> Root;  // of the terrain
  // The sides 0 to 3: forward (to the row before), right, back and left.
  static constexpr std::array<Vec3, 4> wallDiractions{{{0, 0, 1}, {1, 0, 0}, {0, 0, -1}, {-1, 0, 0}}};
  static int GetWallDiractionIndex(Vec3 direction);  // -1 when it is none of them
  static Vec3 GetWallDiraction(int index);           // zero when there is no such side

  TileType type = TileType::Road;
  Vec3 LocalTilePosition;                        // of the middle of the cell's cube, from the terrain's root
  HoldType isHold = HoldType::Empty;             // for traps on the ground, or in the wall's place
  bool isReserved = false;                       // it is held by a lesson, which wants the trap elsewhere
  HoldType SkyLayerHoldState = HoldType::Empty;  // for those above it
  bool isContainer = false;                      // a container trap stands on it
  std::vector<Tile*> connectedTiles;             // the other cells of the ground trap on it
  std::array<HoldType, 4> isHold_Wall{HoldType::None, HoldType::None, HoldType::None, HoldType::None};
  HoldType isHold_Grid = HoldType::Empty;  // for slingshots
  bool IsBroken = false;                   // a road that takes no ground traps
  float Damage = 0;
  bool IsTrack = false;          // of moving walls
  MoveTile* moveTile = nullptr;  // that stands on it now

  Vec3 TilePosition() const { return Root ? Root->Position() + LocalTilePosition : LocalTilePosition; }
  Vec3 CraftPos() const;       // where things stand on it
  Vec3 WallPos() const;        // the middle of a wall on it
  float BottomHeight() const;  // how deep things can fall

  bool IsRoad() const { return type == TileType::Road && !IsTrack; }
  bool IsWater() const { return type == TileType::Water; }
  bool IsSky() const { return type == TileType::Sky; }
  // Who is pushed there drowns or falls.
  bool IsDeep() const { return IsWater() || IsSky(); }
  bool IsWall() const {
    return type == TileType::NormalWall || type == TileType::DecorativeWall ||
           type == TileType::ArtificialWall;
  }
  bool IsTrapWall() const {
    return type == TileType::NormalWall || type == TileType::ArtificialWall || moveTile;
  }
  bool IsReplaceWall() const { return IsTrapWall(); }
  // A wall's side that faces it can take a trap.
  bool CanWallTrapOver() const { return type == TileType::Road || IsDeep(); }
  bool hasDamage() const { return Damage > 0; }

  // What traps on it are put below: the moving wall, if there is one. May be none.
  Transform* TrapRoot() const;
  void SetTrapRoot(Transform* root) { m_trapRoot = root; }

  // A change is announced, and those who walk plan anew.
  float ObstacleWeight() const { return m_ObstacleWeight; }
  void SetObstacleWeight(float weight);

  // Of the moving wall, if there is one. A direction of the world names the nearest side.
  HoldType IsHold_Wall(int side) const;
  HoldType IsHold_Wall(Vec3 direction) const { return IsHold_Wall(NearestSide(direction)); }
  void SetIsHold_Wall(int side, HoldType state);
  void SetIsHold_Wall(Vec3 direction, HoldType state) { SetIsHold_Wall(NearestSide(direction), state); }
  int NearestSide(Vec3 direction) const;
  // Of its own sides: none is free; one is taken.
  bool IsHoldAllWall() const;
  bool IsHoldOneWall() const;

  // What the cell is now is its floor, which shows again when whatever is put onto it has gone.
  void KeepAsFloor(float weight) { m_floor = {type, IsBroken, weight}; }
  // What stood on it is gone. Traps stay on record, here and when the floor changes.
  void SetAsFloor();
  // The floor has changed.
  void SetAsRoad();
  void SetAsBrokenRoad();
  void SetAsWater();
  // Something stands on the floor: a row of TileInfo.
  void SetAsDecorativeWall(const std::string& tileKey);

 private:
  struct Floor {
    TileType type = TileType::Road;
    bool isBroken = false;
    float weight = 0;
  };

  Floor m_floor;
  float m_ObstacleWeight = 0;
  Ref<Transform> m_trapRoot;
};

// Owns the cells. The attribute TerrainAttribute::Tiles is a const TileGrid*; none while there is no map.
class TileGrid : public Grid<Tile*> {
 public:
  TileGrid() = default;
  explicit TileGrid(Int2 size);
  // None outside the map.
  Tile* Find(Int2 cell) const { return Contains(cell) ? (*this)[cell] : nullptr; }

 private:
  std::shared_ptr<Grid<Tile>> m_tiles;
};

}  // namespace game
