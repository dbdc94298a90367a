// Questions to the tile map, and the signs on its ground.
#pragma once

#include <vector>

#include "core/Signal.h"
#include "core/TrapTypes.h"
#include "engine/base/Math.h"

namespace game {

struct ChangedNodeInfo;
enum class LevelMapItem;
enum class PlaceValidType;
enum class TrapType;

namespace TerrainEvent {

// One answers.
struct Position2GridIndex {
  Vec3 pos;
  bool alwayValid = false;
  struct Result {
    Int2 index;
  };
};
// One answers.
struct VerifyGridIndex {
  Int2 index;
  struct Result {
    bool isValid = false;
  };
};
// One answers.
struct GetValidIndex {
  Int2 index;
  struct Result {
    Int2 validIndex;
  };
};
// One listens.
struct ShowTrapPlaceableSign {
  TrapType trapTypes{};
  std::vector<Int2> occupancies = {{0, 0}};
};
// One listens.
struct HideTrapPlaceableSign : Signal {};
// One listens.
struct InvalidateTrapPlaceableSign {
  bool IsInvalid = false;
};
// All answer.
struct ShowTrapAttackArea {
  Vec3 position;
  Vec3 direction;
  int gridsCount = 0;
  bool autoHide = false;
  bool overwall = false;
  bool isReverseDirection = false;
  struct Result {
    bool success = false;
  };
};
// All answer.
struct ShowTrapCircleAttackArea {
  Vec3 position;
  float radius = 0;
  bool enable = false;
  struct Result {
    bool success = false;
  };
};
// All answer.
struct ShowTrapPointerArea {
  Vec3 position;
  Vec3 forward;
  float length = 0;
  struct Result {
    bool success = false;
  };
};
// One listens.
struct HideTrapAttackArea : Signal {};
// One listens.
struct ShowTrapBox {
  Transform* trapTransfrom = nullptr;
  std::vector<Int2> occupancies;
  bool isWallTrap = false;
  bool isValid = false;
};
// One listens.
struct HideTrapBox : Signal {};
// One answers.
struct GetRaycastGridPosition {
  Ray ray;
  bool alwayValid = false;
  bool isWall = false;
  struct Result {
    Vec3 hitPoint;
  };
};
// One answers.
struct CheckTrapPlacementValid {
  Transform* trapTransfrom = nullptr;
  std::vector<Int2> occupancies;
  TrapType trapTypes{};
  struct Result {
    PlaceValidType placeValidType{};
  };
};
// One answers.
struct SetTileInfoByTrap {
  Transform* trapTransfrom = nullptr;
  std::vector<Int2> occupancies;
  TrapType trapTypes{};
  bool isPlace = false;
  std::vector<TrapSlot> slots;  // that it leaves: those of the answer when it was placed
  struct Result {
    std::vector<Int2> canOccupyIndices;
    std::vector<TrapSlot> slots;  // that it has taken, or left
  };
};
struct ActiveMoveTile {
  bool active = false;
};
struct ClearTempReplaceWallState : Signal {};
// One listens.
struct SetNormalWallInstance {
  Int2 index;
  SceneObject* instance = nullptr;
};
struct ShowTutorialTileTip {
  std::vector<Int2> indices;
};
struct HideTutorialTileTip : Signal {};
struct TerrainGraphChanged {
  const ChangedNodeInfo* node = nullptr;
};
struct ShowTopCastTip {
  Vec3 pos;
  bool active = false;
};
struct HideTopCastTip : Signal {};
struct ShowEnemyMovingTip {
  Int2 bornIndex;
  Int2 targetIndex;
};
struct RemoveEnemyMovingTip {
  SceneObject* instance = nullptr;
};
struct RemoveMapItem {
  Int2 posIndex;
  LevelMapItem itemType{};
};

}  // namespace TerrainEvent

}  // namespace game
