/*
 * Small stateless helpers for traps of different kinds. They read global state, look up map cells,
 * pick a target and take objects from the trap manager's pools, and they change nothing on a trap
 * itself.
 */
#include "traps/TrapTools.h"

#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/GlobalInfos.h"
#include "core/events/TerrainEvent.h"
#include "core/roles/IDamageable.h"
#include "engine/scene/Layers.h"
#include "levelmap/Tile.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

Transform* TrapTools::MapRoot() { return GlobalInfos::Get(TerrainAttribute::TerrainRoot); }

bool TrapTools::HasLevelStarted() { return GlobalInfos::Get(LevelLogicAttribute::IsStart); }

bool TrapTools::IsWallAhead(const Transform& trap) {
  // The step is one cell along the trap's forward direction. Off the map there is no tile, and
  // that counts as no wall.
  const Tile* next = MapTile(MapCellAt(trap.Position()) + CellStep(trap.Forward()));
  return next && next->IsWall();
}

void TrapTools::ShowCircleArea(const Component& trap, float radius, bool enable) {
  EventManager_::Instance().DispatchEvent(
      TerrainEvent::ShowTrapCircleAttackArea{trap.GetTransform().Position(), radius, enable});
}

SceneObject* TrapTools::NearestDamageable(const std::vector<Ref<SceneObject>>& objects, Vec3 place) {
  SceneObject* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (const auto& object : objects) {
    if (!object || !object->Get<IDamageable>()) continue;
    const float distance = (object->GetTransform().Position() - place).LengthSquared();
    // Squared lengths sort like real ones, so no root is taken. Squares of 4, 1 and 1 pick the
    // second object, because an equal one doesn't replace it. With no candidate the result stays
    // null.
    if (distance >= least) continue;
    least = distance;
    nearest = object;
  }
  return nearest;
}

SceneObject* TrapTools::PopWidget(const std::string& key) {
  GameObjectPool* pool = TrapManager::Instance().GetPool(key);
  return pool ? &pool->Pop() : nullptr;
}

void TrapTools::ShowInLab(SceneObject& widget) {
  GameFunction::SetGameObjectChildrenLayer(widget, Layers::Find("TrapShow"));
}

}  // namespace game
