/*
 * Turns the additional items in a map's data into objects of the level. GetInstance picks the item
 * for the class of its data and hands the data over, which has to happen before Init reads it.
 * Traps come from TrapManager; terminals and spawns are copied from templates under Root_Terrain
 * and reported to TerrainManager.
 */
#include "levelmap/tiles/SceneItems.h"

#include "core/TrapTypes.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/TrapPlacement.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

namespace {

// A count of 5 gives 90 degrees, as does 1.
Quat QuarterTurns(int count) { return Quat::Euler(0, static_cast<float>(count % 4 * 90), 0); }

// None when there is no such template.
SceneObject* PlaceMapItem(const std::string& key, Int2 cell, int angle) {
  auto& map = TerrainManager::Instance();
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(key);
  return source ? &source->Copy(map.GridIndex2Position(cell), QuarterTurns(angle), map.Root_Terrain)
                : nullptr;
}

// The data says what is allowed, the mask what is forbidden, so each flag that is off adds its
// bit.
TrapOperation MaskOf(const SceneTrapItemData& data) {
  TrapOperation mask = TrapOperation::None;
  if (!data.SellEnable) mask |= TrapOperation::Sell;
  if (!data.UpgradeEnable) mask |= TrapOperation::Upgrade;
  if (!data.AutoAttackEnable) mask |= TrapOperation::AutoAttack;
  if (!data.MoveEnable) mask |= TrapOperation::Move;
  if (!data.MovePositionEnable) mask |= TrapOperation::MovePosition;
  if (!data.MoveRotateEnable) mask |= TrapOperation::MoveRotate;
  return mask;
}

bool LiesOnMap(const TrapBase& trap, Int2 cell) {
  return std::ranges::all_of(trap.Info->BaseInfo.Occupancy, [&](Int2 offset) {
    return TerrainManager::Instance().VerifyGridIndex(CoveredCell(cell, trap.GetTransform(), offset));
  });
}

}  // namespace

TrapOperation SceneTrapItem::ForbiddenOperations(int kind) {
  const EditorTileGrid& tiles = TerrainManager::Instance().TerrainTiles;
  // The first matching trap in cell order decides for the whole kind; later ones aren't looked at.
  for (const Int2 cell : tiles.Cells())
    for (const auto& item : tiles[cell]->AdditionalItem)
      if (const auto* data = dynamic_cast<const SceneTrapItemData*>(item.get());
          data && TrapManager::GetBaseID(data->TrapID) == kind)
        return MaskOf(*data);
  return TrapOperation::None;
}

void SceneTrapItem::Init(Int2 cell, bool isInitBreakLevel) {
  if (isInitBreakLevel) return;  // its traps come from the save
  SceneObject* object = TrapManager::Instance().GetTrap(Data->TrapID);
  TrapBase* trap = object ? object->Get<TrapBase>() : nullptr;
  if (trap) {
    trap->GetTransform().SetPositionAndRotation(TerrainManager::Instance().GridIndex2Position(cell),
                                                QuarterTurns(Data->Angle));
    if (Data->IsMirrorRotate) trap->MirrorRotate();
  }
  // LiesOnMap reads the trap's transform, so the trap has to be positioned and turned before this
  // test.
  if (!trap || !LiesOnMap(*trap, cell)) {
    Destroy(object);
    return Log::Error("[Terrain] The trap {0} can't stand on ({1}, {2}).", Data->TrapID, cell.x, cell.y);
  }
  if (Data->IsAutoAttack) trap->ToggleAutoAttackState();
  trap->Place(true, true);
  trap->OperationMask = MaskOf(*Data);
}

void SceneTerminalItem::Init(Int2 cell, bool) {
  // Without its template no terminal is recorded.
  if (!PlaceMapItem(Format("EndItem_{0}", Data->Type), cell, Data->Angle)) return;
  auto& map = TerrainManager::Instance();
  map.AddTerminal(cell);
  if (Data->Type != 2) return;
  // A wide one reaches to its left.
  constexpr Int2 kLeftOf[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
  const int turns = Data->Angle % 4;
  // At cell (3, 5) an Angle of 1 or 5 picks {-1, 0}, so the second terminal is (2, 5); outside the
  // map it is left out.
  const Int2 second = cell + kLeftOf[turns < 0 ? 3 : turns];
  if (map.VerifyGridIndex(second)) map.AddTerminal(second);
}

void SceneSpawnItem::Init(Int2 cell, bool) {
  if (SceneObject* spawn = PlaceMapItem("Spawn", cell, Data->Angle))
    TerrainManager::Instance().AddSpawn(*spawn, cell);
}

std::unique_ptr<ISceneItem> SceneItemFactory::GetInstance(
    const std::shared_ptr<AdditionalItemDataBase>& data) {
  std::unique_ptr<ISceneItem> item;
  // Null data fits none of the casts and ends in the error below. SetData casts to the class
  // matched here, so Data isn't null afterwards.
  if (dynamic_cast<SceneTrapItemData*>(data.get())) item = std::make_unique<SceneTrapItem>();
  if (dynamic_cast<TerminalItemData*>(data.get())) item = std::make_unique<SceneTerminalItem>();
  if (dynamic_cast<SpawnItemData*>(data.get())) item = std::make_unique<SceneSpawnItem>();
  if (item)
    item->SetData(data);
  else
    Log::Error("Scene Item not config!");
  return item;
}

}  // namespace game
