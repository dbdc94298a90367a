/*
 * Takes shots from the pool, sets them up for play or for an overview, and limits how many fly at
 * once.
 */
#include "traps/shooting/ShootingDoor.h"

#include "engine/base/Text.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/projectiles/ProjectileBase.h"

namespace game {

ProjectileBase* ShootingDoor::ThrowDart(std::string_view address, float lifeTime, float damage) {
  const std::string key = Format(address, Info->BaseInfo.Level);
  auto* shot = PopWidget<ProjectileBase>(key);
  if (!shot) return nullptr;
  SceneObject& object = shot->Owner();
  object.GetTransform().SetPosition(shootPoint->Position());
  object.GetTransform().SetForward(GetTransform().Forward());
  shot->PoolKey = key;
  if (m_isInOverview) {
    shot->SetTrapParent(*this, 1, 0);
    shot->SetOnOverviewState();
    ShowInLab(object);
  } else {
    shot->SetTrapParent(*this, lifeTime, GetFinalDamage(damage));
  }
  // Activated last, when position, direction and damage are already set.
  object.SetActive(true);
  return shot;
}

void ShootingDoor::KeepInTheAir(ProjectileBase* dart, float limit) {
  if (!dart) return;
  // Flights that are gone must not count towards the limit. With a limit of 5, the sixth dart ends
  // the first; its entry is removed by DestroyDart or by this line next time.
  std::erase(m_activeList, nullptr);
  m_activeList.emplace_back(dart);
  if (static_cast<float>(m_activeList.size()) > (m_isInOverview ? 3 : limit)) m_activeList.front()->Destroy();
}

void ShootingDoor::DestroyDart(ProjectileBase& dart) { std::erase(m_activeList, &dart); }

}  // namespace game
