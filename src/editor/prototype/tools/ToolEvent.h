// What the prototype's tools and views ask of each other. A tool that is inactive answers none of it.
#pragma once

#include <memory>
#include <string>

#include "config/TileTables.h"
#include "core/EventIds.h"
#include "editor/prototype/model/Rounds.h"
#include "levelmap/TileTypes.h"

namespace game::prototype {

// Naming these types is enough for the signatures below. A source that dispatches
// MapTool_GetMapData must include the full MapData, since it comes back by value.
class MapData;
class Tile_;

enum class MouseState { Null, ButtonDown, ButtonUp, Click, Drag };
enum class CameraMode { Null, Restrictive, Free };

namespace ToolEvent {

// Each id is this base plus an offset. The offsets run from 1 to 54 without a gap or a repeat; a
// new event needs one that is not taken, or two signatures would share an id.
constexpr int Index = EventIndex::ToolEvent;

// The function type gives the arguments and the answer. The dispatcher hands the answer back as an
// optional, empty when no tool replies, so callers test it or give a default with value_or.
constexpr EventId<bool(int, int)> MapTool_SetMapSize{Index + 1};
constexpr EventId<Int2()> MapTool_GetMapSize{Index + 2};
constexpr EventId<Vec3(Ray)> MapTool_GetRaycastGridPosition{Index + 3};
constexpr EventId<bool(const Tile_*)> MapTool_CheckTileValid{Index + 4};
constexpr EventId<Bounds()> MapTool_GetMapBoundingBox{Index + 5};
constexpr EventId<bool(const Tile_*, int)> MapTool_SetTile{Index + 6};  // one like it, with that rotation
constexpr EventId<Int2(Vec3)> MapTool_Position2GridIndex{Index + 7};
constexpr EventId<bool(Vec3)> MapTool_ClearTile{Index + 8};
constexpr EventId<bool(Int2, TileType_)> MapTool_CheckGridContainType{Index + 9};
constexpr EventId<MapData()> MapTool_GetMapData{Index + 10};

constexpr EventId<Vec3()> CursorTool_GetCurrGridPosition{Index + 11};
constexpr EventId<Int2()> CursorTool_GetCurrGridIndex{Index + 12};
constexpr EventId<MouseState(int)> CursorTool_GetMouseState{Index + 13};
constexpr EventId<bool()> CursorTool_IsCursorMove_Index{Index + 14};
constexpr EventId<bool()> CursorTool_IsOverUI{Index + 15};

constexpr EventId<bool()> GridTipsTool_CheckGridValid{Index + 16};  // asked of all tools
constexpr EventId<void()> GridTipsTool_DrawGrids{Index + 17};

constexpr EventId<int()> TileBrushTool_GetCurrTileID{Index + 18};
constexpr EventId<void(int)> TileBrushTool_SetTileBrush{Index + 19};
// The types are kept together in one flag value, so the eraser can be on along with the pen or the
// brush; the bool switches one type without naming the others.
constexpr EventId<void(TileBrushType, bool)> TileBrushTool_SetBrushType{Index + 20};
constexpr EventId<void(bool)> TileBrushTool_RotateTile{Index + 21};  // forward

constexpr EventId<void()> CameraTool_InitCamera{Index + 22};
constexpr EventId<void()> CameraTool_FreezeCamera{Index + 23};
constexpr EventId<void()> CameraTool_UnfreezeCamera{Index + 24};
constexpr EventId<void(CameraMode)> CameraTool_ToggleCameraMode{Index + 25};

constexpr EventId<int()> EnemyTool_GetTotalRounds{Index + 26};
constexpr EventId<void(bool)> EnemyTool_InsertRound{Index + 27};  // before the current one
constexpr EventId<void()> EnemyTool_RemoveRound{Index + 28};
// An answer may still be a cell that Vector2IntExt::IsValid rejects, so the panels test it before
// they use it.
constexpr EventId<Int2()> EnemyTool_GetCurrentStartPointIndex{Index + 29};
constexpr EventId<void(int)> EnemyTool_SetCurrRound{Index + 30};
constexpr EventId<int()> EnemyTool_GetCurrRound{Index + 31};
constexpr EventId<void(float)> EnemyTool_SetCurrRoundInterval{Index + 32};
constexpr EventId<float()> EnemyTool_GetCurrRoundInterval{Index + 33};

// The cell is a start tile, but for ClearTargetPoint. What follows is as in Rounds::EnemyGenInfo.
constexpr EventId<bool(Int2)> EnemyTool_HasEnemyGenInfo{Index + 34};
constexpr EventId<void(Int2)> EnemyTool_AddEnemyGenInfo{Index + 35};
constexpr EventId<void(Int2)> EnemyTool_RemoveEnemyGenInfo{Index + 36};
// The view model writes GenSpeed through this pointer, and compares it with the one before to
// learn whether other cards are due. A fresh copy for each call would lose the speed and rebuild
// the row at each update.
constexpr EventId<std::shared_ptr<Rounds::EnemyGenInfo>(Int2)> EnemyTool_GetEnemyGenInfo{Index + 37};
constexpr EventId<void()> EnemyTool_SelectingTargetPoint{Index + 38};
constexpr EventId<void(Int2)> EnemyTool_ClearTargetPoint{Index + 39};
// The int is the entry's place in the queue, not an enemy's id, since the same enemy may stand
// there more than once.
constexpr EventId<void(Int2, int)> EnemyTool_RemoveEnemy{Index + 40};
constexpr EventId<void(Int2, int, int)> EnemyTool_ModifyEnemyCount{Index + 41};
// Here the int is the enemy's id. The panel adds its own card at the end of the row with a count
// of 1, and the queue has to match that.
constexpr EventId<void(Int2, int)> EnemyTool_AddEnemy{Index + 42};
constexpr EventId<void(Int2)> EnemyTool_ClearEnemy{Index + 43};
// The old place, then the new one, counted after the move: dragging the first of three cards to
// the end sends 0 and 2. A drag that ends where it began sends two equal places.
constexpr EventId<void(Int2, int, int)> EnemyTool_ReorderEnemy{Index + 44};
constexpr EventId<void(Int2)> EnemyTool_RemoveStartPoint{Index + 45};

// As in Rounds::RoundInfo.
constexpr EventId<std::shared_ptr<BuffSet>(int)> EnemyTool_GetBuffs{Index + 46};
constexpr EventId<int()> EnemyTool_GetBuffsListCount{Index + 47};
constexpr EventId<void()> EnemyTool_IncreaseBuffs{Index + 48};
constexpr EventId<void(int)> EnemyTool_RemoveBuffs{Index + 49};
// The answer is compared with kDone and kRefused of Rounds::RoundInfo; the panel takes anything
// else, no answer included, to mean that there is no set to add to.
constexpr EventId<int(int, std::string, float)> EnemyTool_AddBuff{Index + 50};
constexpr EventId<int(int, std::string, float)> EnemyTool_ChangeBuff{Index + 51};
constexpr EventId<void(int, std::string)> EnemyTool_RemoveBuff{Index + 52};

constexpr EventId<void()> SaveData{Index + 53};                     // told to all tools
constexpr EventId<void(int)> TileBrushTool_TileChosen{Index + 54};  // told to the palette

}  // namespace ToolEvent

}  // namespace game::prototype
