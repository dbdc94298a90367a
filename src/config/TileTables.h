// The kinds of map tiles.
#pragma once

#include "config/Table.h"

namespace game {

// Named by tile mode and number ("Water_0"), as the maps' tokens give them.
struct TileInfo {
  std::string Name;
  std::string Note;
  std::string SceneTileKey;   // its object in the scene's tile set; blank: none
  std::string DataClassName;  // reads the token's parameters
  std::vector<Int2> Points;   // covered cells, from its own
  std::vector<std::string> Tag;
  int IsMoveTrack = 0;   // not 0: moving walls run on it
  int MoveTileType = 0;  // 1 NormalMoveWall, 2 FixedDirMoveWall
  bool IsBroken = false;
  float hasDamage = 0;  // of a moving wall
  bool IsVirtual = false;
  float ObstacleWeight = 0;   // cost of the way; -1: no way
  std::vector<int> WallMask;  // sides that are walls, 1 to 4
  float MoveSpeed = 0;
  float DamageableValue = 0;   // health of a tile that can be destroyed
  bool IsRandomPlace = false;  // stands anywhere in its cell in challenge maps
  FIELDS(TileInfo, Name, Note, SceneTileKey, DataClassName, Points, Tag, IsMoveTrack, MoveTileType, IsBroken,
         hasDamage, IsVirtual, ObstacleWeight, WallMask, MoveSpeed, DamageableValue, IsRandomPlace)
};
using TileInfoTable = Table<TileInfo, std::string>;

// Flags: each kind lies in one of four layers of eight bits.
enum class TileType_ {
  Null = 0,
  Road = 1,
  Water = 2,
  NormalWall = 256,
  DecorativeWall = 512,
  StartPoint = 768,
  GoalPoint = 1024,
  Track = 1280,
  MoveWall = 65536,
};
ENUM_NAMES(TileType_, Null, Road, Water, NormalWall, DecorativeWall, StartPoint, GoalPoint, Track, MoveWall)

// Flags.
enum class TileAbilityType {
  Null = 0,
  GenInteractableCollider = 1,
  GenWallCollider = 2,
  CanCreateTrap = 4,
  GenEnemy = 8,
};
ENUM_NAMES(TileAbilityType, Null, GenInteractableCollider, GenWallCollider, CanCreateTrap, GenEnemy)

// The tile kinds of the level editor's first form.
struct TileInfo_ {
  int ID = 0;
  std::string Name;
  TileType_ Type = {};
  Int2 Occupancy;    // width and height in cells
  float Weight = 0;  // -1: no way
  std::string Res;
  std::string Thumbnail;
  TileAbilityType TileAbilityTypes = {};
  OrderedMap<TileAbilityType, OrderedMap<std::string, std::string>> TileAbilityArgs;
  FIELDS(TileInfo_, ID, Name, Type, Occupancy, Weight, Res, Thumbnail, TileAbilityTypes, TileAbilityArgs)
};
using TileInfo_Table = Table<TileInfo_, int>;

}  // namespace game
