// What the prototype's tools and views ask of each other. Each id says what it answers, then what it takes.
#pragma once

#include <memory>
#include <string>

#include "config/TileTables.h"
#include "core/EventIds.h"
#include "editor/prototype/model/Rounds.h"
#include "levelmap/TileTypes.h"

namespace game::prototype {

class MapData;
class Tile_;

enum class MouseState { Null, ButtonDown, ButtonUp, Click, Drag };
enum class CameraMode { Null, Restrictive, Free };

namespace ToolEvent {

template <class Result, class... Args>
struct Id {
  int number;
};
constexpr int Index = EventIndex::ToolEvent;

constexpr Id<bool, int, int> MapTool_SetMapSize{Index + 1};
constexpr Id<Int2> MapTool_GetMapSize{Index + 2};
constexpr Id<Vec3, Ray> MapTool_GetRaycastGridPosition{Index + 3};
constexpr Id<bool, const Tile_&> MapTool_CheckTileValid{Index + 4};
constexpr Id<Bounds> MapTool_GetMapBoundingBox{Index + 5};
constexpr Id<bool, const Tile_&, int> MapTool_SetTile{Index + 6};  // one like it, with that rotation
constexpr Id<Int2, Vec3> MapTool_Position2GridIndex{Index + 7};
constexpr Id<bool, Vec3> MapTool_ClearTile{Index + 8};
constexpr Id<bool, Int2, TileType_> MapTool_CheckGridContainType{Index + 9};
constexpr Id<MapData> MapTool_GetMapData{Index + 10};

constexpr Id<Vec3> CursorTool_GetCurrGridPosition{Index + 11};
constexpr Id<Int2> CursorTool_GetCurrGridIndex{Index + 12};
constexpr Id<MouseState, int> CursorTool_GetMouseState{Index + 13};
constexpr Id<bool> CursorTool_IsCursorMove_Index{Index + 14};
constexpr Id<bool> CursorTool_IsOverUI{Index + 15};

constexpr Id<bool> GridTipsTool_CheckGridValid{Index + 16};  // asked of all tools
constexpr Id<void> GridTipsTool_DrawGrids{Index + 17};

constexpr Id<int> TileBrushTool_GetCurrTileID{Index + 18};
constexpr Id<void, int> TileBrushTool_SetTileBrush{Index + 19};
constexpr Id<void, TileBrushType, bool> TileBrushTool_SetBrushType{Index + 20};
constexpr Id<void, bool> TileBrushTool_RotateTile{Index + 21};  // forward

constexpr Id<void> CameraTool_InitCamera{Index + 22};
constexpr Id<void> CameraTool_FreezeCamera{Index + 23};
constexpr Id<void> CameraTool_UnfreezeCamera{Index + 24};
constexpr Id<void, CameraMode> CameraTool_ToggleCameraMode{Index + 25};

constexpr Id<int> EnemyTool_GetTotalRounds{Index + 26};
constexpr Id<void, bool> EnemyTool_InsertRound{Index + 27};  // before the current one
constexpr Id<void> EnemyTool_RemoveRound{Index + 28};
constexpr Id<Int2> EnemyTool_GetCurrentStartPointIndex{Index + 29};
constexpr Id<void, int> EnemyTool_SetCurrRound{Index + 30};
constexpr Id<int> EnemyTool_GetCurrRound{Index + 31};
constexpr Id<void, float> EnemyTool_SetCurrRoundInterval{Index + 32};
constexpr Id<float> EnemyTool_GetCurrRoundInterval{Index + 33};

// The cell is a start tile, but for ClearTargetPoint. What follows is as in Rounds::EnemyGenInfo.
constexpr Id<bool, Int2> EnemyTool_HasEnemyGenInfo{Index + 34};
constexpr Id<void, Int2> EnemyTool_AddEnemyGenInfo{Index + 35};
constexpr Id<void, Int2> EnemyTool_RemoveEnemyGenInfo{Index + 36};
constexpr Id<std::shared_ptr<Rounds::EnemyGenInfo>, Int2> EnemyTool_GetEnemyGenInfo{Index + 37};
constexpr Id<void> EnemyTool_SelectingTargetPoint{Index + 38};
constexpr Id<void, Int2> EnemyTool_ClearTargetPoint{Index + 39};
constexpr Id<void, Int2, int> EnemyTool_RemoveEnemy{Index + 40};
constexpr Id<void, Int2, int, int> EnemyTool_ModifyEnemyCount{Index + 41};
constexpr Id<void, Int2, int> EnemyTool_AddEnemy{Index + 42};
constexpr Id<void, Int2> EnemyTool_ClearEnemy{Index + 43};
constexpr Id<void, Int2, int, int> EnemyTool_ReorderEnemy{Index + 44};
constexpr Id<void, Int2> EnemyTool_RemoveStartPoint{Index + 45};

// As in Rounds::RoundInfo.
constexpr Id<std::shared_ptr<BuffSet>, int> EnemyTool_GetBuffs{Index + 46};
constexpr Id<int> EnemyTool_GetBuffsListCount{Index + 47};
constexpr Id<void> EnemyTool_IncreaseBuffs{Index + 48};
constexpr Id<void, int> EnemyTool_RemoveBuffs{Index + 49};
constexpr Id<int, int, std::string, float> EnemyTool_AddBuff{Index + 50};
constexpr Id<int, int, std::string, float> EnemyTool_ChangeBuff{Index + 51};
constexpr Id<void, int, std::string> EnemyTool_RemoveBuff{Index + 52};

constexpr Id<void> SaveData{Index + 53};  // told to all tools

}  // namespace ToolEvent

}  // namespace game::prototype
