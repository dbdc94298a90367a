#include "level/LevelGround.h"

#include "core/GlobalInfos.h"
#include "core/TransformExt.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

std::optional<Vec3> LevelGround::CraftPos(Int2 cell) {
  const Tile* tile = MapTile(cell);
  return tile ? std::optional(tile->CraftPos()) : std::nullopt;
}

Vec3 LevelGround::Center() { return GlobalInfos::Get<Bounds>(TerrainAttribute::BoundingBox).center; }

Vec3 LevelGround::FreePlaceNearCenter() {
  const TileGrid& tiles = TerrainManager::Instance().Tiles;
  const Vec3 center = Center();
  std::optional<Vec3> nearest;
  for (const Int2 cell : tiles.Cells()) {
    const Tile* tile = tiles[cell];
    if (!tile || tile->type != TileType::Road) continue;
    if (!nearest || Distance(tile->CraftPos(), center) < Distance(*nearest, center))
      nearest = tile->CraftPos();
  }
  return nearest.value_or(center);
}

bool LevelGround::PlaceTrap(const TrapPlaceInfo& info) {
  const std::optional<Vec3> place = CraftPos({info.PositionX, info.PositionZ});
  SceneObject* object = place ? TrapManager::Instance().GetTrap(info.ID) : nullptr;
  TrapBase* trap = object ? object->Get<TrapBase>() : nullptr;
  if (!trap) {
    Log::Error("Trap {0} can't be placed at ({1}, {2}).", info.ID, info.PositionX, info.PositionZ);
    Destroy(object);
    return false;
  }
  Transform& transform = trap->GetTransform();
  const Vec3 angles = TransformExt::With(transform.LocalEulerAngles(), &Vec3::y, info.RotateY);
  transform.SetPosition(*place);
  transform.SetLocalEulerAngles(angles);
  if (info.IsMirror) trap->MirrorRotate();
  trap->Place(true, false);
  if (info.IsAutoAttack && !trap->IsAutoAttack()) trap->ToggleAutoAttackState();
  // On a moving wall it has a new parent now.
  transform.SetLocalEulerAngles(angles);
  return true;
}

}  // namespace game
