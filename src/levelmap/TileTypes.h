// The enumerations of the level map. Files and tables store their numbers.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// What a cell of the running level is.
enum class TileType { Road, NormalWall, DecorativeWall, Water, MoveWall, Sky, ArtificialWall, Other, Max };
ENUM_NAMES(TileType, Road, NormalWall, DecorativeWall, Water, MoveWall, Sky, ArtificialWall, Other, Max)

// What a token of a map's file is. Its numbers are not those of TileType.
enum class TileMode { NormalWall, DecorativeWall, Water, Road, MoveWall, Other };
ENUM_NAMES(TileMode, NormalWall, DecorativeWall, Water, Road, MoveWall, Other)

// A cell's floor, and what stands on it.
enum class TileLayer { Base, Upper };

// Whether a place for a trap is taken, free, or not there at all.
enum class HoldType { Hold, Empty, None };
ENUM_NAMES(HoldType, Hold, Empty, None)

// Whether a trap may stand where it is, or why not.
enum class PlaceValidType {
  Success,
  OutOfMap,
  NotOnRoad,
  NotOnWall,
  NotOnIceWall,
  InvalidWall,
  SkyHold,
  SkyTileNotValid,
  RoadHold,
  TrapHoldWall,
  ContainerIntersect,
  ContainerCutoff,
  BrokenRoad,
  WallDirectionNotCorrect,
  NotOnWater,
  WaterHold,
  NotAtArrow,  // a lesson points at another cell
};
ENUM_NAMES(PlaceValidType, Success, OutOfMap, NotOnRoad, NotOnWall, NotOnIceWall, InvalidWall, SkyHold,
           SkyTileNotValid, RoadHold, TrapHoldWall, ContainerIntersect, ContainerCutoff, BrokenRoad,
           WallDirectionNotCorrect, NotOnWater, WaterHold, NotAtArrow)

// What can be broken for good; an interrupted level remembers it.
enum class LevelMapItem { IceWall, Fence };

// The stroke of the editor's brush, as flags.
enum class TileBrushType { Pen = 1, Brush = 2, Eraser = 4 };

namespace TileModeTranslation {
constexpr TileLayer Mode2Layer(TileMode mode) {
  return mode == TileMode::Road || mode == TileMode::Water ? TileLayer::Base : TileLayer::Upper;
}
// The name of a token's row in TileInfo: in a level's file ("Road_0"), and in a challenge's map.
std::string ModeIDKey(TileMode mode, int id);
std::string ModeIDForDareKey(TileMode mode, int id);
}  // namespace TileModeTranslation

}  // namespace game
