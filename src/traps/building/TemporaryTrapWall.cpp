/*
 * Keeps a breakable wall, its map cells and the traps mounted on it in step. Placing it turns the
 * held cells into wall tiles, lifting it turns them back into floor, and damage shows as steps of
 * crumbling. A move lifts the mounted traps and remembers them in m_holdTrap, from which the end
 * of the move confirms or cancels them. An upgrade takes the same path: DestroyTrap lifts the
 * traps, and OnUpgrade hands them to the new wall.
 */
#include "traps/building/TemporaryTrapWall.h"

#include "core/EventManager_.h"
#include "core/MathExt.h"
#include "core/events/TerrainEvent.h"
#include "levelmap/Tile.h"
#include "levelmap/tiles/WallPieces.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(TemporaryTrapWall)
REGISTER_ASSET(TrapInfo_Temporary)

void TemporaryTrapWall::OnCreate() {
  TrapBase::OnCreate();
  pieces->SetTotalStepCount(totalStepCount);
  canGetDamage = true;
}

void TemporaryTrapWall::onGetDamage(float damage) {
  currentHP = std::max(currentHP - damage, 0.0f);
  // Rounding up keeps the last step for a wall without HP. With 100 HP in 5 steps, one step is 20
  // HP: 81 HP still shows step 0, 80 HP step 1, 1 HP step 4, and only 0 HP step 5.
  const float stepsLeft =
      currentHP > 0 ? std::ceil(currentHP / (Info->HP / static_cast<float>(totalStepCount))) : 0;
  pieces->SetCurrentStep(totalStepCount - static_cast<int>(stepsLeft),
                         GetTransform().Position() + GetTransform().Forward());
}

void TemporaryTrapWall::OnSetTilesInfo(bool isPlace, const std::vector<Int2>& holdTiles) {
  // The loop below has to run over the parameter, since on lifting this list has just been
  // emptied.
  m_holdTiles = isPlace ? holdTiles : std::vector<Int2>();
  for (const Int2 cell : holdTiles) {
    Tile* tile = MapTile(cell);
    if (!tile) continue;
    EventManager_::Instance().DispatchUniqueEvent(
        TerrainEvent::SetNormalWallInstance{cell, isPlace ? model.Get() : nullptr});
    // A ground trap that it has covered gets its cell back.
    const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
    tile->isHold = !isPlace && traps && traps->GroundTrap ? HoldType::Hold : HoldType::Empty;
    tile->isHold_Grid = HoldType::Empty;
    if (isPlace) {
      tile->type = TileType::ArtificialWall;
      tile->SetObstacleWeight(kBreakable);
    } else {
      tile->SetAsFloor();
    }
    tile->SetTrapRoot(isPlace ? &GetTransform() : nullptr);
    tile->isHold_Wall.fill(isPlace ? HoldType::Empty : HoldType::None);
  }
}

std::vector<Ref<TrapBase>> TemporaryTrapWall::getHoldenTraps() const {
  std::vector<Ref<TrapBase>> mounted = m_holdTrap;
  for (const Int2 cell : m_holdTiles)
    if (const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell))
      mounted.insert(mounted.end(), traps->WallTrap.begin(), traps->WallTrap.end());
  // Empty references and traps already being destroyed are dropped, so callers can use each entry
  // without a check.
  std::erase_if(mounted, [](const auto& trap) { return !trap || trap->IsDestroy(); });
  return mounted;
}

bool TemporaryTrapWall::CheckMove() {
  return TrapBase::CheckMove() &&
         std::ranges::all_of(getHoldenTraps(), [](const auto& trap) { return trap->CheckMove(); });
}

void TemporaryTrapWall::OnMoveStart() {
  m_holdTrap = getHoldenTraps();
  for (const auto& trap : m_holdTrap) trap->Move();
  terrainRoot->SetActive(false);
}

void TemporaryTrapWall::OnMoveEnd(bool isCancel) {
  // The exchange empties m_holdTrap before the first call, so a second end of the move finds no
  // traps to set down again.
  for (const auto& trap : std::exchange(m_holdTrap, {}))
    if (trap) isCancel ? trap->CancelMovement() : trap->ConfirmMovement();
  terrainRoot->SetActive(true);
}

void TemporaryTrapWall::DestroyTrap(bool isSold) {
  if (IsDestroy()) return;
  if (IsToUpgrade) {
    // The lifted traps go to the trap root before the base class destroys this wall, so they are
    // no longer its children then. m_holdTrap keeps them for OnUpgrade.
    OnMoveStart();
    for (const auto& trap : m_holdTrap)
      trap->GetTransform().SetParent(&TrapManager::Instance().GetTrapRoot());
  } else {
    // getHoldenTraps returns a list of its own, so a sale may change the cells' trap lists during
    // the loop.
    for (const auto& trap : getHoldenTraps()) trap->Sell(TrapManager::BulkPrice(*trap));
    // One that the player has lifted off it stays in the hand.
    for (TrapBase* trap : Owner().GetAllInChildren<TrapBase>())
      if (trap->IsMoving) trap->GetTransform().SetParent(&TrapManager::Instance().GetTrapRoot());
  }
  TrapBase::DestroyTrap(isSold);
}

void TemporaryTrapWall::OnUpgrade(TrapBase& newTrap) {
  // One that couldn't be lifted, as it is frozen, has to take its place on the new wall by hand.
  for (const auto& trap : m_holdTrap) {
    // A trap that is moving gets no tile here and is skipped; OnMoveEnd below confirms its place.
    Tile* tile = trap->IsMoving ? nullptr : MapTile(MapCellAt(trap->GetTransform().Position()));
    if (!tile) continue;
    trap->GetTransform().SetParent(&newTrap.GetTransform());
    if (EnumExt::Contains(trap->Info->BaseInfo.Type, TrapType::OnWall))
      tile->SetIsHold_Wall(trap->GetTransform().Forward(), HoldType::Hold);
    else
      tile->isHold = HoldType::Hold;
  }
  OnMoveEnd(false);
}

}  // namespace game
