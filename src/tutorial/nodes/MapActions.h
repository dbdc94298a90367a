// Actions on the camera, the tiles, traps and thieves. Cells are a row and a column.
#pragma once

#include "level/OperatorMaskEnum.h"
#include "tutorial/TutorialNodeChain.h"
#include "tutorial/views/Hollow.h"

namespace game::TarnwickTutorial {

struct EnemyBornPointGenerateInfo {
  Int2 bornPoint, targetPoint;
  float bornTime = 0;               // between two
  std::vector<Int2> enemyIDxCount;  // (enemy, how many have come in all when its turn ends)
};

// Flies to that offset from a thing in the world, see Thing. It waits at most twice the time.
Node FocusOn(Hollow target, Vec3 offset, Vec3 cameraEuler, float durationTime);
Node RecoverCamera();
Node ResetLevelCamera(bool isAnim);
Node SetCameraOccupied(bool isOccupied);
Node ShakeCamera(float duration, float intensity, float interval);
// So that the buttons of the trap in hand can be reached.
Node AdjustCamera();

// Tiles. The forms with Dyn take the cell from an earlier node.

// Where the pointer has to let go of a trap for that tile, in the world.
Node GetDropPlace(NodeParamter<Int2> index, NodeParamter<Vec3> param);
// isPlace: as if something stood there. isInvert: on all other tiles.
Node SetTilePlaceState(Int2 index, bool isPlace, bool isInvert);
Node SetTilePlaceStateDyn(NodeParamter<Int2> index, bool isPlace, bool isInvert);
// Only road beside water takes traps, until it is cancelled.
Node MaskNotNearWaterTile(bool isCancel);
Node SetTerrainSignInvalid(bool isInvalid);
Node ShowTerrainTip(std::vector<Int2> index, bool isCancel);
Node ShowSingleTerrainTipDyn(NodeParamter<Int2> index, bool isCancel);

// Traps

// Puts one into the player's hand. Placing it spends that prop, unless it is -1.
Node CreateTrapAction(int trapID, int propROIID);
Node AddTrapOnMap(int trapID, Int2 index);
Node AddHoldTrap(int trapID, bool isUseUnlockEffect);
Node HideTrapOperation(OperatorMaskEnum operation);
Node MoveCreatingTrap(Int2 index);
Node MoveCreatingTrapDyn(NodeParamter<Int2> index);
Node RotateCreatingTrap(Vec3 direction);
// For ever when no trap is in hand.
Node WaitTrapPlaceValid();
Node StopTrapDrag();

// Thieves

// They keep coming while the chain goes on.
Node GenerateEnemy(EnemyBornPointGenerateInfo enemyGenerateInfo, bool isGuineapig);
Node BreakGenerateLevelEnemy(bool isBreak);

}  // namespace game::TarnwickTutorial
