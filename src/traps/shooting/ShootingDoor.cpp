#include "traps/shooting/ShootingDoor.h"

#include "core/GameFunction.h"
#include "engine/base/Text.h"
#include "engine/scene/Layers.h"
#include "traps/TrapManager.h"
#include "traps/projectiles/ProjectileBase.h"

namespace game {

ProjectileBase* ShootingDoor::ThrowDart(std::string_view address, float lifeTime) {
  const std::string key = Format(address, Info->BaseInfo.Level);
  GameObjectPool* pool = TrapManager::Instance().GetPool(key);
  if (!pool) return nullptr;
  SceneObject& object = pool->Pop();
  object.GetTransform().SetPosition(shootPoint->Position());
  object.GetTransform().SetForward(GetTransform().Forward());
  ProjectileBase& shot = *object.Get<ProjectileBase>();
  shot.PoolKey = key;
  if (m_isInOverview) {
    shot.SetTrapParent(*this, 1, 0);
    shot.SetOnOverviewState();
    GameFunction::SetGameObjectChildrenLayer(object, Layers::Find("TrapShow"));
  } else {
    shot.SetTrapParent(*this, lifeTime, GetFinalDamage(Info->Damage));
  }
  object.SetActive(true);
  return &shot;
}

}  // namespace game
